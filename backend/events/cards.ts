/*
 * Turns events into the flat records that lists and featured places show. cardRow joins an event
 * with its featured market and statistic; eventCard and featuredCard then build their own kind of
 * card from that join. Both take the shared fields from idsOf and headingOf and let withSlots copy
 * the market's outcomes into numbered fields. Favourites travel along as an optional set of team
 * ids and affect only the two favourite flags.
 */
import { Str_FeatureData } from '@/betting/model/featured-events'
import { modalityLabel } from '@/betting/model/modality'
import { Str_EventData, type Str_EventDateGroupStr_EventDataRecord } from '@/events/model/event-lists'
import { splitIds } from '@/util/id-lists'
import { canBeBetOn, type Catalogue } from '../catalogue'
import type { EventFeaturedMarketEventEventStatisticRecord as CardRow } from '../model/event-joins'
import type { Event, EventFeaturedMarket } from '../model/events'
import { marketTypeLabel } from '../model/market-type-labels'
import { numberedWithin } from '../rows'
import { PROGRAMME } from '../sample/schedule'

export type IdSet = ReadonlySet<string>

/** Never holds the empty id, which sides that are no team have. */
export const idSet = (list: string): IdSet => new Set(splitIds(list))

/**
 * Relies on idSet leaving out the empty id. If a set held it, every event with a side that is no
 * team would match.
 */
export const isPlayedBy = (event: Event, teams: IdSet) => teams.has(event.home.id) || teams.has(event.away.id)

/** What every record of an event says alike. */
export function headingOf(event: Event, favourites?: IdSet) {
  // Without a set of favourites both favourite flags are false rather than undefined.
  return {
    ModalityId: event.sport,
    ModalityLabel: modalityLabel(event.sport),
    Description: event.name,
    StartDateTime: event.start,
    HomeOpponentId: event.home.id,
    HomeOpponent: event.home.label,
    HomeOpponentIsFavorite: favourites?.has(event.home.id) ?? false,
    AwayOpponentId: event.away.id,
    AwayOpponent: event.away.label,
    AwayOpponentIsFavorite: favourites?.has(event.away.id) ?? false,
  }
}

/**
 * The cards have no list of outcomes but numbered fields, so the names are put together once:
 * place 2 gives MarketOutcome2_Price, MarketOutcome2_Code and so on.
 */
const slots = [1, 2, 3].map((place) => ({
  id: `MarketOutcome${place}_GlobalId`,
  code: `MarketOutcome${place}_Code`,
  label: `MarketOutcome${place}_Description`,
  price: `MarketOutcome${place}_Price`,
  trend: `MarketOutcome${place}_EvolutionId`,
  hidden: `MarketOutcome${place}_IsHidden`,
  suspended: `MarketOutcome${place}_IsSuspended`,
}))

/** A market of three fills all slots, any other the first two. */
function withSlots<Card extends Str_EventData | Str_FeatureData>(card: Card, market?: EventFeaturedMarket): Card {
  // An event without a featured market keeps whatever the record's defaults are for the market
  // fields.
  if (!market) return card
  // A second, loosely typed name for the same object, as the compiler can't check names built at
  // run time. Writing to fields changes card.
  const fields: Record<string, unknown> = card
  card.FeaturedMarketTypeId = market.type
  card.CountOutcomes = market.outcomes.length
  // CountOutcomes tells the market's real size, not the number of slots filled. A market of five
  // says 5 but copies its first two outcomes; one of three copies all three.
  for (const [index, slot] of slots.slice(0, card.CountOutcomes === 3 ? 3 : 2).entries()) {
    const outcome = market.outcomes[index]
    // A market with a single outcome stops here at the second slot, which stays as it was.
    if (!outcome) break
    fields[slot.id] = outcome.id
    fields[slot.code] = outcome.code
    fields[slot.label] = outcome.label
    fields[slot.price] = outcome.price
    fields[slot.trend] = outcome.trend
    fields[slot.hidden] = outcome.state === 'hidden'
    // Depends on the market as well as the outcome, so it can't be read from outcome.state alone.
    fields[slot.suspended] = !canBeBetOn(market, outcome)
  }
  return card
}

const idsOf = (event: Event) => ({
  EventGlobalId: event.id,
  EventExternalId: event.externalId,
  ActiveProgramId: PROGRAMME,
})

/**
 * The market may be undefined, and so may the statistic; the card builders cope with both.
 */
export function cardRow(event: Event, catalogue: Catalogue): CardRow {
  return { EventFeaturedMarket: catalogue.featuredMarket(event), Event: event, EventStatistic: event.statistic }
}

function eventCard({ EventFeaturedMarket, Event, EventStatistic }: CardRow, favourites?: IdSet): Str_EventData {
  const card = Str_EventData({
    Code: Event.code,
    EventStatisticsId: EventStatistic?.id,
    ...idsOf(Event),
    ...headingOf(Event, favourites),
  })
  return withSlots(card, EventFeaturedMarket)
}

export function eventCards(events: Event[], catalogue: Catalogue, favourites?: IdSet): Str_EventData[] {
  return events.map((event) => eventCard(cardRow(event, catalogue), favourites))
}

export function eventCardsByDay(
  events: Event[],
  catalogue: Catalogue,
  favourites?: IdSet,
): Str_EventDateGroupStr_EventDataRecord[] {
  // The result is flat: each event has its own row, which repeats the day and carries the event's
  // number among those of that day.
  return numberedWithin(events, (event) => event.day).map(([event, RowNumber]) => ({
    Str_EventDateGroup: { StartDate: event.day, RowNumber },
    Str_EventData: eventCard(cardRow(event, catalogue), favourites),
  }))
}

export function featuredCard({ EventFeaturedMarket, Event, EventStatistic }: CardRow, favourites?: IdSet) {
  // The same content as eventCard under partly different names: EventCode for Code, StatisticsId
  // for EventStatisticsId. The market's label is added here, and is undefined when there is no
  // market.
  const card = Str_FeatureData({
    EventCode: Event.code,
    StatisticsId: EventStatistic?.id,
    FeatureMarketTypeLabel: EventFeaturedMarket && marketTypeLabel(EventFeaturedMarket.type),
    ...idsOf(Event),
    ...headingOf(Event, favourites),
  })
  return withSlots(card, EventFeaturedMarket)
}
