/*
 * Builds one football or race event for each named case, to show a state or text that ordinary
 * fixtures may lack. Every case is written as its differences from one usual match, which are laid
 * over it for the day asked for. `scheduleOf` numbers the results by their position, so the order
 * of the cases decides their codes.
 */
import { MarketType } from '@/betting/model/market-type'
import { Modality } from '@/betting/model/modality'
import { addMinutes, type Day, type Instant, type TimeOfDay } from '@/platform/time/instant'
import { lisbonDay, lisbonInstant } from '@/platform/time/lisbon'
import type { CaseName } from '../switches/settings'
import { longNamedLeague, olympicGames, riaCup, teamNamed, trophyOf } from './competitions'
import { match, race, type Fixture } from './fixtures'
import { goalsUpTo, marketsOfSport, withNames, type MarketPlan, type OutcomePlan } from './markets'

export interface SpecialEvent extends Fixture {
  /**
   * Required, so `scheduleOf` doesn't work out a start from the place.
   */
  start: Instant
  /**
   * Without it, the sale closes at the start.
   */
  saleClose?: Instant
  /** It has neither a statistics page nor a TV channel. */
  obscure?: boolean
}

/**
 * The 20 cases fill places 80 to 99. One more would get place 100, with a three-digit place in its
 * id and a code in the next hundred.
 */
export const FIRST_SPECIAL_PLACE = 80

/**
 * Changes only the first market, matching changes to outcomes by position. Outcomes beyond the
 * last change stay as they are. It copies what it changes, because the cases share the same plans.
 */
function withFirstOutcomes(markets: MarketPlan[], ...changes: Partial<OutcomePlan>[]): MarketPlan[] {
  return markets.map((market, index) =>
    index > 0
      ? market
      : { ...market, outcomes: market.outcomes.map((outcome, at) => ({ ...outcome, ...changes[at] })) },
  )
}

const markets = withFirstOutcomes(marketsOfSport(Modality.football), { price: 2.1 }, { price: 3.2 }, { price: 3.4 })

/**
 * `withFirstPrices` keeps a price that is already set, so 1.02 isn't raised to the lowest computed
 * odd of 1.10.
 */
const pricedAt = (price: number) => withFirstOutcomes(markets, { price }, { price }, { price })

const withHomeGoals = (outcomes: OutcomePlan[]) =>
  markets.map((market) => (market.type === MarketType.exactScore_Team1 ? { ...market, outcomes } : market))

const withoutAccents = markets.map((market) => ({
  ...market,
  outcomes: market.outcomes.map((outcome) => ({
    ...outcome,
    text: withNames(outcome.text, 'Sao Joao da Foz', 'Obidos Antiga'),
  })),
}))

const between = (home: string, away: string) => ({ home: teamNamed(home), away: teamNamed(away) })

const usual = { ...match(riaCup), ...between('Marés de Aveiro', 'Dunas de Mira'), markets }

/** In the order of their places. */
export function specialEventsOn(day: Day, clockSetAt: Instant): [CaseName, SpecialEvent][] {
  const at = (time: string) => lisbonInstant(day, `${time}:00` as TimeOfDay)
  const start = at('20:00')
  // Cut to the full minute: a clock set at 12:00:40Z gives 12:05:00Z.
  const soon = `${addMinutes(clockSetAt, 5).slice(0, 17)}00Z` as Instant
  // Keeps the event on its day: at 23:57 in Lisbon, five minutes more would fall on the next.
  const lastMinute = at('23:59')

  // The order of the keys is the order of the places, so a new case shifts the codes of those
  // below it. `steady` comes last, at place 99, and the tests rely on its code.
  const differences: Record<CaseName, Partial<SpecialEvent>> = {
    startingSoon: lisbonDay(clockSetAt) === day ? { start: soon < lastMinute ? soon : lastMinute } : {},
    saleClosed: { start: at('23:30'), saleClose: at('00:00') },
    marketSuspended: { markets: markets.map((market, index) => ({ ...market, suspended: index === 0 })) },
    eventSuspended: { markets: markets.map((market) => ({ ...market, suspended: true })) },
    outcomeStates: { markets: withFirstOutcomes(markets, { state: 'suspended' }, { state: 'hidden' }, { price: 0 }) },
    withdrawn: { markets: withFirstOutcomes(markets, {}, { withdrawnAfterMinutes: 10 }) },
    longNames: { ...match(longNamedLeague, ...longNamedLeague.teams), markets },
    noTeams: { home: { id: '', label: 'Veteranos' }, away: { id: '', label: 'Convidados' }, obscure: true },
    noMarkets: { markets: [] },
    nameInName: between('Lagoa', 'Lagoa Norte'),
    lowOdds: { markets: pricedAt(1.02) },
    highOdds: { markets: pricedAt(150) },
    smallGrid: { markets: withHomeGoals(goalsUpTo(2)) },
    strayCode: { markets: withHomeGoals(goalsUpTo(4)) },
    accents: { ...between('São João da Foz', 'Óbidos Antiga'), markets: withoutAccents },
    htmlSigns: between('Sol & Mar', '<b>Onze</b>'),
    raceOfTwo: race(olympicGames, 'Esgrima, final', 2),
    raceOfThree: race(olympicGames, 'Remo, final', 3),
    alone: { competition: trophyOf(day) },
    steady: {},
  }
  // The later spread wins: a case's own start replaces 20:00, and an empty difference leaves the
  // usual match.
  return Object.entries(differences).map(([name, own]) => [name as CaseName, { ...usual, start, ...own }])
}
