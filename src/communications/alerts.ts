import type { Reader, Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { variable } from '@/platform/database/variables'
import { Text } from '@/platform/records/kinds'
import { now } from '@/platform/time/clock'
import { joinIds } from '@/util/id-lists'
import type { LocalAlert } from './alert-records'
import { alertTable } from './alert-table'

/** Those that the user has deleted since the server's last list, whose next one may hold them once more. */
export const deletedAlerts = variable('DeletedAlertIdList', Text)

export async function LocalAlert_CreateOrUpdate(alert: LocalAlert, tx: Tx): Promise<void> {
  await alertTable.save(alert, tx)
}

export function LocalAlert_CreateOrUpdateAll(LocalAlertList: readonly LocalAlert[], tx: Tx): Promise<void> {
  return alertTable.saveAll(LocalAlertList, tx)
}

export function LocalAlert_Delete(LocalAlertId: number, tx: Tx): Promise<void> {
  return deleteAlerts([LocalAlertId], tx)
}

export function LocalAlert_DeleteAll(tx: Tx): Promise<void> {
  return alertTable.clear(tx)
}

export async function deleteAlerts(ids: readonly number[], tx: Tx): Promise<void> {
  await alertTable.deleteAll(ids, tx)
  await deletedAlerts.set(joinIds([deletedAlerts.get(), ...ids.map(String)]), tx)
}

/** Sets the mark alone, so an alert that was changed or deleted since it was shown doesn't come back as it was. */
export async function markAlertsRead(ids: readonly number[], tx: Tx): Promise<void> {
  for (const id of ids) await alertTable.update(id, { Read: true }, tx)
}

const isActiveNow = () => sql`${now()} BETWEEN "ActivationDateTime" AND "DeActivationDateTime"`

/** Of the alerts that are active now. */
export function countUnreadAlerts(from: Reader): Promise<number> {
  return alertTable.count(sql`WHERE "Read" = 0 AND ${isActiveNow()}`, from)
}

/** Those that are active now, newest first. */
export function GetLocalAlertsByActivationDateTime(limit: number, from: Reader): Promise<LocalAlert[]> {
  return alertTable.select(
    sql`WHERE ${isActiveNow()} ORDER BY "ActivationDateTime" DESC, "AlertId" DESC LIMIT ${limit}`,
    from,
  )
}

export function GetLocalAlertById(AlertId: number, from: Reader): Promise<LocalAlert | undefined> {
  return alertTable.get(AlertId, from)
}
