import { Str_FeatureData } from '@/betting/model/featured-events'
import { marketTypeLabel } from '@/betting/model/market-type-labels'
import { modalityLabel } from '@/betting/model/modality'
import { Str_EventData, type Str_EventDateGroupStr_EventDataRecord } from '@/events/model/event-lists'
import { splitIds } from '@/util/id-lists'
import { canBeBetOn, type Catalogue, type Market } from '../catalogue'
import { numberedWithin } from '../endpoints/rows'
import { PROGRAMME, type SportEvent } from '../sample/schedule'

/** Never holds the empty id, which sides that are no team have. */
export const idSet = (list: string): ReadonlySet<string> => new Set(splitIds(list))

export const isPlayedBy = (event: SportEvent, teams: ReadonlySet<string>) =>
  teams.has(event.home.id) || teams.has(event.away.id)

/** What every record of an event says alike. */
export function headingOf(event: SportEvent, favourites?: ReadonlySet<string>) {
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

function slotsOf(market: Market | undefined) {
  if (!market) return {}
  const shown = market.outcomes.slice(0, market.outcomes.length === 3 ? 3 : 2)
  const slots = shown.flatMap((outcome, index) =>
    Object.entries({
      GlobalId: outcome.id,
      Code: outcome.code,
      Description: outcome.label,
      Price: outcome.price,
      EvolutionId: outcome.trend,
      IsHidden: outcome.state === 'hidden',
      IsSuspended: !canBeBetOn(market, outcome),
    }).map(([name, value]) => [`MarketOutcome${index + 1}_${name}`, value] as const),
  )
  return { FeaturedMarketTypeId: market.type, CountOutcomes: market.outcomes.length, ...Object.fromEntries(slots) }
}

function cardOf(event: SportEvent, catalogue: Catalogue, favourites?: ReadonlySet<string>) {
  return {
    EventGlobalId: event.id,
    EventExternalId: event.externalId,
    ActiveProgramId: PROGRAMME,
    ...headingOf(event, favourites),
    ...slotsOf(catalogue.featuredMarket(event)),
  }
}

export function eventCards(
  events: SportEvent[],
  catalogue: Catalogue,
  favourites?: ReadonlySet<string>,
): Str_EventData[] {
  return events.map((event) => eventCard(event, catalogue, favourites))
}

function eventCard(event: SportEvent, catalogue: Catalogue, favourites?: ReadonlySet<string>): Str_EventData {
  return Str_EventData({
    Code: event.code,
    EventStatisticsId: event.statisticsId,
    ...cardOf(event, catalogue, favourites),
  })
}

export function eventCardsByDay(
  events: SportEvent[],
  catalogue: Catalogue,
  favourites?: ReadonlySet<string>,
): Str_EventDateGroupStr_EventDataRecord[] {
  return numberedWithin(events, (event) => event.day).map(([event, RowNumber]) => ({
    Str_EventDateGroup: { StartDate: event.day, RowNumber },
    Str_EventData: eventCard(event, catalogue, favourites),
  }))
}

export function featuredCard(
  event: SportEvent,
  catalogue: Catalogue,
  favourites?: ReadonlySet<string>,
): Str_FeatureData {
  return Str_FeatureData({
    EventCode: event.code,
    StatisticsId: event.statisticsId,
    FeatureMarketTypeLabel: marketTypeLabel(event.markets[0]?.type ?? 0),
    ...cardOf(event, catalogue, favourites),
  })
}
