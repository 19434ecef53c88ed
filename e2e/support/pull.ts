import type { Page } from '@playwright/test'
import { drag } from './drag'

/** A finger drags the page down from the middle of the screen and lets go. */
export function pullDown(page: Page): Promise<void> {
  return drag(page, { x: 195, y: 420 }, { y: 200 })
}
