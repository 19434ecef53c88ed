/*
 * Checks when shown data are fetched again as the app comes back, and what the user sees
 * meanwhile. Two clocks are at work: setNow sets the time of day by which data grow old, while
 * fake timers drive the veils, the two-second limit and the repeated calls. Neither moves the
 * other, so a test sets the date, resumes the phone and then advances the timers. An effect scope
 * stands in for the component that owns the data source.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, type EffectScope } from 'vue'
import { deferred } from '@/testing/deferred'
import { simulator, usePhone } from '@/testing/simulator'
import { dataSource } from './data-source'
import { CommunicationException } from './exceptions'
import { fetchOnReturn, watchNetworkWake } from './fetch-on-return'
import { setNow } from './time/clock'
import type { Instant } from './time/instant'
import { shownToast } from './toast'

const NOON = '2026-12-14T12:00:00Z' as Instant
const NEXT_DAY = '2026-12-15T12:00:00Z' as Instant

let block: EffectScope
beforeEach(() => {
  vi.useFakeTimers()
  watchNetworkWake()
  setNow(NOON)
  block = effectScope()
})
afterEach(() => {
  // Stopping the scope ends what the block has set up, so it can't answer the next test's resume.
  block.stop()
  vi.useRealTimers()
})

/** Fetched at noon. */
async function shownBlock() {
  const load = vi.fn(async () => 'odds')
  // What is made inside run belongs to the scope and ends with it. The result is undefined only
  // for a scope already stopped, hence the assertion.
  const source = block.run(() => {
    const odds = dataSource('none', load, { lastsADay: true })
    fetchOnReturn(odds.fetch, odds)
    return odds
  })!
  await source.fetch()
  // Forgets the call made at noon but keeps the implementation, so tests count only what the
  // return caused.
  load.mockClear()
  return { source, load }
}

// Five minutes is the first age that fetches: 299 seconds don't, 300 do. The second return adds no
// call, as the first one's is still under way. A clock set back makes the age negative, and that
// fetches too.
test.each([
  ['right after the start', 0, NOON],
  ['a second before five minutes', 0, '2026-12-14T12:04:59Z'],
  ['after five minutes', 1, '2026-12-14T12:05:00Z'],
  ['with the clock set back', 1, '2026-12-14T11:00:00Z'],
])('%s, two returns in a row fetch %i times', async (_, times, now) => {
  const { load } = await shownBlock()
  setNow(now as Instant)
  simulator.resume()
  simulator.resume()
  expect(load).toHaveBeenCalledTimes(times)
})

test("today's odds can't be chosen for two seconds at most, nor as new ones take their place", async () => {
  const { source, load } = await shownBlock()
  const answer = deferred<string>()
  load.mockReturnValue(answer.promise)
  setNow('2026-12-14T20:00:00Z' as Instant)
  simulator.resume()
  await vi.advanceTimersByTimeAsync(1999)
  // The old odds stay visible throughout, as they are of the same day; only the veil changes, at
  // 2000 ms.
  expect(source.veil).toBe('is-outdated')
  await vi.advanceTimersByTimeAsync(1)
  expect(source).toMatchObject({ veil: 'is-late', isLoading: true, data: 'odds' })

  answer.resolve('new odds')
  // The new data are veiled for a moment: still at 299 ms after the answer, no longer at 319.
  await vi.advanceTimersByTimeAsync(299)
  expect(source).toMatchObject({ veil: 'is-just-in', data: 'new odds' })
  await vi.advanceTimersByTimeAsync(20)
  expect(source.veil).toBe('')
})

test('odds of an earlier day go after two seconds, and the block goes on loading', async () => {
  const { source, load } = await shownBlock()
  // A promise that never settles keeps the source loading, so only the two-second limit can change
  // what is shown.
  load.mockReturnValue(deferred<string>().promise)
  setNow(NEXT_DAY)
  simulator.resume()
  await vi.advanceTimersByTimeAsync(1999)
  expect(source).toMatchObject({ veil: 'is-outdated', data: 'odds' })
  await vi.advanceTimersByTimeAsync(1)
  expect(source).toMatchObject({ data: 'none', isFetched: false, isLoading: true })
})

test('the two seconds end with the page', async () => {
  const { source, load } = await shownBlock()
  load.mockReturnValue(deferred<string>().promise)
  setNow(NEXT_DAY)
  simulator.resume()
  // Stopped before the limit, the source keeps its old data though the 2000 ms go by.
  block.stop()
  await vi.advanceTimersByTimeAsync(2000)
  expect(source.data).toBe('odds')
})

