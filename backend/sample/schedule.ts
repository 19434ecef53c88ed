/*
 * Builds the events of one day from the ordinary fixtures and the special cases. Each comes with a
 * place, from which `eventAt` derives id, code, extras and, if the fixture brings none, the start.
 * The list is then sorted by start. Equal starts keep their order, since the sort is stable.
 */
import { addMinutes, type Day, type Instant, type TimeOfDay } from '@/platform/time/instant'
import { lisbonInstant } from '@/platform/time/lisbon'
import type { Event } from '../model/events'
import type { CaseName } from '../switches/settings'
import { fixturesOn, type Fixture } from './fixtures'
import { digits, turnOf } from './numbering'
import { FIRST_SPECIAL_PLACE, specialEventsOn, type SpecialEvent } from './special-events'

export const PROGRAMME = 1001

/** By start, then by code. All follows from the day and an event's place in it, so it outlasts a restart. */
export function scheduleOf(day: Day, clockSetAt: Instant): Event[] {
  // From 100 to 900, so a place below 100 gives a three-digit code within the day's own hundred.
  // 2026-12-26 has turn 5, so place 99 gets code 699.
  const firstCode = 100 + 100 * turnOf(day)
  const yymmdd = day.slice(2).replaceAll('-', '')
  const morning = lisbonInstant(day, '10:00:00' as TimeOfDay)

  function eventAt(place: number, fixture: Fixture & Partial<SpecialEvent>, special?: CaseName): Event {
    const { competition, home, away, name, markets, obscure } = fixture
    const number = yymmdd + digits(place, 2)
    // Quarter hours from 10:00 to 22:30. As 7 and 51 share no factor, 51 places in a row get
    // different starts: place 8 gives 56 % 51 = 5, so 11:15.
    const start = fixture.start ?? addMinutes(morning, ((7 * place) % 51) * 15)
    return {
      id: `E${number}`,
      code: String(firstCode + place),
      externalId: Number(number),
      statistic: obscure || place % 3 === 0 ? undefined : { id: Number(number) },
      tvChannel: obscure || place % 2 === 1 ? '' : 'Canal Desporto 1',
      sport: competition.sport,
      competition,
      home,
      away,
      name,
      markets,
      day,
      start,
      saleClose: fixture.saleClose ?? start,
      special,
    }
  }

  return [
    ...fixturesOn(day).map(([place, fixture]) => eventAt(place, fixture)),
    ...specialEventsOn(day, clockSetAt).map(([name, event], index) =>
      eventAt(FIRST_SPECIAL_PLACE + index, event, name),
    ),
  ].sort((a, b) => Number(a.start > b.start) - Number(a.start < b.start))
}
