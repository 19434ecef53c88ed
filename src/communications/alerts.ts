import type { Reader, Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { now } from '@/platform/time/clock'
import type { LocalAlert } from './alert-records'
import { alertTable } from './alert-table'

export async function LocalAlert_CreateOrUpdate(alert: LocalAlert, tx: Tx): Promise<void> {
  await alertTable.save(alert, tx)
}

export function LocalAlert_CreateOrUpdateAll(LocalAlertList: readonly LocalAlert[], tx: Tx): Promise<void> {
  return alertTable.saveAll(LocalAlertList, tx)
}

export function LocalAlert_Delete(LocalAlertId: number, tx: Tx): Promise<void> {
  return alertTable.delete(LocalAlertId, tx)
}

export function LocalAlert_DeleteAll(tx: Tx): Promise<void> {
  return alertTable.clear(tx)
}

export function deleteAlerts(ids: readonly number[], tx: Tx): Promise<void> {
  return alertTable.deleteAll(ids, tx)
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
