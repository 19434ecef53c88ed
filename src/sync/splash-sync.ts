import { stampReport } from '@/events/preferences/change-clock'
import { SetFavoriteCompetitionsList } from '@/events/preferences/favourite-competitions'
import { GetFavoriteTeamsList, SetFavoriteTeamsList } from '@/events/preferences/favourite-teams'
import { subscriptionChangesSince } from '@/events/preferences/subscriptions'
import { call } from '@/platform/backend/call'
import { db, transaction, type Tx } from '@/platform/database/database'
import { LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'
import { NO_INSTANT } from '@/platform/time/instant'
import {
  Sync_LocalMultipleBetType,
  Sync_LocalTicketType,
  SyncModalities,
  SyncSplash_LocalProperties,
} from './catalogue-sync'
import { inPortions, sendPortions } from './change-report'
import * as sets from './data-set-records'
import { deviceId, GetDeviceData } from './device-data'
import {
  TEAM_CHANGES_ENDPOINT,
  TeamFavorites_GetLocalStorage,
  TeamFavorites_UpdateLocalStorage,
} from './favourite-team-sync'
import {
  EventSubscriptions_GetLocalStorage,
  EventSubscriptions_UpdateLocalStorage,
  SUBSCRIPTION_CHANGES_ENDPOINT,
} from './subscription-sync'
import { GetSyncProperties, moveSyncTimes } from './sync-properties'
import type { SyncProperties } from './sync-properties-table'
import { SyncTicket_Out } from './ticket-records'
import { Sync_LocalTickets, ticketsToJudge } from './ticket-sync'

const Answer = record({
  BetradarLiveScoreURL: Text,
  BetradarEventStatisticsURL: Text,
  SyncMultipleBetType: sets.SyncMultipleBetType,
  SyncTicketType: sets.SyncTicketType,
  SyncFavoriteTeams: sets.SyncFavoriteTeams,
  SyncEventSubscription: sets.SyncEventSubscription,
  SyncModalities: sets.SyncModalities,
  SyncTicket_Out,
  DeviceId: LongInteger,
})
type Answer = RecordOf<typeof Answer>
type Gathered = Awaited<ReturnType<typeof gather>>

const NOTHING_REPORTED = { TeamFavoritesLastSyncOn: NO_INSTANT, EventSubscriptionsLastSyncOn: NO_INSTANT }

export async function SyncOnSplash(): Promise<void> {
  const gathered = await transaction(async (tx) => {
    await SetFavoriteTeamsList(tx)
    await SetFavoriteCompetitionsList(tx)
    return gather(tx)
  })
  const answer = await exchange(gathered)
  if (hasLostThisPhone(answer, gathered) && (await hasPreferences())) {
    // The server got only the latest changes. Without these two times every favourite and alert counts as one.
    await transaction((tx) => moveSyncTimes(NOTHING_REPORTED, tx))
    return SyncOnSplash()
  }

  const catalogueTimes = await applyCatalogues(answer)
  await transaction(async (tx) => {
    await deviceId.set(answer.DeviceId, tx)
    await SyncSplash_LocalProperties(answer, tx)
    await applyPreferences(answer, gathered, tx)
    await moveSyncTimes(catalogueTimes, tx)
  })
  const judgement = { SyncTicket_InList: gathered.tickets, SyncTicket_Out: answer.SyncTicket_Out }
  await transaction((tx) => Sync_LocalTickets(judgement, tx))
}

async function gather(tx: Tx) {
  const times = await GetSyncProperties(tx)
  return {
    times,
    Began: await stampReport(tx),
    teams: await TeamFavorites_GetLocalStorage(times, tx),
    subscriptions: await EventSubscriptions_GetLocalStorage(times, tx),
    tickets: await ticketsToJudge(tx),
  }
}

async function exchange({ times, teams, subscriptions, tickets }: Gathered) {
  const { DeviceData, DeviceId } = await GetDeviceData()
  const [firstTeams, ...moreTeams] = inPortions(teams)
  const [firstSubscriptions, ...moreSubscriptions] = inPortions(subscriptions)

  // What doesn't fit in one request goes ahead, so that the lists in the answer know of it.
  if (DeviceData.HardwareDeviceId !== '') {
    await sendPortions(TEAM_CHANGES_ENDPOINT, moreTeams, DeviceData.HardwareDeviceId)
    await sendPortions(SUBSCRIPTION_CHANGES_ENDPOINT, moreSubscriptions, DeviceData.HardwareDeviceId)
  }

  const inputs = {
    MultipleBetTypeLastSyncOn: times.MultipleBetTypeLastSyncOn,
    TicketTypeLastSyncOn: times.TicketTypeLastSyncOn,
    TeamFavoritesLastSyncOn: times.TeamFavoritesLastSyncOn,
    EventSubscriptionsLastSyncOn: times.EventSubscriptionsLastSyncOn,
    DeviceData,
    ...firstTeams,
    ...firstSubscriptions,
    ModalitiesLastSyncOn: times.ModalitiesLastSyncOn,
    SyncTicket_InList: tickets,
    DeviceId_In: DeviceId,
  }
  return call('Kstrin_MSync/ActionServer_SyncOnSplash', inputs, Answer)
}

/** The server says `IsFirstSync` only once; when that answer didn't arrive, the phone's new number still tells. */
function hasLostThisPhone({ SyncEventSubscription: alerts, DeviceId }: Answer, { times }: Gathered) {
  if (times.EventSubscriptionsLastSyncOn === NO_INSTANT || !alerts.Success) return false
  return alerts.IsFirstSync || DeviceId !== deviceId.get()
}

async function hasPreferences() {
  return GetFavoriteTeamsList() !== '' || (await subscriptionChangesSince(NO_INSTANT, db)).added.length > 0
}

/** Gives the new times of those that were stored. */
async function applyCatalogues(answer: Answer) {
  const { SyncModalities: sports, SyncMultipleBetType: systems, SyncTicketType: types } = answer
  const times: Partial<SyncProperties> = {}
  if (sports.Success && (await SyncModalities(sports))) times.ModalitiesLastSyncOn = sports.New_SyncOn
  if (systems.Success && (await Sync_LocalMultipleBetType(systems)))
    times.MultipleBetTypeLastSyncOn = systems.New_SyncOn
  if (types.Success && (await Sync_LocalTicketType(types))) times.TicketTypeLastSyncOn = types.New_SyncOn
  return times
}

async function applyPreferences(answer: Answer, { teams, subscriptions, Began }: Gathered, tx: Tx) {
  if (answer.SyncFavoriteTeams.Success) {
    await TeamFavorites_UpdateLocalStorage({ ...answer.SyncFavoriteTeams, Lists: teams, Began }, tx)
  }
  if (answer.SyncEventSubscription.Success) {
    await EventSubscriptions_UpdateLocalStorage({ ...answer.SyncEventSubscription, Lists: subscriptions, Began }, tx)
  }
}
