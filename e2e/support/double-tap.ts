import type { Locator } from '@playwright/test'

/** Two taps on one spot within this time are a double tap, which counts once. */
export const REST_MS = 300

/** Where a tap on it falls, once it takes one. */
export async function spotOf(target: Locator): Promise<{ x: number; y: number }> {
  await target.tap({ trial: true })
  const { x = 0, y = 0, width = 0, height = 0 } = (await target.boundingBox()) ?? {}
  return { x: x + width / 2, y: y + height / 2 }
}

/**
 * Both taps fall on the same spot, whatever stands there after the first.
 * The touches carry their times, so the pause is the same on a busy machine.
 */
export async function tapsTwice(target: Locator, pauseMs = 0): Promise<void> {
  const spot = await spotOf(target)
  const page = target.page()
  await page.waitForTimeout(REST_MS)
  const touch = await page.context().newCDPSession(page)
  const began = Date.now()
  for (const sinceFirst of [0, pauseMs]) {
    await page.waitForTimeout(Math.max(0, began + sinceFirst - Date.now()))
    const timestamp = (began + sinceFirst) / 1000
    await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [spot], timestamp })
    await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp })
  }
  await touch.detach()
}
