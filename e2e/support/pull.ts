import type { Page } from '@playwright/test'

/** A finger drags the page down from the middle of the screen and lets go. */
export async function pullDown(page: Page): Promise<void> {
  const touch = await page.context().newCDPSession(page)
  for (let y = 420; y <= 620; y += 20) {
    const type = y === 420 ? 'touchStart' : 'touchMove'
    await touch.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 195, y }] })
  }
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await touch.detach()
}
