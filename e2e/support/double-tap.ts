import type { Locator, Page } from '@playwright/test'

/** Two taps on one spot within this time are a double tap, which counts once. */
export const REST_MS = 300

interface Spot {
  x: number
  y: number
}

/** Where a tap on it falls, once it takes one. */
export async function spotOf(target: Locator): Promise<Spot> {
  await target.tap({ trial: true })
  const { x = 0, y = 0, width = 0, height = 0 } = (await target.boundingBox()) ?? {}
  return { x: x + width / 2, y: y + height / 2 }
}

/** Both taps fall on the same spot, whatever stands there after the first. */
export async function tapsTwice(target: Locator, pauseMs = 0): Promise<void> {
  const spot = await spotOf(target)
  await target.page().waitForTimeout(REST_MS)
  await tapsAt(target.page(), spot, [0, pauseMs])
}

/** The touches carry their times, so the pauses are the same on a busy machine. */
export async function tapsAt(page: Page, spot: Spot, timesMs: readonly number[]): Promise<void> {
  const touch = await page.context().newCDPSession(page)
  const began = Date.now()
  for (const sinceFirst of timesMs) {
    await page.waitForTimeout(Math.max(0, began + sinceFirst - Date.now()))
    const timestamp = (began + sinceFirst) / 1000
    await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [spot], timestamp })
    await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp })
  }
  await touch.detach()
}
