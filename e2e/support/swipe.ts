import type { Customer } from './customer'

/** A finger crosses the middle of the screen from right to left. */
export async function swipesToNextPage({ page }: Customer): Promise<void> {
  const { width, height } = await page.evaluate(() => ({ width: innerWidth, height: innerHeight }))
  const touch = await page.context().newCDPSession(page)
  for (let part = 18; part >= 2; part--) {
    const type = part === 18 ? 'touchStart' : 'touchMove'
    await touch.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: (width * part) / 20, y: height / 2 }] })
  }
  // It rests before it lifts: on a busy machine the moves come in a burst, and the fling would pass a page.
  await page.waitForTimeout(150)
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await touch.detach()
}
