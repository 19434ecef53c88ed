/*
 * Carries out the synchronisation at a start of the app: it gathers the phone's changes and
 * tickets, exchanges them for the server's answer and stores that. The network call lies between
 * the transactions, so the user can go on changing things meanwhile; `gathered` keeps what was
 * reported, and settling relies on it rather than on the present rows. If the server turns out not
 * to know the phone, the whole run is repeated once with everything in the report. Catalogues,
 * preferences and tickets are stored in separate steps, so a failure in a later one leaves the
 * earlier ones in place.
 */
import { stampReport } from '@/events/preferences/change-clock'
import { SetFavoriteCompetitionsList } from '@/events/preferences/favourite-competitions'
import { GetFavoriteTeamsList, SetFavoriteTeamsList } from '@/events/preferences/favourite-teams'
import { subscriptionChangesSince } from '@/events/preferences/subscriptions'
import { call } from '@/platform/backend/call'
import type { OutputsOf } from '@/platform/backend/endpoint'
import { db, transaction, type Tx } from '@/platform/database/database'
import { NO_INSTANT } from '@/platform/time/instant'
import { nextRequest } from '@/tickets/operations/answer-order'
import {
  Sync_LocalMultipleBetType,
  Sync_LocalTicketType,
  SyncModalities,
  SyncSplash_LocalProperties,
} from './catalogue-sync'
import { inPortions, sendPortions } from './change-report'
import { deviceId, GetDeviceData } from './device-data'
import { sendTeamChanges, TeamFavorites_GetLocalStorage, TeamFavorites_UpdateLocalStorage } from './favourite-team-sync'
import {
  EventSubscriptions_GetLocalStorage,
  EventSubscriptions_UpdateLocalStorage,
  sendSubscriptionChanges,
} from './subscription-sync'
import { Server_SyncOnSplash } from './sync-endpoints'
import { GetSyncProperties, moveSyncTimes } from './sync-properties'
import type { SyncProperties } from './sync-properties-table'
import { Sync_LocalTickets, ticketsToJudge } from './ticket-sync'

type Answer = OutputsOf<typeof Server_SyncOnSplash>
type Gathered = Awaited<ReturnType<typeof gather>>

const NOTHING_REPORTED = { TeamFavoritesLastSyncOn: NO_INSTANT, EventSubscriptionsLastSyncOn: NO_INSTANT }

export async function SyncOnSplash(): Promise<void> {
  const gathered = await transaction(async (tx) => {
    // The list of teams must be loaded before the answer comes, since `hasPreferences` reads it
    // without going to the database.
    await SetFavoriteTeamsList(tx)
    await SetFavoriteCompetitionsList(tx)
    return gather(tx)
  })
  const answer = await exchange(gathered)
  if (hasLostThisPhone(answer, gathered) && (await hasPreferences())) {
    // The server got only the latest changes. Without these two times every favourite and alert counts as one.
    await transaction((tx) => moveSyncTimes(NOTHING_REPORTED, tx))
    // Nothing of the first answer has been stored. The repeated run finds the time of the alerts
    // at "none", for which `hasLostThisPhone` gives false, so it can't repeat again. Should it
    // fail, the times stay at "none" and the next start sends everything.
    return SyncOnSplash()
  }

  // Comes before the common transaction, so a catalogue that can't be stored doesn't hold up the
  // preferences. It just gets no new time.
  const catalogueTimes = await applyCatalogues(answer)
  await transaction(async (tx) => {
    // The old number is needed until here, because `hasLostThisPhone` compares it with the
    // answer's.
    await deviceId.set(answer.DeviceId, tx)
    await SyncSplash_LocalProperties(answer, tx)
    await applyPreferences(answer, gathered, tx)
    await moveSyncTimes(catalogueTimes, tx)
  })
  const { request, tickets: SyncTicket_InList } = gathered
  // Has a transaction of its own: if the verdict on the tickets can't be stored, the preferences
  // and times above stay. `request` tells how old the verdict is compared with other refreshes of
  // a ticket.
  await transaction((tx) => Sync_LocalTickets({ request, SyncTicket_InList, ...answer }, tx))
}

