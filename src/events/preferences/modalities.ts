/*
 * Writes to the modality table inside the caller's transaction: it saves a list of rows, deletes
 * one by its id, or empties the table.
 */
import type { Tx } from '@/platform/database/database'
import type { LocalModality } from './modality-records'
import { modalityTable } from './modality-table'

export function LocalModality_CreateOrUpdateAll(LocalModalityList: readonly LocalModality[], tx: Tx): Promise<void> {
  return modalityTable.saveAll(LocalModalityList, tx)
}

export function LocalModality_DeleteById(LocalModalityId: string, tx: Tx): Promise<void> {
  return modalityTable.delete(LocalModalityId, tx)
}

export function LocalModality_DeleteAll(tx: Tx): Promise<void> {
  return modalityTable.clear(tx)
}
