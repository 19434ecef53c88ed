/*
 * Gives a view of all events, markets and outcomes at one moment. The constructor fixes the time,
 * plans the days and applies the event states that tests have set; markets and odds are worked out
 * only when asked for. Ids are built from the place of a market in its event, and `placeOf` reads
 * them back the same way. An instance does not follow the clock, so each call needs a new one.
 */
import { EventMarketStatus } from '@/betting/model/event-market-status'
import { addDays, addMinutes, NO_TIME, type Day, type Instant } from '@/platform/time/instant'
import { lisbonDay, lisbonInstant } from '@/platform/time/lisbon'
import type { Competition } from './model/competitions'
import type { Event, EventFeaturedMarket, EventMarket, EventMarketOutCome } from './model/events'
import { permanentCompetitions, trophyOf } from './sample/competitions'
import { withNames, type MarketPlan, type OutcomePlan } from './sample/markets'
import { CATALOGUE_DAYS, digits } from './sample/numbering'
import { movingOdd, standingOdd, withFirstPrices } from './sample/odds'
import { scheduleOf } from './sample/schedule'
import type { State } from './state'

export interface Selection {
  event: Event
  market: EventMarket
  outcome: EventMarketOutCome
}

/**
 * Both are needed: an open outcome may stand in a suspended or closed market.
 */
export const canBeBetOn = (market: EventMarket, outcome: EventMarketOutCome) =>
  market.state === EventMarketStatus.open && outcome.state === 'open'

/**
 * Event E26122705 has M2612270501 as its first market, and the outcome with code 2 there is
 * O261227050102. `placeOf` relies on these widths.
 */
const marketId = (event: Event, number: number) => `M${event.id.slice(1)}${digits(number, 2)}`
const outcomeId = (market: string, code: number) => `O${market.slice(1)}${digits(code, 2)}`

/** The events from yesterday to a week from now, as they stand at one moment, with what tests have changed. */
export class Catalogue {
  readonly now: Instant
  readonly today: Day
  /** In the order of all lists: by start, then by code. */
  readonly coming: Event[]
  private readonly days: Day[]
  /** By id, the withdrawn ones too. */
  private readonly scheduled: Map<string, Event>

  constructor(private readonly state: State) {
    this.now = state.clock.now()
    this.today = lisbonDay(this.now)
    // Index 0 is yesterday, so with today 2026-12-27 the list starts at 2026-12-26.
    this.days = Array.from({ length: CATALOGUE_DAYS }, (_, index) => addDays(this.today, index - 1))
    // Needs `today` and `now` already set, as `switched` reads `today`. The schedule gets the time
    // when the clock was set, not the current time, so special events stay put while time passes.
    const events = this.days.flatMap((day) => scheduleOf(day, state.clock.setAt)).map((event) => this.switched(event))
    this.scheduled = new Map(events.map((event) => [event.id, event]))
    // An event that starts at this very moment is no longer coming.
    this.coming = events.filter((event) => event.start > this.now && !this.isWithdrawn(event))
  }

  get competitions(): Competition[] {
    return [...permanentCompetitions, ...this.days.map(trophyOf)]
  }

  /** Also one that has begun. */
  eventByCode(code: string): Event | undefined {
    const event = this.scheduledByCode(code)
    return event && !this.isWithdrawn(event) ? event : undefined
  }

  /** Also one that was withdrawn. */
  scheduledByCode(code: string): Event | undefined {
    return [...this.scheduled.values()].find((event) => event.code === code)
  }

  hasSaleClosed(event: Event): boolean {
    // Closed from the exact moment of `saleClose` on.
    return event.saleClose <= this.now
  }

  isOpen(event: Event): boolean {
    return event.markets.some((plan) => this.stateOfMarket(event, plan) === EventMarketStatus.open)
  }

  isSuspended(event: Event): boolean {
    const isSuspended = (plan: MarketPlan) => this.stateOfMarket(event, plan) === EventMarketStatus.suspended
    // `every` is true for an empty list, so an event without markets needs the first check in
    // order not to count as suspended.
    return event.markets.length > 0 && event.markets.every(isSuspended)
  }

  markets(event: Event): EventMarket[] {
    // The number is the place in the plan, starting at 1, and becomes part of the ids. Reordering
    // the plan would change what existing ids mean.
    return event.markets.map((plan, index) => this.market(event, plan, index + 1))
  }

