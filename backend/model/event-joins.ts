/*
 * Shapes that set an event beside the rows that belong to it, under one key for each joined row.
 * Only types stand here, so nothing of this remains at run time. An optional key marks a row that
 * the event may lack, while Event itself is always required.
 */
import type { Sport } from '@/betting/model/modality'
import type { Event, EventFeaturedMarket, EventMarket, EventStatistic, VersionControl } from './events'
import type { MarketPlace } from './market-order'

/** What a card is made from. */
export interface EventFeaturedMarketEventEventStatisticRecord {
  EventFeaturedMarket?: EventFeaturedMarket
  Event: Event
  EventStatistic?: EventStatistic
}

export interface EventFeaturedMarketEventModalityRecord {
  EventFeaturedMarket?: EventFeaturedMarket
  Event: Event
  Modality: Sport
}

/**
 * Both halves declare Event and the optional featured market alike, so together they differ from
 * either half only by the statistic or the sport.
 */
export type EventFeaturedMarketEventEventStatisticModalityRecord = EventFeaturedMarketEventEventStatisticRecord &
  EventFeaturedMarketEventModalityRecord

export interface EventMarketEventEventStatisticModalityRecord {
  EventMarket_Open?: EventMarket
  Event: Event
  EventStatistic?: EventStatistic
  Modality: Sport
}

export interface EventModalityOrderMarketTypeEventMarketEventRecord {
  EventModalityOrder: MarketPlace
  MarketType: number
  EventMarket: EventMarket
  Event: Event
}

export interface EventVersionControlRecord {
  Event: Event
  VersionControl?: VersionControl
}
