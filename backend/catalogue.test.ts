/*
 * Checks the catalogue at chosen moments, above all those where days, years and summer time
 * change. `catalogueAt` builds a fresh state with a stopped clock for each moment, so the results
 * do not depend on when the tests run. The bet suggestions and refusals are tested together with
 * it, since a suggested bet must be accepted. The last part compares the odds of one day at
 * several moments.
 */
import { describe, expect, it } from 'vitest'
import { MarketType } from '@/betting/model/market-type'
import { sports } from '@/betting/model/modality'
import { addMinutes, type Instant } from '@/platform/time/instant'
import { lisbonDay, lisbonTime } from '@/platform/time/lisbon'
import { refusalsOf } from './bets/refusals'
import { suggestedBets } from './bets/suggestions'
import { Catalogue } from './catalogue'
import { Clock } from './clock'
import { keepNothing, Kept } from './kept'
import { QRCodeGeneration_Str } from './model/tickets'
import { permanentCompetitions, teams } from './sample/competitions'
import { State } from './state'

/**
 * The clock is stopped, so slow tests do not slip into the next odds step.
 */
function catalogueAt(now: string, { oddsMove = true } = {}) {
  const state = new State(Kept(), keepNothing)
  state.clock = new Clock(now as Instant, true)
  state.oddsMove = oddsMove
  return new Catalogue(state)
}

const isUnique = (values: unknown[]) => new Set(values).size === values.length
const special = (catalogue: Catalogue, name: string) => catalogue.coming.find((event) => event.special === name)

// The third column is the day in Lisbon, which in summer is an hour ahead of UTC: 23:00Z on 30
// June is already 1 July.
describe.each([
  ['the last second of a year', '2026-12-31T23:59:59Z', '2026-12-31'],
  ['midnight in summer', '2027-06-30T23:00:00Z', '2027-07-01'],
  ['the hour before summer time', '2027-03-28T00:58:00Z', '2027-03-28'],
  ['the hour that comes twice', '2027-10-31T01:30:00Z', '2027-10-31'],
  ['the eve of a leap day', '2028-02-28T22:45:00Z', '2028-02-28'],
])('at %s', (_, now, today) => {
  const catalogue = catalogueAt(now)
  const { coming } = catalogue

  it("has all sports and all special events, on Lisbon's days and hours", () => {
    expect(catalogue.today).toBe(today)
    expect(new Set(coming.map((event) => event.sport)).size).toBe(sports.length)
    expect(new Set(coming.flatMap((event) => event.special ?? [])).size).toBe(20)
    // An event's `day` must be the Lisbon day of its start, not the UTC day.
    expect(coming.filter((event) => lisbonDay(event.start) !== event.day)).toEqual([])
    // Times of fixed width sort correctly as text, so the first and last are the earliest and
    // latest.
    const times = coming.flatMap((event) => (event.special ? [] : lisbonTime(event.start))).sort()
    expect([times[0], times.at(-1)]).toEqual(['10:00:00', '22:30:00'])
    // Codes run from 100 to 999: a leading zero would be lost where a code is turned into a
    // number.
    expect(isUnique(coming.map((event) => event.code)) && coming.every(({ code }) => /^[1-9]\d\d$/.test(code))).toBe(
      true,
    )
  })

  it('suggests bets that are accepted, also a day later', () => {
    const bets = suggestedBets(catalogue)
    // The same outcome ids are judged by a catalogue 24 hours on, where the odds have moved and
    // another day has begun.
    const dayLater = catalogueAt(addMinutes(now as Instant, 24 * 60))

    // The exact lengths also prove that no suggestion ran out of events.
    expect(bets.map((bet) => bet.EventList.length)).toEqual([2, 3, 4, 9])
    for (const { EventList, BaseAmount } of bets) {
      const outcomeIds = EventList.map((row) => row.OutcomeGlobalId)
      expect(
        refusalsOf({ ...QRCodeGeneration_Str({ TicketTypeId: 'combined', BaseAmount }), outcomeIds }, dayLater),
      ).toEqual([])
    }
  })
})

