import type { LocalTicket_PrognosticData_Str } from '@/betting/model/selection'
import type { LocalCompetitionFavorite } from '@/events/preferences/favourite-tables'
import type { Instant } from '@/platform/time/instant'

export interface EventLink {
  EventCode: string
  ModalityId: string
}

export interface AlertSubject {
  EventExternalId: number
  StartDateTime: Instant
}

/** What a card tells its host. */
export interface CardEvents {
  OnBetOnMarketOutcome?: (Ticket_PrognosticData: LocalTicket_PrognosticData_Str) => unknown
  OnGoToEventDetail?: (event: EventLink) => unknown
  OnGoToStatistics?: (StatisticsId: number) => unknown
  OnClickSubscription?: () => unknown
}

/** What a list of cards tells its host: the same, and whose bell it was. */
export interface ListEvents extends Omit<CardEvents, 'OnClickSubscription'> {
  OnClickSubscription?: (event: AlertSubject) => unknown
}

/** For the `v-bind` of an inner list. The host's handlers are looked up at the tap, so a memo can't keep an old one. */
export function passedUpTo(host: ListEvents): ListEvents {
  return {
    OnBetOnMarketOutcome: (selection) => host.OnBetOnMarketOutcome?.(selection),
    OnGoToEventDetail: (event) => host.OnGoToEventDetail?.(event),
    OnGoToStatistics: (statisticsId) => host.OnGoToStatistics?.(statisticsId),
    OnClickSubscription: (event) => host.OnClickSubscription?.(event),
  }
}

/** For the `v-bind` of one card in a list. */
export function eventsOfCard(host: ListEvents, { EventExternalId, StartDateTime }: AlertSubject): CardEvents {
  return {
    ...passedUpTo(host),
    OnClickSubscription: () => host.OnClickSubscription?.({ EventExternalId, StartDateTime }),
  }
}

export interface CompetitionLink {
  SelectedCompetitionId: string
  SelectedModalityId: string
  SelectedCompetitionName: string
}

/** `IsFavorite` is the state before the tap. */
export type StarTap = LocalCompetitionFavorite & { IsFavorite: boolean }

/** What a list of competitions tells its host. */
export interface CompetitionListEvents {
  OnGoToCompetition?: (competition: CompetitionLink) => unknown
  OnFavoriteCompetitionClick?: (star: StarTap) => unknown
}
