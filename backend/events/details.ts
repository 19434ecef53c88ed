/*
 * Builds the two parts of an event's detail page: a header, and the list of markets with their
 * outcomes. The header reuses headingOf from the cards, so both describe an event alike. Whether
 * bets are possible is asked of the catalogue and canBeBetOn, not decided here.
 */
import type { MarketData_Str } from '@/betting/model/markets'
import type { Str_EventRecord } from '@/events/model/event-header'
import { canBeBetOn, type Catalogue } from '../catalogue'
import type { Event } from '../model/events'
import { marketTypeLabel } from '../model/market-type-labels'
import { PROGRAMME } from '../sample/schedule'
import { headingOf } from './cards'

/**
 * An event without statistics gets the id 0. No favourites are passed to headingOf, so both
 * favourite flags are false in a header.
 */
export function headerOf(event: Event, catalogue: Catalogue): Str_EventRecord {
  return {
    EventId: event.id,
    Code: event.code,
    RegionLabel: event.competition.region.label,
    CompetitionId: event.competition.id,
    CompetitionLabel: event.competition.label,
    TVChannel: event.tvChannel,
    MarketRetailSalesCloseDT: event.saleClose,
    HasOpenMarkets: catalogue.isOpen(event),
    EventStatisticsId: event.statistic?.id ?? 0,
    ...headingOf(event),
  }
}

export function marketsOnSale(event: Event, catalogue: Catalogue): MarketData_Str[] {
  // Once the sale has closed the list is empty, whatever state the single markets are in.
  if (catalogue.hasSaleClosed(event)) return []
  // IsSuspended and IsActive come from the same test and are always opposites. IsHidden is
  // separate and looks at the outcome's own state only. Every market repeats the event's closing
  // time, sport and ids.
  return catalogue.markets(event).map((market) => ({
    Code: String(market.number),
    MarketTypeId: market.type,
    MarketTypeLabel: marketTypeLabel(market.type),
    EventMarketStatusId: market.state,
    RetailSalesCloseDateTime: event.saleClose,
    ModalityId: event.sport,
    Event_GlobalId: event.id,
    EventCode: event.code,
    ActiveProgramId: PROGRAMME,
    MarketOutcomeList: market.outcomes.map((outcome) => ({
      Outcome_GlobalId: outcome.id,
      Code: outcome.code,
      Description: outcome.label,
      EventMarketId: market.id,
      IsHidden: outcome.state === 'hidden',
      IsSuspended: !canBeBetOn(market, outcome),
      Price: outcome.price,
      MarketOutcomeEvolutionId: outcome.trend,
      IsActive: canBeBetOn(market, outcome),
    })),
  }))
}
