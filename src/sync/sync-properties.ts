/*
 * Reads and moves the times up to which the phone is in step, kept in one row. Callers pass their
 * own transaction, so a time is stored together with the data it belongs to, or not at all.
 */
import type { Reader, Tx } from '@/platform/database/database'
import { commaSeparated, identifier, sql } from '@/platform/database/sql'
import { SyncProperties, syncPropertiesTable } from './sync-properties-table'

/** Before the first synchronisation every time is "none". */
export async function GetSyncProperties(from: Reader): Promise<SyncProperties> {
  // On an empty table this gives a default record without storing it.
  return (await syncPropertiesTable.first(sql``, from)) ?? SyncProperties()
}

export function SyncProperties_CreateOrUpdate(SyncPropertiesRec: SyncProperties, tx: Tx): Promise<number> {
  return syncPropertiesTable.save(SyncPropertiesRec, tx)
}

/** Changes only the times given, without reading the row first. */
export async function moveSyncTimes(times: Partial<SyncProperties>, tx: Tx): Promise<void> {
  const assignments = Object.entries(times).map(([name, time]) => sql`${identifier(name)} = ${time}`)
  // An UPDATE without assignments would be invalid SQL. This happens when no catalogue was stored.
  if (assignments.length === 0) return
  const { changes } = await tx.run(sql`UPDATE ${syncPropertiesTable} SET ${commaSeparated(assignments)}`)
  // No row changed means that there is none yet, so one is created, with the times not given left
  // at their defaults.
  if (changes === 0) await SyncProperties_CreateOrUpdate(SyncProperties(times), tx)
}
