/*
 * Answers the calls by which a device brings its local data up to date. The start registers the
 * device, applies the changes it brings and only then reads its lists, so the answer already
 * reflects them. Catalogue rows, alerts and questions are picked by comparing their time of change
 * with the time the caller sends, and the answer carries a new time for the next call. Tickets are
 * judged by whether their outcomes are still in the catalogue. Links between devices, teams and
 * events live in state.kept, which the change calls and the start share.
 */
import { sports } from '@/betting/model/modality'
import { LocalMultipleBetType } from '@/betting/model/multiple-bet-type'
import { LocalTicketType } from '@/betting/model/ticket-type'
import { CreateOrUpdate_Device } from '@/communications/device-endpoints'
import { LocalFAQ } from '@/communications/faq-records'
import { LocalModality } from '@/events/preferences/modality-records'
import type { InputsOf } from '@/platform/backend/endpoint'
import { NO_INSTANT, type Instant } from '@/platform/time/instant'
import { connectionTests } from '@/sync/connection-endpoints'
import {
  SyncAlerts,
  SyncEventSubscription,
  SyncFAQs,
  SyncFavoriteTeams,
  SyncModalities,
  SyncMultipleBetType,
  SyncTicketType,
} from '@/sync/data-set-records'
import type { LongIntegerRecord, TextRecord } from '@/sync/id-records'
import {
  Server_SyncOnHomepage,
  Server_SyncOnNotificationScreen,
  Server_SyncOnPlusScreen,
  Server_SyncOnSplash,
  ServerSync_LocalTickets,
  ServerSync_OnEventSubscriptionsChanges,
  ServerSync_OnTeamFavoritesChanges,
  type SubscriptionChanges,
  type TeamChanges,
} from '@/sync/sync-endpoints'
import { SyncTicket_In, SyncTicket_InvalidRec, SyncTicket_Out } from '@/sync/ticket-records'
import { splitIds } from '@/util/id-lists'
import { alertsOf } from '../alerts'
import type { Catalogue } from '../catalogue'
import { changeEventAlerts, changeFavouriteTeams, eventAlertsOf, favouriteTeamsOf } from '../device-links'
import { registerDevice, requireDevice } from '../devices'
import { teamRow } from '../events/search'
import type { Device } from '../model/devices'
import { multipleBetTypeRows, ticketTypeRows } from '../sample/bet-types'
import { teamsById } from '../sample/competitions'
import { LastUpdatedOn } from '../sample/last-change'
import { questions, questionTags } from '../sample/questions'
import { answer, type Context } from './answer'

// Times have whole seconds: a change in the second of the last synchronisation may have come after it.
const changedSince = <T extends { LastUpdatedOn: Instant }>(syncTime: Instant, rows: T[]) =>
  rows.filter((row) => row.LastUpdatedOn >= syncTime)

/**
 * Unknown teams are dropped from the additions, so T0101 with T9999 adds T0101 alone. Deletions
 * pass unfiltered.
 */
function applyTeamChanges(device: Device, changes: TeamChanges, { state, catalogue }: Context) {
  const ids = (list: TextRecord[]) => list.map((row) => row.Text)
  changeFavouriteTeams(state.kept, device, {
    deleted: ids(changes.TeamIdList_ToDelete),
    added: ids(changes.TeamIdList_ToAdd).filter((id) => teamsById.has(id)),
    at: catalogue.now,
  })
}

/**
 * Built afresh from the given catalogue, because which events are still to come depends on the
 * time.
 */
const comingExternalIds = (catalogue: Catalogue) => new Set(catalogue.coming.map((event) => event.externalId))

/**
 * An alert can be added only for an event still to come. Deletions are not filtered, so an alert
 * can be removed after its event has begun.
 */
function applyAlertChanges(device: Device, changes: SubscriptionChanges, { state, catalogue }: Context) {
  const ids = (list: LongIntegerRecord[]) => list.map((row) => row.LongInteger)
  const coming = comingExternalIds(catalogue)
  changeEventAlerts(state.kept, device, {
    deleted: ids(changes.EventExternalIdList_ToDelete),
    added: ids(changes.EventExternalIdList_ToAdd).filter((id) => coming.has(id)),
    at: catalogue.now,
  })
}

/**
 * Reads the stored links back as rows. A stored team id without a team vanishes in flatMap, and
 * alerts are filtered again because an event may have begun since its alert was stored. It is a
 * first synchronisation if the caller sends no time or if the device has not yet been given its
 * alerts.
 */
function listsOf(device: Device, alertsSyncTime: Instant, { state, catalogue }: Context) {
  const coming = comingExternalIds(catalogue)
  return {
    SyncFavoriteTeams: SyncFavoriteTeams({
      LocalTeamFavoriteList: favouriteTeamsOf(state.kept, device)
        .flatMap((id) => teamsById.get(id) ?? [])
        .map(teamRow),
      New_SyncOn: catalogue.now,
    }),
    SyncEventSubscription: SyncEventSubscription({
      LocalEventSubscriptionList: eventAlertsOf(state.kept, device)
        .filter((id) => coming.has(id))
        .map((EventExternalId) => ({ EventExternalId })),
      IsFirstSync: alertsSyncTime === NO_INSTANT || !device.knowsItsAlerts,
      New_SyncOn: catalogue.now,
    }),
  }
}

/**
 * Gives both device lists as failed, so that a start without a hardware id can still deliver the
 * catalogues and the ticket check.
 */
function listsOfNoDevice(New_SyncOn: Instant) {
  const failed = { Success: false, ErrorMSG: 'The device has no hardware id', New_SyncOn }
  return { SyncFavoriteTeams: SyncFavoriteTeams(failed), SyncEventSubscription: SyncEventSubscription(failed) }
}

