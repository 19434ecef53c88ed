import type { Tx } from '@/platform/database/database'
import { variable } from '@/platform/database/variables'
import { DateTime } from '@/platform/records/kinds'
import { now } from '@/platform/time/clock'
import { instantAt, millisecondsOf, type Instant } from '@/platform/time/instant'

// The phone's time, except that it never runs back: else a change made after the clock was corrected would seem
// older than the last report, and never be sent.
const lastReading = variable('ChangeClock_LastReading', DateTime)

export function stampChange(tx: Tx): Promise<Instant> {
  return readNotBefore(lastReading.get(), tx)
}

/** Later than the stamp of every change so far and not later than any to come, also within one second. */
export function stampReport(tx: Tx): Promise<Instant> {
  return readNotBefore(instantAt(millisecondsOf(lastReading.get()) + 1000), tx)
}

async function readNotBefore(earliest: Instant, tx: Tx) {
  const time = now()
  const reading = time > earliest ? time : earliest
  await lastReading.set(reading, tx)
  return reading
}
