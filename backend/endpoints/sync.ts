import { sports } from '@/betting/model/modality'
import { multipleBetSystems } from '@/betting/model/multiple-bet-type'
import { ticketTypes } from '@/betting/model/ticket-type'
import { DeviceData_Str } from '@/communications/device-records'
import { Bool, DateTime, List, LongInteger, Text } from '@/platform/records/kinds'
import type { Row } from '@/platform/records/record'
import { NO_INSTANT, type Instant } from '@/platform/time/instant'
import {
  SyncAlerts,
  SyncEventSubscription,
  SyncFAQs,
  SyncFavoriteTeams,
  SyncModalities,
  SyncMultipleBetType,
  SyncTicketType,
} from '@/sync/data-set-records'
import { LongIntegerRecord, TextRecord } from '@/sync/id-records'
import { SyncTicket_In, SyncTicket_InvalidRec, SyncTicket_Out } from '@/sync/ticket-records'
import { splitIds } from '@/util/id-lists'
import { alertsOf } from '../alerts'
import type { Catalogue } from '../catalogue'
import { registerDevice, requireDevice } from '../devices'
import type { Device } from '../kept'
import { teamsById } from '../sample/competitions'
import { questionKeywords, questions } from '../sample/questions'
import { endpoint, type Endpoints } from './endpoint'
import { teamRow } from './rows'

/** Of every row but the alerts. */
const LAST_CHANGE = '2026-01-01T00:00:00Z'

// Times have whole seconds: a change in the second of the last synchronisation may have come after it.
const changedSince = <T>(syncTime: Instant, rows: readonly T[]): T[] => (LAST_CHANGE >= syncTime ? [...rows] : [])

const teamChanges = { TeamIdList_ToAdd: List(TextRecord), TeamIdList_ToDelete: List(TextRecord) }
const alertChanges = {
  EventExternalIdList_ToAdd: List(LongIntegerRecord),
  EventExternalIdList_ToDelete: List(LongIntegerRecord),
}

function changed<Id>(ids: Id[], deleted: Id[], added: Id[]): Id[] {
  const gone = new Set(deleted)
  return [...new Set([...ids.filter((id) => !gone.has(id)), ...added])]
}

function changeFavouriteTeams(device: Device, changes: Row<typeof teamChanges>) {
  const ids = (list: TextRecord[]) => list.map((row) => row.Text)
  device.favouriteTeams = changed(
    device.favouriteTeams,
    ids(changes.TeamIdList_ToDelete),
    ids(changes.TeamIdList_ToAdd).filter((id) => teamsById.has(id)),
  )
}

const comingExternalIds = (catalogue: Catalogue) => new Set(catalogue.coming.map((event) => event.externalId))

function changeEventAlerts(device: Device, changes: Row<typeof alertChanges>, catalogue: Catalogue) {
  const ids = (list: LongIntegerRecord[]) => list.map((row) => row.LongInteger)
  const coming = comingExternalIds(catalogue)
  const added = ids(changes.EventExternalIdList_ToAdd).filter((id) => coming.has(id))
  device.eventAlerts = changed(device.eventAlerts, ids(changes.EventExternalIdList_ToDelete), added)
}

function listsOf(device: Device, alertsSyncTime: Instant, catalogue: Catalogue) {
  const coming = comingExternalIds(catalogue)
  return {
    SyncFavoriteTeams: SyncFavoriteTeams({
      LocalTeamFavoriteList: device.favouriteTeams.flatMap((id) => teamsById.get(id) ?? []).map(teamRow),
      New_SyncOn: catalogue.now,
    }),
    SyncEventSubscription: SyncEventSubscription({
      LocalEventSubscriptionList: device.eventAlerts
        .filter((id) => coming.has(id))
        .map((EventExternalId) => ({ EventExternalId })),
      IsFirstSync: alertsSyncTime === NO_INSTANT || !device.alertsAnswered,
      New_SyncOn: catalogue.now,
    }),
  }
}

function listsOfNoDevice(New_SyncOn: Instant) {
  const failed = { Success: false, ErrorMSG: 'The device has no hardware id', New_SyncOn }
  return { SyncFavoriteTeams: SyncFavoriteTeams(failed), SyncEventSubscription: SyncEventSubscription(failed) }
}

function judge(tickets: SyncTicket_In[], catalogue: Catalogue, closedSaleCounts = false): SyncTicket_Out {
  function isLost(id: string) {
    const selection = catalogue.selection(id)
    return !selection || (closedSaleCounts && catalogue.hasSaleClosed(selection.event))
  }
  const invalid = tickets.filter((ticket) => splitIds(ticket.OutcomesGlobalId_List).some(isLost))
  return SyncTicket_Out({
    SyncTicket_Record_List: invalid.map((ticket) => SyncTicket_InvalidRec(ticket)),
    AtLeastOneInvalidTicket: invalid.length > 0,
  })
}

const modalityRows = sports.map(({ id, label, order }) => ({ Id: id, Label: label, Order: order }))

const multipleBetRows = multipleBetSystems.map(({ id, label, order, n, combinations }) => ({
  MultipleBetTypeId: id,
  Label: label,
  Order: order,
  CountSelections: n,
  CountCombinations: combinations,
}))