/**
 * Returns the invalid tickets alone; valid ones are simply absent. One lost outcome condemns a
 * ticket, while a ticket without outcomes passes, since some() is false for an empty list.
 */
function judge(tickets: SyncTicket_In[], catalogue: Catalogue, closedSaleCounts = false): SyncTicket_Out {
  // An outcome is lost when the catalogue has no selection for it. A closed sale counts only on
  // request, so a suspended or hidden outcome is not lost.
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

/**
 * All modalities share one time of change, so a caller gets either the whole list or none of it.
 */
const modalityRows = sports.map(({ id, label, order }) => ({ Id: id, Label: label, Order: order, LastUpdatedOn }))

const syncAtStart = answer(Server_SyncOnSplash, (inputs, context) => {
  const { state, catalogue, origin } = context
  const New_SyncOn = catalogue.now
  // Without a hardware id there is no device: the failed lists stay in place and the number sent
  // is 0.
  const device = registerDevice(state.kept, inputs.DeviceData)
  let lists = listsOfNoDevice(New_SyncOn)
  if (device) {
    // Changes must be applied before listsOf runs, or the answer would return the lists as they
    // were before this call.
    applyTeamChanges(device, inputs, context)
    applyAlertChanges(device, inputs, context)
    lists = listsOf(device, inputs.EventSubscriptionsLastSyncOn, context)
    // Set only after listsOf has read it. Set earlier, a device that sends a time but never had
    // its alerts would be told that this is not its first synchronisation.
    device.knowsItsAlerts = true
  }
  return {
    BetradarLiveScoreURL: `${origin}/sample/live`,
    BetradarEventStatisticsURL: `${origin}/sample/statistics/`,
    SyncMultipleBetType: SyncMultipleBetType({
      LocalMultipleBetTypeList_Updated: changedSince(inputs.MultipleBetTypeLastSyncOn, multipleBetTypeRows).map((row) =>
        LocalMultipleBetType({ ...row, MultipleBetTypeId: row.Id }),
      ),
      New_SyncOn,
    }),
    SyncTicketType: SyncTicketType({
      LocalTicketTypeList_Updated: changedSince(inputs.TicketTypeLastSyncOn, ticketTypeRows).map((row) =>
        LocalTicketType({ ...row, TicketTypeId: row.Id }),
      ),
      New_SyncOn,
    }),
    ...lists,
    SyncModalities: SyncModalities({
      LocalModalitiesList_Updated: changedSince(inputs.ModalitiesLastSyncOn, modalityRows).map((row) =>
        LocalModality(row),
      ),
      New_SyncOn,
    }),
    SyncTicket_Out: judge(inputs.SyncTicket_InList, catalogue),
    DeviceId: device?.number ?? 0,
  }
})

/**
 * Sorts the changed alerts into two lists. One without a row is reported as deleted. One whose row
 * has reached its end goes into neither list, since it is not sent and not deleted either.
 */
function changedAlerts({ AlertsLastSyncOn }: InputsOf<typeof Server_SyncOnHomepage>, { state, origin }: Context) {
  // Read once, so that the check for ended alerts and the time sent back agree.
  const now = state.clock.now()
  const changes = [...alertsOf(state, origin)].filter(([, { changedAt }]) => changedAt >= AlertsLastSyncOn)
  return {
    SyncAlerts: SyncAlerts({
      LocalAlertList: changes.flatMap(([, { row }]) => (row && row.DeActivationDateTime > now ? row : [])),
      DeletedAlertList: changes.flatMap(([id, { row }]) => (row ? [] : id)),
      New_SyncOn: now,
    }),
  }
}

const testConnection = () => ({ IsSuccess: true })

export const syncAnswers = [
  answer(connectionTests.Splash, testConnection),
  answer(connectionTests.AppUnavalilable, testConnection),

  answer(CreateOrUpdate_Device, ({ DeviceData }, { state }) => ({
    DeviceId: registerDevice(state.kept, DeviceData)?.number ?? 0,
  })),

  syncAtStart,

  answer(ServerSync_LocalTickets, (inputs, { catalogue }) => ({
    SyncTicket_Out: judge(inputs.SyncTicket_InList, catalogue, inputs.IsToValidateRetailSaleDateTime),
  })),

  answer(ServerSync_OnTeamFavoritesChanges, (inputs, context) => {
    // The device is looked up first, so a call without a hardware id fails with a 400 before
    // anything changes.
    applyTeamChanges(requireDevice(context.state.kept, inputs), inputs, context)
    return {}
  }),

  answer(ServerSync_OnEventSubscriptionsChanges, (inputs, context) => {
    applyAlertChanges(requireDevice(context.state.kept, inputs), inputs, context)
    return {}
  }),

  answer(Server_SyncOnHomepage, changedAlerts),
  answer(Server_SyncOnNotificationScreen, changedAlerts),

  answer(Server_SyncOnPlusScreen, ({ FAQsLastSyncOn }, { state }) => {
    // Keywords follow their question: a tag is sent when its question has changed, whatever
    // happened to the tag itself. FAQIdWithKeywordUpdateList therefore names exactly the questions
    // sent.
    const changes = changedSince(FAQsLastSyncOn, questions)
    const changedIds = changes.map(({ Id }) => Id)
    return {
      SyncFAQs: SyncFAQs({
        LocalFAQList: changes.map((question) => LocalFAQ(question)),
        LocalFAQKeywordList: questionTags.filter((tag) => changedIds.includes(tag.InformationItemId)),
        FAQIdWithKeywordUpdateList: changedIds,
        New_SyncOn: state.clock.now(),
      }),
    }
  }),
]
