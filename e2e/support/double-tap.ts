import type { Locator } from '@playwright/test'

/** Both taps fall on the same spot, whatever stands there after the first. */
export async function tapsTwice(target: Locator, pauseMs = 0): Promise<void> {
  await target.tap({ trial: true })
  const { x = 0, y = 0, width = 0, height = 0 } = (await target.boundingBox()) ?? {}
  const tap = () => target.page().touchscreen.tap(x + width / 2, y + height / 2)
  await tap()
  await new Promise((resolve) => setTimeout(resolve, pauseMs))
  await tap()
}
