/*
 * Describes the data sets in which the server answers a synchronisation, one record for each kind
 * of data. A set carries what is new or changed, mostly with the ids of what is gone, and ends
 * with the same three fields on time and success. The sync flows look at `Success` before they
 * store a set, and keep `New_SyncOn` to ask from there the next time.
 */
import { LocalMultipleBetType } from '@/betting/model/multiple-bet-type'
import { LocalTicketType } from '@/betting/model/ticket-type'
import { LocalAlert } from '@/communications/alert-records'
import { EventSubscription_Str, TeamFavorite_Str } from '@/communications/device-records'
import { LocalFAQ, LocalFAQKeyword } from '@/communications/faq-records'
import { LocalModality } from '@/events/preferences/modality-records'
import { Bool, DateTime, List, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/**
 * Spread into every set below. An answer that says nothing about `Success` counts as successful,
 * so a failure has to be stated.
 */
const dataSet = {
  /** The server's time of the data set. */
  New_SyncOn: DateTime,
  Success: Bool.withDefault(true),
  ErrorMSG: Text,
}

export const SyncModalities = record({
  LocalModalitiesList_Updated: List(LocalModality),
  ModalitiesList_Deleted: List(Text),
  ...dataSet,
})
export type SyncModalities = RecordOf<typeof SyncModalities>

export const SyncMultipleBetType = record({
  LocalMultipleBetTypeList_Updated: List(LocalMultipleBetType),
  MultipleBetTypeList_Deleted: List(Text),
  ...dataSet,
})
export type SyncMultipleBetType = RecordOf<typeof SyncMultipleBetType>

export const SyncTicketType = record({
  LocalTicketTypeList_Updated: List(LocalTicketType),
  TicketType_Deleted: List(Text),
  ...dataSet,
})
export type SyncTicketType = RecordOf<typeof SyncTicketType>

/**
 * Has no list of deletions, and an empty list changes no team on the phone.
 */
export const SyncFavoriteTeams = record({ LocalTeamFavoriteList: List(TeamFavorite_Str), ...dataSet })
export type SyncFavoriteTeams = RecordOf<typeof SyncFavoriteTeams>

export const SyncEventSubscription = record({
  LocalEventSubscriptionList: List(EventSubscription_Str),
  /** True: store the list. False: only delete the alerts that it lacks. */
  IsFirstSync: Bool,
  ...dataSet,
})
export type SyncEventSubscription = RecordOf<typeof SyncEventSubscription>

/**
 * `DeletedAlertList` is carried out even when `Success` is false; `LocalAlertList` is not.
 */
export const SyncAlerts = record({ LocalAlertList: List(LocalAlert), DeletedAlertList: List(LongInteger), ...dataSet })
export type SyncAlerts = RecordOf<typeof SyncAlerts>

/**
 * A question in both the list of changes and the list of deletions ends up deleted, as deletions
 * are carried out last here.
 */
export const SyncFAQs = record({
  LocalFAQList: List(LocalFAQ),
  LocalFAQKeywordList: List(LocalFAQKeyword),
  /** Questions whose keywords are replaced by those of this data set. */
  FAQIdWithKeywordUpdateList: List(LongInteger),
  DeletedFAQIdList: List(LongInteger),
  ...dataSet,
})
export type SyncFAQs = RecordOf<typeof SyncFAQs>
