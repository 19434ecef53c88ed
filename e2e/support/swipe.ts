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

/** The same way in 60 ms. The touches carry their times, so the speed is the same on a busy machine. */
export async function flingsToNextPage({ page }: Customer): Promise<void> {
  const { width, height } = await page.evaluate(() => ({ width: innerWidth, height: innerHeight }))
  const touch = await page.context().newCDPSession(page)
  const began = Date.now()
  const atStep = (step: number) => (began + step * 10) / 1000
  for (let step = 0; step <= 6; step++) {
    const type = step === 0 ? 'touchStart' : 'touchMove'
    const touchPoints = [{ x: width * (0.95 - step * 0.15), y: height / 2 }]
    await touch.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp: atStep(step) })
  }
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp: atStep(6) })
  await touch.detach()
}
