import type { Reader, Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { SyncProperties, syncPropertiesTable } from './sync-properties-table'

/** Before the first synchronisation every time is "none". */
export async function GetSyncProperties(from: Reader): Promise<SyncProperties> {
  return (await syncPropertiesTable.first(sql``, from)) ?? SyncProperties()
}

export function SyncProperties_CreateOrUpdate(SyncPropertiesRec: SyncProperties, tx: Tx): Promise<number> {
  return syncPropertiesTable.save(SyncPropertiesRec, tx)
}

export async function moveSyncTimes(times: Partial<SyncProperties>, tx: Tx): Promise<void> {
  await SyncProperties_CreateOrUpdate({ ...(await GetSyncProperties(tx)), ...times }, tx)
}
