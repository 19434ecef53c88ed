import type { Page } from '@playwright/test'

const STEPS = 10

/** A finger goes down at a point, moves in a straight line and lets go. */
export async function drag(page: Page, from: { x: number; y: number }, by: { x?: number; y?: number }): Promise<void> {
  const touch = await page.context().newCDPSession(page)
  for (let step = 0; step <= STEPS; step++) {
    const point = { x: from.x + ((by.x ?? 0) * step) / STEPS, y: from.y + ((by.y ?? 0) * step) / STEPS }
    await touch.send('Input.dispatchTouchEvent', {
      type: step === 0 ? 'touchStart' : 'touchMove',
      touchPoints: [point],
    })
  }
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await touch.detach()
}