  featuredMarket(event: Event): EventFeaturedMarket | undefined {
    return event.markets[0] && this.market(event, event.markets[0], 1)
  }

  /** `undefined` when the outcome is gone for good. */
  selection(id: string): Selection | undefined {
    const place = this.placeOf(id)
    if (!place || this.isWithdrawn(place.event)) return undefined
    const market = this.market(place.event, place.plan, place.number)
    // `market` leaves out withdrawn outcomes, so one of those is not found here although `placeOf`
    // knew it.
    const outcome = market.outcomes.find((candidate) => candidate.id === id)
    return outcome && { event: place.event, market, outcome }
  }

  /** Also when it was withdrawn. */
  hasOutcome(id: string): boolean {
    return this.placeOf(id) !== undefined
  }

  private placeOf(id: string) {
    // O261227050102 splits into event E26122705, market 01 and code 02, so the plan is
    // `markets[0]`. An id of another form leaves all parts undefined and finds no event.
    const [, eventDigits, marketDigits, code] = /^O(\d{8})(\d\d)(\d\d)$/.exec(id) ?? []
    const event = this.scheduled.get(`E${eventDigits}`)
    const number = Number(marketDigits)
    const plan = event?.markets[number - 1]
    return event && plan?.outcomes.some((outcome) => outcome.code === Number(code))
      ? { event, plan, number }
      : undefined
  }

  private isWithdrawn(event: Event): boolean {
    return this.state.events.get(event.id) === 'withdrawn'
  }

  private switched(event: Event): Event {
    const state = this.state.events.get(event.id)
    // Without a state from a test the event keeps its planned sale time and suspended markets.
    if (state === undefined) return event
    // Midnight, not this second: the phone's clock may be a little behind.
    const closed = lisbonInstant(event.day < this.today ? event.day : this.today, NO_TIME)
    // A set state overrides the plan: unless closed, the sale runs until the start, and all
    // markets are suspended or none. The plans are copied, so the schedule's own stay as they
    // were.
    return {
      ...event,
      saleClose: state === 'closed' ? closed : event.start,
      markets: event.markets.map((plan) => ({ ...plan, suspended: state === 'suspended' })),
    }
  }

  private stateOfMarket(event: Event, plan: MarketPlan): EventMarket['state'] {
    // The first that holds wins, so a market with closed sale does not count as suspended, even
    // when its plan says so.
    if (event.day < this.today) return EventMarketStatus.settled
    if (this.hasSaleClosed(event)) return EventMarketStatus.closed
    return plan.suspended ? EventMarketStatus.suspended : EventMarketStatus.open
  }

  private market(event: Event, plan: MarketPlan, number: number): EventMarket {
    const id = marketId(event, number)
    const planned = plan.outcomes.map((outcome) => ({ ...outcome, id: outcomeId(id, outcome.code) }))
    // Prices are worked out from the full plan before withdrawn outcomes are removed, so a
    // withdrawal does not shift the other odds.
    const outcomes = withFirstPrices(plan.type, planned)
      .map((outcome) => this.outcome(event, outcome))
      .filter(({ state }) => state !== 'withdrawn')
    return { id, number, type: plan.type, state: this.stateOfMarket(event, plan), outcomes }
  }

  private outcome(event: Event, plan: OutcomePlan & { id: string; price: number }): EventMarketOutCome {
    const { id, withdrawnAfterMinutes } = plan
    const { clock, oddsMove, outcomeStates, prices } = this.state
    // Counts from when the clock was set: with 5 minutes and a clock set to 12:00, the outcome is
    // gone from 12:05 on.
    const isOver = withdrawnAfterMinutes !== undefined && addMinutes(clock.setAt, withdrawnAfterMinutes) <= this.now
    // A price that a test has set must stand still, or the test could not rely on it.
    const moves = oddsMove && !event.special && !prices.has(id)
    // A state set by a test comes first, then withdrawal by time, then the plan, and otherwise the
    // outcome is open.
    return {
      id,
      code: String(plan.code),
      label: withNames(plan.text, event.home.label, event.away.label),
      state: outcomeStates.get(id) ?? (isOver ? 'withdrawn' : (plan.state ?? 'open')),
      ...(moves ? movingOdd(id, plan.price, this.now) : standingOdd(prices.get(id) ?? plan.price)),
    }
  }
}