test("they go too if the phone was put away again before today's had come", async () => {
  const { source, load } = await shownBlock()
  load.mockReturnValue(deferred<string>().promise)
  // The second return comes 1000 ms after the first, before the limit. By the end 3000 ms have
  // passed since the first and 2000 since the second, and yesterday's odds must be gone.
  for (const now of [NEXT_DAY, '2026-12-15T12:10:00Z' as Instant]) {
    setNow(now)
    simulator.resume()
    await vi.advanceTimersByTimeAsync(1000)
  }
  await vi.advanceTimersByTimeAsync(1000)
  expect(source).toMatchObject({ data: 'none', isLoading: true })
})

test('what is fetched along with old data takes no tap either as it comes', async () => {
  const [days, matches] = block.run(() => {
    const both = [dataSource('', async () => 'days'), dataSource('', async () => 'matches')] as const
    fetchOnReturn(() => Promise.all(both.map((source) => source.fetch())), ...both)
    return both
  })!
  await days.fetch()
  // At 12:06 the days are six minutes old and the matches only two. One fetch renews both, so both
  // must be veiled as they come, the younger as well.
  setNow('2026-12-14T12:04:00Z' as Instant)
  await matches.fetch()
  setNow('2026-12-14T12:06:00Z' as Instant)
  simulator.resume()
  await vi.advanceTimersByTimeAsync(100)
  expect([days.veil, matches.veil]).toEqual(['is-just-in', 'is-just-in'])
})

test('what a return could not fetch is asked for when a network comes, and for no other network', async () => {
  const { source, load } = await shownBlock()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const reconnect = () => [false, true].forEach(simulator.setOnline)
  // Nothing has failed yet, so a network that comes back is no reason to fetch.
  reconnect()
  expect(load).not.toHaveBeenCalled()

  load.mockRejectedValue(new CommunicationException('down'))
  setNow(NEXT_DAY)
  simulator.resume()
  // A minute leaves time for the repeated calls to run out, so that the failure is final.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(source).toMatchObject({ hasFailed: true, isFetched: false })

  load.mockResolvedValue('new odds')
  reconnect()
  await vi.advanceTimersByTimeAsync(1000)
  expect(source.data).toBe('new odds')
  load.mockClear()
  // The odds are hours old by now, yet a reconnection asks only for what had failed; age matters
  // on a return.
  setNow('2026-12-15T20:00:00Z' as Instant)
  reconnect()
  expect(load).not.toHaveBeenCalled()
})

test.each([
  ['fails at once', 500, () => Promise.reject(new CommunicationException('down'))],
  ['is never answered', 4000, () => deferred<string>().promise],
])('a call that %s as the phone wakes is made again, and nobody is told', async (_, afterMs, first) => {
  const { source, load } = await shownBlock()
  // The first call uses up the failing answer and the second gets the new odds, so seeing them
  // proves that there was a second call.
  load.mockImplementationOnce(first).mockResolvedValueOnce('new odds')
  setNow(NEXT_DAY)
  simulator.resume()
  // One millisecond before the repeat there is still a single call. It comes 500 ms after a
  // failure, and after 4000 ms without an answer.
  await vi.advanceTimersByTimeAsync(afterMs - 1)
  expect(load).toHaveBeenCalledOnce()
  await vi.advanceTimersByTimeAsync(10)
  expect(source.data).toBe('new odds')
  expect(shownToast.value).toBeUndefined()
})

test('a page opened as the phone wakes asks until the two seconds are over', async () => {
  simulator.resume()
  const load = vi.fn<() => Promise<string>>().mockRejectedValue(new CommunicationException('down'))
  const fetch = dataSource('', load).fetch()
  await vi.advanceTimersByTimeAsync(1999)
  // With 500 ms between them the calls fall at 0, 500, 1000 and 1500. The next one, at 2000, gets
  // the odds.
  expect(load).toHaveBeenCalledTimes(4)
  load.mockResolvedValue('odds')
  await vi.advanceTimersByTimeAsync(10)
  expect(await fetch).toBe(true)
})

test('a bare browser tells it by the page that is seen again', async () => {
  usePhone({ missing: ['bridge'] })
  const { load } = await shownBlock()
  setNow(NEXT_DAY)
  // The browser's own property is read-only, so its getter is mocked. The event fires on hiding
  // too, and only the visible state may fetch.
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  document.dispatchEvent(new Event('visibilitychange'))
  expect(load).not.toHaveBeenCalled()
  visibility.mockReturnValue('visible')
  document.dispatchEvent(new Event('visibilitychange'))
  expect(load).toHaveBeenCalledOnce()
})