/**
 * Runs in a single transaction, so the stamp `Began` and the lists belong to the same state. A
 * change after it counts as later than this report and waits for the next.
 */
async function gather(tx: Tx) {
  const times = await GetSyncProperties(tx)
  return {
    times,
    Began: await stampReport(tx),
    teams: await TeamFavorites_GetLocalStorage(times, tx),
    subscriptions: await EventSubscriptions_GetLocalStorage(times, tx),
    request: nextRequest(),
    tickets: await ticketsToJudge(tx),
  }
}

async function exchange({ times, teams, subscriptions, tickets }: Gathered) {
  const { DeviceData, DeviceId } = await GetDeviceData()
  // With 1200 changed teams, `firstTeams` holds 999 and goes with the start itself, and
  // `moreTeams` has one portion of 201.
  const [firstTeams, ...moreTeams] = inPortions(teams)
  const [firstSubscriptions, ...moreSubscriptions] = inPortions(subscriptions)

  // What doesn't fit in one request goes ahead, so that the lists in the answer know of it.
  if (DeviceData.HardwareDeviceId !== '') {
    await sendPortions(sendTeamChanges, moreTeams, DeviceData.HardwareDeviceId)
    await sendPortions(sendSubscriptionChanges, moreSubscriptions, DeviceData.HardwareDeviceId)
  }

  return call(Server_SyncOnSplash, {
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
  })
}

/** The server says `IsFirstSync` only once; when that answer didn't arrive, the phone's new number still tells. */
function hasLostThisPhone({ SyncEventSubscription: alerts, DeviceId }: Answer, { times }: Gathered) {
  // Without an earlier time every alert has been sent anyway, so there is nothing to repeat. An
  // unsuccessful data set says nothing about the phone's record.
  if (times.EventSubscriptionsLastSyncOn === NO_INSTANT || !alerts.Success) return false
  return alerts.IsFirstSync || DeviceId !== deviceId.get()
}

/**
 * Spares a second request when there is nothing to send again. Counted from "none", every active
 * alert is an added one, so one is enough.
 */
async function hasPreferences() {
  return GetFavoriteTeamsList() !== '' || (await subscriptionChangesSince(NO_INSTANT, db)).added.length > 0
}

/** Gives the new times of those that were stored. */
async function applyCatalogues(answer: Answer) {
  const { SyncModalities: sports, SyncMultipleBetType: systems, SyncTicketType: types } = answer
  // A time that isn't filled in leaves the stored one as it is, and the next start asks for the
  // same changes again.
  const times: Partial<SyncProperties> = {}
  // Success is tested first, so an unsuccessful data set never reaches the table. The new time is
  // the server's, not the phone's.
  if (sports.Success && (await SyncModalities(sports))) times.ModalitiesLastSyncOn = sports.New_SyncOn
  if (systems.Success && (await Sync_LocalMultipleBetType(systems)))
    times.MultipleBetTypeLastSyncOn = systems.New_SyncOn
  if (types.Success && (await Sync_LocalTicketType(types))) times.TicketTypeLastSyncOn = types.New_SyncOn
  return times
}

/**
 * The two kinds are settled independently. Without success, the rows and the time of that kind
 * stay, and its changes are reported again.
 */
async function applyPreferences(answer: Answer, { teams, subscriptions, Began }: Gathered, tx: Tx) {
  if (answer.SyncFavoriteTeams.Success) {
    await TeamFavorites_UpdateLocalStorage({ ...answer.SyncFavoriteTeams, Lists: teams, Began }, tx)
  }
  if (answer.SyncEventSubscription.Success) {
    await EventSubscriptions_UpdateLocalStorage({ ...answer.SyncEventSubscription, Lists: subscriptions, Began }, tx)
  }
}
