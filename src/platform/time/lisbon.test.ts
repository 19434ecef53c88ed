/*
 * Converts instants to Lisbon's day and time and back again, with the phone itself set to three
 * different zones, since the phone's own zone must not matter. The empty values have to map onto
 * each other in both directions.
 */
import { describe, expect, test } from 'vitest'
import { useZone } from '@/testing/zone'
import { NO_DAY, NO_INSTANT, NO_TIME, type Day, type Instant, type TimeOfDay } from './instant'
import { lisbonDay, lisbonInstant, lisbonTime } from './lisbon'

describe.each(['Europe/Lisbon', 'Atlantic/Azores', 'America/Sao_Paulo'])('on a phone in %s', (zone) => {
  // In March 01:00 UTC already shows 02:00. In October 01:30 comes twice, at 00:30 and 01:30 UTC,
  // and the way back has to pick the first.
  test.each([
    ['2026-12-26T23:30:00Z', '2026-12-26', '23:30:00'],
    ['2026-07-01T23:30:00Z', '2026-07-02', '00:30:00'],
    ['2026-03-29T00:59:59Z', '2026-03-29', '00:59:59'],
    ['2026-03-29T01:00:00Z', '2026-03-29', '02:00:00'],
    ['2026-10-25T00:30:00Z', '2026-10-25', '01:30:00'],
    ['2026-10-25T02:00:00Z', '2026-10-25', '02:00:00'],
    [NO_INSTANT, NO_DAY, NO_TIME],
  ])('%s is %s %s in Lisbon', async (instant, day, time) => {
    await useZone(zone)
    expect([lisbonDay(instant as Instant), lisbonTime(instant as Instant)]).toEqual([day, time])
    expect(lisbonInstant(day as Day, time as TimeOfDay)).toBe(instant)
  })
})
