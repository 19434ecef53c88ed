/*
 * Runs the real runner on units that are plain words, and compares the order in which they ran and
 * the events that a page heard. `request` returns nothing to await, so most tests queue the silent
 * unit "last" behind the others: when it has finished, so has all that was queued before it. It
 * shows up in `ran` but not in the events.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { deferred } from '@/testing/deferred'
import { syncRunner, type SyncEvent } from './sync-runner'

/** The unit "slow" runs until it is released; "bad" fails. */
function setUp({ RetryOnError = false } = {}) {
  const slow = deferred()
  const ran: string[] = []
  async function run(unit: string) {
    ran.push(unit)
    if (unit === 'slow') await slow.promise
    if (unit === 'bad') throw new Error('down')
  }
  const runner = syncRunner(run, { SyncOnOnline: false, SyncOnResume: false, RetryOnError, RetryIntervalInSeconds: 30 })
  function page() {
    const events: string[] = []
    // An event becomes its values in a row, such as "error bad down".
    const leave = runner.listen((event: SyncEvent<string>) => events.push(Object.values(event).join(' ')))
    return { events, leave }
  }
  const running = (unit: string) => vi.waitFor(() => expect(ran).toContain(unit))
  return { runner, ran, release: slow.resolve, page, running, idle: () => runner.runSilently('last') }
}

test('a unit that fails ends with one error and one line in the log, and the next one runs', async () => {
  const logged = vi.spyOn(console, 'error').mockReturnValue()
  const { runner, page, idle } = setUp()
  const { events } = page()
  runner.request('bad')
  runner.request('good')
  await idle()
  expect(events).toEqual(['start bad', 'error bad down', 'start good', 'complete good'])
  expect(logged.mock.calls).toEqual([['[OfflineDataSync] bad: down (Error)']])
})

test('one at a time; a unit that waits is not queued again, one that runs is', async () => {
  const { runner, ran, release, running, idle } = setUp()
  runner.request('slow')
  await running('slow')
  // "slow" stopped waiting when it started, so it is queued once more, behind "next". The second
  // pair finds both waiting and adds nothing.
  for (const unit of ['next', 'slow', 'next', 'slow']) runner.request(unit)
  const finished = idle()
  // A timer fires after the promise steps that are due, so a unit that didn't wait its turn would
  // have run by now.
  await new Promise((resolve) => setTimeout(resolve))
  expect(ran).toEqual(['slow'])
  release()
  await finished
  expect(ran).toEqual(['slow', 'next', 'slow', 'last'])
})

test('waiting units can be discarded', async () => {
  const { runner, ran, idle } = setUp()
  runner.request('discarded')
  // Nothing has started yet, as even the first turn begins in a later promise step. The discarded
  // unit's turn still comes, but does nothing.
  runner.request('kept', true)
  await idle()
  expect(ran).toEqual(['kept', 'last'])
})

test('events wait for the first page, and the end goes to the page then shown', async () => {
  const { runner, release, page, running, idle } = setUp()
  runner.request('slow')
  await running('slow')
  const first = page()
  // Lets the waiting start reach the first page before the second takes over.
  await Promise.resolve()
  const second = page()
  first.leave()
  release()
  await idle()
  expect([first.events, second.events]).toEqual([['start slow'], ['complete slow']])
})

test('a silent unit raises no events: its caller gets the failure', async () => {
  const { runner, page } = setUp()
  const { events } = page()
  await expect(runner.runSilently('bad')).rejects.toThrow('down')
  expect(events).toEqual([])
})

test.each([
  [false, ['bad', 'good', 'last']],
  [true, ['bad', 'good', 'last', 'bad']],
])('with RetryOnError %s, half a minute later these have run: %s', async (RetryOnError, expected) => {
  vi.spyOn(console, 'error').mockReturnValue()
  // Must precede the failure, which sets the timer for the retry.
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const { runner, ran, idle } = setUp({ RetryOnError })
  runner.request('bad')
  runner.request('good')
  await idle()
  // Just long enough for one retry. "bad" fails again then, and its next attempt would be due only
  // at 60 seconds.
  await vi.advanceTimersByTimeAsync(30_000)
  expect(ran).toEqual(expected)
})
