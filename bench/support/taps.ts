import type { Locator } from '@playwright/test'
import { percentile } from './figures'
import { aimAt, timeTap } from './measuring'

const ODDS = 4
const TAPS_EACH = 6

/** Marks and unmarks an odd of the first cards. The ticket must be a combined one already, or a question comes. */
export async function slowTapOn(cards: Locator): Promise<number> {
  const page = cards.page()
  const open = cards.locator('.odd:enabled[aria-pressed="false"]').filter({ hasText: /^X/ })
  const times: number[] = []
  for (let place = 0; place < ODDS; place++) {
    const odd = open.nth(place)
    await odd.evaluate((element, place) => (element.id = `odd-${place}`), place)
    const tap = await aimAt(odd)
    for (let count = 0; count < TAPS_EACH; count++) {
      const selector = `#odd-${place}[aria-pressed="${count % 2 === 0}"]`
      times.push((await timeTap(page, tap, { selector })).sinceTap)
    }
  }
  return percentile(times, 95)
}
