import type { EventMarketStatus } from '@/betting/model/event-market-status'
import type { Day, Instant } from '@/platform/time/instant'
import type { MarketPlan } from '../sample/markets'
import type { CaseName, OutcomeState } from '../switches/settings'
import type { Competition, Side } from './competitions'

export interface Event {
  id: string
  code: string
  externalId: number
  sport: string
  competition: Competition
  home: Side
  away: Side
  /** For sports without sides. */
  name: string
  day: Day
  start: Instant
  saleClose: Instant
  tvChannel: string
  statistic?: EventStatistic
  /** What can be bet on. The catalogue tells how each stands at a moment. */
  markets: MarketPlan[]
  special?: CaseName
}

/** An event's page at the provider of statistics. */
export interface EventStatistic {
  id: number
}

export interface EventMarket {
  id: string
  /** Within its event, from 1. */
  number: number
  type: number
  state: keyof typeof EventMarketStatus
  outcomes: EventMarketOutCome[]
}

/** An event's first market, which its cards show. */
export type EventFeaturedMarket = EventMarket

export interface EventMarketOutCome {
  id: string
  code: string
  label: string
  price: number
  trend: string
  /** Its own, whatever that of its market. */
  state: OutcomeState
}

/** The betting programme to which every ticket belongs. */
export interface ActiveProgram {
  id: number
}

export interface EventCalendarDay {
  day: Day
  hasOpenBets: boolean
}

/** Which version of an event the service holds. */
export interface VersionControl {
  eventId: string
  version: number
}