// The seconds are dropped and five minutes added: 11:00:40 gives 11:05. At 22:57Z that would pass
// midnight in Lisbon, so the start is 22:59Z, the day's last minute. Once that minute has begun,
// the next evening's event is found instead.
it.each([
  ['2027-07-01T11:00:40Z', '2027-07-01T11:05:00Z'],
  ['2027-03-28T00:58:00Z', '2027-03-28T01:03:00Z'],
  ['2027-07-01T22:57:00Z', '2027-07-01T22:59:00Z'],
  ['2027-07-01T22:59:30Z', '2027-07-02T19:00:00Z'],
])('with the clock set to %s, the event that starts soon starts at %s', (now, start) => {
  expect(special(catalogueAt(now), 'startingSoon')?.start).toBe(start)
})

it('gives every team and competition an id of its own, and no team two ordinary matches on a day', () => {
  // Day and team id form one key, so a team that plays twice on a day shows up as a duplicate.
  const sides = catalogueAt('2026-12-26T12:00:00Z')
    .coming.filter((event) => !event.special && !event.name)
    .flatMap(({ day, home, away }) => [day + home.id, day + away.id])

  expect(isUnique([...teams, ...permanentCompetitions].map(({ id }) => id))).toBe(true)
  expect(isUnique(sides)).toBe(true)
})

describe('odds', () => {
  // A Saturday; the markets compared are those of the next day, so none of them closes between the
  // moments tested.
  const NOW = '2026-12-26T12:00:00Z' as Instant
  const marketsOfSunday = (catalogue: Catalogue) =>
    catalogue.coming
      .filter((event) => event.day === '2026-12-27' && !event.special)
      .flatMap((event) => catalogue.markets(event))
  const outcomesAt = (now: string, oddsMove = true) =>
    marketsOfSunday(catalogueAt(now, { oddsMove })).flatMap(({ outcomes }) => outcomes)

  it('are there for every market type, with chances that add up to the margin', () => {
    const markets = marketsOfSunday(catalogueAt(NOW, { oddsMove: false }))
    // Tells how many outcomes of a market win together. With two winners the chances add up to
    // about 2.16, which divided by two gives the margin of 1.08.
    const winners = (type: number) =>
      type === MarketType.podium ? 3 : [8, 9, 10, 24, 25, 31, 32, 33].includes(type) ? 2 : 1
    const offMargin = markets.filter(({ type, outcomes }) => {
      const chances = outcomes.reduce((sum, { price }) => sum + 1 / price, 0)
      return Math.abs(chances / winners(type) - 1.08) > 0.005
    })

    expect(new Set(markets.map(({ type }) => type))).toEqual(new Set(Object.values(MarketType)))
    expect(offMargin).toEqual([])
  })

  it('move for one outcome in ten at each step, as the arrow says and within 5 %', () => {
    const first = outcomesAt(NOW, false)
    // One second before and exactly at a step. The check that `before` equals the odds at `NOW`
    // shows that nothing moves in between.
    const before = outcomesAt('2026-12-26T12:00:29Z')
    const after = outcomesAt('2026-12-26T12:00:30Z')
    const wrong = after.filter(({ price, trend }, index) => {
      // The sign -1, 0 or 1 plus one is the place in the list of arrows. A missing earlier price
      // gives NaN, which matches no arrow and so counts as wrong.
      const move = Math.sign(price - (before[index]?.price ?? NaN))
      // The extra 0.000001 leaves room for floating-point error at exactly 5 %.
      const isNear = Math.abs(price / (first[index]?.price ?? NaN) - 1) < 0.050001
      return (
        trend !== ['Down', 'Equal', 'Up'][move + 1] || !isNear || price < 1.1 || !/^\d+(\.\d\d?)?$/.test(String(price))
      )
    })

    expect(before).toEqual(outcomesAt(NOW))
    expect(wrong).toEqual([])
    // One digit of precision means less than 0.05 away, so a share between 5 % and 15 % passes.
    expect(after.filter(({ trend }) => trend !== 'Equal').length / after.length).toBeCloseTo(0.1, 1)
  })

  it('stand still when stopped, and always for the special events', () => {
    const steadyAt = (now: string) => {
      const catalogue = catalogueAt(now)
      const event = special(catalogue, 'steady')
      return event && catalogue.markets(event)
    }

    expect(outcomesAt('2026-12-25T17:43:10Z', false)).toEqual(outcomesAt(NOW, false))
    // Also proves that the event was found; otherwise the next line would compare `undefined` with
    // `undefined`.
    expect(steadyAt(NOW)).toHaveLength(32)
    expect(steadyAt('2026-12-26T12:07:30Z')).toEqual(steadyAt(NOW))
  })
})
