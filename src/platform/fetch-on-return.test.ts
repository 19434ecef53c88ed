import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, type EffectScope } from 'vue'
import { deferred } from '@/testing/deferred'
import { simulator, usePhone } from '@/testing/simulator'
import { dataSource } from './data-source'
import { CommunicationException } from './exceptions'
import { fetchOnReturn } from './fetch-on-return'
import { setNow } from './time/clock'
import type { Instant } from './time/instant'
import { shownToast } from './toast'

const NOON = '2026-12-14T12:00:00Z' as Instant
const NEXT_DAY = '2026-12-15T12:00:00Z' as Instant

let block: EffectScope
beforeEach(() => {
  vi.useFakeTimers()
  setNow(NOON)
  block = effectScope()
})
afterEach(() => {
  block.stop()
  vi.useRealTimers()
})

/** Fetched at noon. */
async function shownBlock() {
  const load = vi.fn(async () => 'odds')
  const source = block.run(() => {
    const odds = dataSource('none', load)
    fetchOnReturn(odds.fetch, odds)
    return odds
  })!
  await source.fetch()
  load.mockClear()
  return { source, load }
}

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

test('old data take no tap until the answer has been there for a moment, two seconds at most', async () => {
  const { source, load } = await shownBlock()
  const answer = deferred<string>()
  load.mockReturnValue(answer.promise)
  setNow('2026-12-14T20:00:00Z' as Instant)
  simulator.resume()
  await vi.advanceTimersByTimeAsync(1999)
  expect(source.veil).toBe('is-outdated')
  await vi.advanceTimersByTimeAsync(1)
  expect(source).toMatchObject({ veil: '', isLoading: true, data: 'odds' })

  setNow(NEXT_DAY)
  simulator.resume()
  answer.resolve('new odds')
  await vi.advanceTimersByTimeAsync(299)
  expect(source).toMatchObject({ veil: 'is-just-in', data: 'new odds' })
  await vi.advanceTimersByTimeAsync(1)
  expect(source.veil).toBe('')
})

test('without a network it is fetched when there is one, and not for a network that only comes and goes', async () => {
  const { load } = await shownBlock()
  setNow(NEXT_DAY)
  simulator.setOnline(false)
  simulator.setOnline(true)
  expect(load).not.toHaveBeenCalled()

  simulator.setOnline(false)
  simulator.resume()
  expect(load).not.toHaveBeenCalled()
  simulator.setOnline(true)
  expect(load).toHaveBeenCalledOnce()
})

test('a call that fails as the phone wakes is made once more, and only then told', async () => {
  const { source, load } = await shownBlock()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  load.mockRejectedValue(new CommunicationException('down'))
  setNow(NEXT_DAY)
  simulator.resume()
  await vi.advanceTimersByTimeAsync(1999)
  expect(shownToast.value).toBeUndefined()
  await vi.advanceTimersByTimeAsync(1)
  expect(shownToast.value?.kind).toBe('error')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(load).toHaveBeenCalledTimes(2)
  expect(source.data).toBe('odds')

  load.mockResolvedValue('new odds')
  simulator.resume()
  await vi.waitFor(() => expect(source.data).toBe('new odds'))
})

test('data of an earlier day take no tap before there are new ones, however long that takes', async () => {
  const { source, load } = await shownBlock()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  load.mockRejectedValue(new CommunicationException('down'))
  setNow(NEXT_DAY)
  simulator.resume()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(source).toMatchObject({ veil: 'is-outdated', data: 'odds' })
  load.mockResolvedValue('new odds')
  await source.fetch()
  await vi.advanceTimersByTimeAsync(300)
  expect(source).toMatchObject({ veil: '', data: 'new odds' })
})

test('a bare browser tells it by the page that is seen again', async () => {
  usePhone({ missing: ['bridge'] })
  const { load } = await shownBlock()
  setNow(NEXT_DAY)
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  document.dispatchEvent(new Event('visibilitychange'))
  expect(load).not.toHaveBeenCalled()
  visibility.mockReturnValue('visible')
  document.dispatchEvent(new Event('visibilitychange'))
  expect(load).toHaveBeenCalledOnce()
})