const syncAtStart = endpoint(
  {
    MultipleBetTypeLastSyncOn: DateTime,
    TicketTypeLastSyncOn: DateTime,
    TeamFavoritesLastSyncOn: DateTime,
    EventSubscriptionsLastSyncOn: DateTime,
    DeviceData: DeviceData_Str,
    ...teamChanges,
    ...alertChanges,
    ModalitiesLastSyncOn: DateTime,
    SyncTicket_InList: List(SyncTicket_In),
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
  (inputs, { state, catalogue, origin }) => {
    const New_SyncOn = catalogue.now
    const device = registerDevice(state.kept, inputs.DeviceData)
    let lists = listsOfNoDevice(New_SyncOn)
    if (device) {
      changeFavouriteTeams(device, inputs)
      changeEventAlerts(device, inputs, catalogue)
      lists = listsOf(device, inputs.EventSubscriptionsLastSyncOn, catalogue)
      device.alertsAnswered = true
    }
    return {
      BetradarLiveScoreURL: `${origin}/sample/live`,
      BetradarEventStatisticsURL: `${origin}/sample/statistics/`,
      SyncMultipleBetType: SyncMultipleBetType({
        LocalMultipleBetTypeList_Updated: changedSince(inputs.MultipleBetTypeLastSyncOn, multipleBetRows),
        New_SyncOn,
      }),
      SyncTicketType: SyncTicketType({
        LocalTicketTypeList_Updated: changedSince(inputs.TicketTypeLastSyncOn, ticketTypes),
        New_SyncOn,
      }),
      ...lists,
      SyncModalities: SyncModalities({
        LocalModalitiesList_Updated: changedSince(inputs.ModalitiesLastSyncOn, modalityRows),
        New_SyncOn,
      }),
      SyncTicket_Out: judge(inputs.SyncTicket_InList, catalogue),
      DeviceId: device?.number ?? 0,
    }
  },
)

const syncAlerts = endpoint(
  { AlertsLastSyncOn: DateTime },
  { SyncAlerts },
  ({ AlertsLastSyncOn }, { state, origin }) => {
    const now = state.clock.now()
    const changes = [...alertsOf(state, origin)].filter(([, { changedAt }]) => changedAt >= AlertsLastSyncOn)
    return {
      SyncAlerts: SyncAlerts({
        LocalAlertList: changes.flatMap(([, { row }]) => (row && row.DeActivationDateTime > now ? row : [])),
        DeletedAlertList: changes.flatMap(([id, { row }]) => (row ? [] : id)),
        New_SyncOn: now,
      }),
    }
  },
)

const testConnection = endpoint({}, { IsSuccess: Bool }, () => ({ IsSuccess: true }))

export const syncEndpoints: Endpoints = {
  'Kestrin/Common/Splash/ActionTestConnection': testConnection,
  'Kestrin/Common/AppUnavalilable/ActionTestConnection': testConnection,

  'Kestrin/ActionCreateOrUpdate_Device': endpoint(
    { DeviceData: DeviceData_Str },
    { DeviceId: LongInteger },
    ({ DeviceData }, { state }) => ({ DeviceId: registerDevice(state.kept, DeviceData)?.number ?? 0 }),
  ),

  'Kstrin_MSync/ActionServer_SyncOnSplash': syncAtStart,

  'Kstrin_MSync/ActionServerSync_LocalTickets': endpoint(
    { SyncTicket_InList: List(SyncTicket_In), IsToValidateRetailSaleDateTime: Bool },
    { SyncTicket_Out },
    (inputs, { catalogue }) => ({
      SyncTicket_Out: judge(inputs.SyncTicket_InList, catalogue, inputs.IsToValidateRetailSaleDateTime),
    }),
  ),

  'Kstrin_MSync/ActionServerSync_OnTeamFavoritesChanges': endpoint(
    { HardwareDeviceId: Text, ...teamChanges },
    {},
    (inputs, { state }) => {
      changeFavouriteTeams(requireDevice(state.kept, inputs), inputs)
      return {}
    },
  ),

  'Kstrin_MSync/ActionServerSync_OnEventSubscriptionsChanges': endpoint(
    { HardwareDeviceId: Text, ...alertChanges },
    {},
    (inputs, { state, catalogue }) => {
      changeEventAlerts(requireDevice(state.kept, inputs), inputs, catalogue)
      return {}
    },
  ),

  'Kstrin_MSync/ActionServer_SyncOnHomepage': syncAlerts,
  'Kstrin_MSync/ActionServer_SyncOnNotificationScreen': syncAlerts,

  'Kstrin_MSync/ActionServer_SyncOnPlusScreen': endpoint(
    { FAQsLastSyncOn: DateTime },
    { SyncFAQs },
    ({ FAQsLastSyncOn }, { state }) => {
      const changes = changedSince(FAQsLastSyncOn, questions)
      return {
        SyncFAQs: SyncFAQs({
          LocalFAQList: changes.map(({ id, title, order }) => ({ Id: id, Title: title, OrderForMobile: order })),
          LocalFAQKeywordList: changedSince(FAQsLastSyncOn, questionKeywords),
          FAQIdWithKeywordUpdateList: changes.map(({ id }) => id),
          New_SyncOn: state.clock.now(),
        }),
      }
    },
  ),
}
