import type { Locator, Page } from '@playwright/test'
import { REST_MS, spotOf } from '../../e2e/support/double-tap'
import { test as journey } from '../../e2e/support/journey'
import { installProbe, type Sight } from './probe'

const SLOWDOWN = 4

export const test = journey.extend({
  context: async ({ context }, use) => {
    await context.addInitScript(installProbe)
    await use(context)
  },
})

/** From here on the page runs as on a slow phone, with its animations. What came before only set the scene. */
export async function slowDown(page: Page): Promise<void> {
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
}

/** Aims now and taps later: a locator's search runs on the page's thread, where it would be measured too. */
export async function aimAt(target: Locator): Promise<() => Promise<void>> {
  await target.evaluate((element) => element.scrollIntoView({ block: 'center', behavior: 'instant' }))
  const { x, y } = await spotOf(target)
  return () => target.page().touchscreen.tap(x, y)
}

/** When the finger left the glass, and when the frame that first shows `sight` was on the screen. */
export async function timeTap(page: Page, tap: () => Promise<void>, sight: Sight) {
  await page.waitForTimeout(REST_MS)
  await page.evaluate((sight) => void (window.probe.moments.shown = window.probe.painted(sight)), sight)
  await tap()
  const shown = await momentOf(page, 'shown')
  return { shown, sinceTap: shown - (await page.evaluate(() => window.probe.fingerLifted)) }
}

export function momentOf(page: Page, name: string): Promise<number> {
  return page.evaluate((name) => window.probe.moments[name] ?? NaN, name)
}

/** When the last call of this endpoint went out, and when its reply had arrived, still unread. */
export function lastCall(page: Page, path: string): Promise<{ sent: number; answered: number }> {
  return page.evaluate((path) => {
    const requests = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    const call = requests.findLast(({ name }) => name.endsWith(path))
    return { sent: call?.requestStart ?? NaN, answered: call?.responseEnd ?? NaN }
  }, path)
}

interface TraceEvent {
  name: string
  tid: number
  dur?: number
  args: { name?: string }
}

/** The longest task of the page's thread while `work` runs. From a trace: the page itself hears of none under 50 ms. */
export async function longestTask(page: Page, work: () => Promise<unknown>): Promise<number> {
  const browser = page.context().browser()
  await browser?.startTracing(page, { categories: ['toplevel'] })
  await work()
  const { traceEvents } = JSON.parse(String(await browser?.stopTracing())) as { traceEvents: TraceEvent[] }
  const threads = traceEvents.filter(({ args }) => args.name === 'CrRendererMain').map(({ tid }) => tid)
  const tasks = traceEvents.filter(({ name, tid }) => name.endsWith('RunTask') && threads.includes(tid))
  return tasks.reduce((longest, { dur = 0 }) => Math.max(longest, dur), -Infinity) / 1000
}
