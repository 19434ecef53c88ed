import type { Page } from '@playwright/test'
import { test } from './journey'

const MONDAY_NOON = '2026-12-14T12:00:00Z'

/** Every journey of the file starts on 14 December, with the day's events still to come. */
export function startAtMondayNoon(): void {
  test.beforeEach(async ({ backend, page }) => {
    await backend.clock({ now: MONDAY_NOON })
    await page.clock.setSystemTime(MONDAY_NOON)
  })
}

/** A market, or a part of the home page, by its title. */
export const section = (page: Page, name: string) => page.getByRole('region', { name, exact: true })
