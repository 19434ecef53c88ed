/*
 * Describes the server's actions for synchronising: the path, the inputs and the outputs of each,
 * from which the callers' types are derived. The groups of fields for changes are shared between
 * the start and the separate reports, so a list gathered once fits either request. The start
 * combines most data sets in one call, while alerts and questions are fetched by the screens' own
 * actions.
 */
import { DeviceData_Str } from '@/communications/device-records'
import { endpoint } from '@/platform/backend/endpoint'
import { Bool, DateTime, List, LongInteger, Text } from '@/platform/records/kinds'
import type { Row } from '@/platform/records/record'
import {
  SyncAlerts,
  SyncEventSubscription,
  SyncFAQs,
  SyncFavoriteTeams,
  SyncModalities,
  SyncMultipleBetType,
  SyncTicketType,
} from './data-set-records'
import { LongIntegerRecord, TextRecord } from './id-records'
import { SyncTicket_In, SyncTicket_Out } from './ticket-records'

/**
 * Identifies the phone in the two reports of changes. A start sends fuller `DeviceData` instead.
 */
const device = { DeviceId: LongInteger, HardwareDeviceId: Text }
/**
 * Spread into both the start and the report of changes, so a new field here changes both requests.
 */
const teamChanges = { TeamIdList_ToAdd: List(TextRecord), TeamIdList_ToDelete: List(TextRecord) }
const subscriptionChanges = {
  EventExternalIdList_ToAdd: List(LongIntegerRecord),
  EventExternalIdList_ToDelete: List(LongIntegerRecord),
}

/**
 * These types come from the same fields as the requests, so a gathered report can't drift away
 * from what is sent.
 */
export type TeamChanges = Row<typeof teamChanges>
export type SubscriptionChanges = Row<typeof subscriptionChanges>

/**
 * Sends the last time of each data set and gets back a result for each, with its own `Success`, so
 * one can fail without the others. `DeviceId_In` is the number that the phone knows, and
 * `DeviceId` the one that the server has for it; a difference shows that the server has made a new
 * record.
 */
export const Server_SyncOnSplash = endpoint(
  'Kstrin_MSync/ActionServer_SyncOnSplash',
  {
    MultipleBetTypeLastSyncOn: DateTime,
    TicketTypeLastSyncOn: DateTime,
    TeamFavoritesLastSyncOn: DateTime,
    EventSubscriptionsLastSyncOn: DateTime,
    DeviceData: DeviceData_Str,
    ...teamChanges,
    ...subscriptionChanges,
    ModalitiesLastSyncOn: DateTime,
    SyncTicket_InList: List(SyncTicket_In),
    DeviceId_In: LongInteger,
  },
  {
    BetradarLiveScoreURL: Text,
    BetradarEventStatisticsURL: Text,
    SyncMultipleBetType,
    SyncTicketType,
    SyncFavoriteTeams,
    SyncEventSubscription,
    SyncModalities,
    SyncTicket_Out,
    DeviceId: LongInteger,
  },
)

/**
 * Judges the tickets by themselves, with the same records for tickets and verdict as a start.
 */
export const ServerSync_LocalTickets = endpoint(
  'Kstrin_MSync/ActionServerSync_LocalTickets',
  { SyncTicket_InList: List(SyncTicket_In), IsToValidateRetailSaleDateTime: Bool },
  { SyncTicket_Out },
)

/**
 * There are no outputs, so a call that returns without an exception is the whole confirmation that
 * the changes were taken.
 */
export const ServerSync_OnTeamFavoritesChanges = endpoint(
  'Kstrin_MSync/ActionServerSync_OnTeamFavoritesChanges',
  { ...device, ...teamChanges },
  {},
)

export const ServerSync_OnEventSubscriptionsChanges = endpoint(
  'Kstrin_MSync/ActionServerSync_OnEventSubscriptionsChanges',
  { ...device, ...subscriptionChanges },
  {},
)

/**
 * Has the same input and output as the action for the notification screen below; only the path
 * differs.
 */
export const Server_SyncOnHomepage = endpoint(
  'Kstrin_MSync/ActionServer_SyncOnHomepage',
  { AlertsLastSyncOn: DateTime },
  { SyncAlerts },
)

export const Server_SyncOnNotificationScreen = endpoint(
  'Kstrin_MSync/ActionServer_SyncOnNotificationScreen',
  { AlertsLastSyncOn: DateTime },
  { SyncAlerts },
)

export const Server_SyncOnPlusScreen = endpoint(
  'Kstrin_MSync/ActionServer_SyncOnPlusScreen',
  { FAQsLastSyncOn: DateTime },
  { SyncFAQs },
)
