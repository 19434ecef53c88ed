import type { LocalAlert } from '@/communications/alert-records'
import { alertTable } from '@/communications/alert-table'
import { deletedAlerts, LocalAlert_CreateOrUpdateAll } from '@/communications/alerts'
import { call } from '@/platform/backend/call'
import { db, transaction, type Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { now } from '@/platform/time/clock'
import type { Instant } from '@/platform/time/instant'
import { joinIds, splitIds } from '@/util/id-lists'
import type { SyncAlerts } from './data-set-records'
import { Server_SyncOnHomepage, Server_SyncOnNotificationScreen } from './sync-endpoints'
import { GetSyncProperties, moveSyncTimes } from './sync-properties'

/** An answer, with the sync time that was sent for it and the phone's alerts and deletions at that moment. */
interface Exchange {
  received: SyncAlerts
  since: Instant
  before: LocalAlert[]
  deletedBefore: string[]
}

export const SyncOnHomePage = () => syncAlertsBy(Server_SyncOnHomepage)
export const SyncOnNotificationScreen = () => syncAlertsBy(Server_SyncOnNotificationScreen)

async function syncAlertsBy(endpoint: typeof Server_SyncOnHomepage | typeof Server_SyncOnNotificationScreen) {
  const { AlertsLastSyncOn } = await GetSyncProperties(db)
  const before = await alertTable.all(db)
  const asked = { since: AlertsLastSyncOn, before, deletedBefore: splitIds(deletedAlerts.get()) }
  const answer = await call(endpoint, { AlertsLastSyncOn })
  await transaction((tx) => SyncAlert({ ...asked, received: answer.SyncAlerts }, tx))
}

/** Deleted and expired alerts go even when the data set has failed. */
export async function SyncAlert(exchange: Exchange, tx: Tx): Promise<void> {
  const { received } = exchange
  if (received.Success) {
    await LocalAlert_CreateOrUpdateAll(withUserChanges(exchange, await alertTable.all(tx)), tx)
    // New ones are appended. The next answer may still hold those deleted since this one was asked for.
    await deletedAlerts.set(joinIds(splitIds(deletedAlerts.get()).slice(exchange.deletedBefore.length)), tx)
    await moveSyncTimes({ AlertsLastSyncOn: received.New_SyncOn }, tx)
  }
  const expired = await alertTable.select(sql`WHERE "DeActivationDateTime" < ${now()}`, tx)
  await alertTable.deleteAll([...received.DeletedAlertList, ...expired.map((alert) => alert.AlertId)], tx)
}

/**
 * An alert that became active since the last synchronisation stays read: it came by push before it came here.
 * An older one is sent again because it has changed, and is unread again, unless it was read meanwhile.
 * One that the user deleted stays away, unless a push has brought it back.
 */
function withUserChanges({ received, since, before }: Exchange, stored: LocalAlert[]) {
  const [asAsked, asNow] = [byId(before), byId(stored)]
  const deleted = new Set(splitIds(deletedAlerts.get()).map(Number))
  const staysAway = (id: number) => deleted.has(id) && !asNow.has(id)

  function staysRead(id: number) {
    const alert = asNow.get(id)
    return alert?.Read === true && (alert.ActivationDateTime > since || !asAsked.get(id)?.Read)
  }

  return received.LocalAlertList.filter((alert) => !staysAway(alert.AlertId)).map((alert) => ({
    ...alert,
    Read: alert.Read || staysRead(alert.AlertId),
  }))
}

function byId(alerts: LocalAlert[]) {
  return new Map(alerts.map((alert) => [alert.AlertId, alert]))
}
