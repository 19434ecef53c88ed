/*
 * Brings the phone's lists of modalities, multiple bet types and ticket types up to date with the
 * server's changes, and stores the configured addresses. Each of the three lists is changed in a
 * transaction of its own, so one that fails leaves the others as they are, and its caller learns
 * of it by the result instead of an error. The addresses are written in the caller's transaction,
 * and there a failure is passed on.
 */
import { LocalModality_CreateOrUpdateAll, LocalModality_DeleteById } from '@/events/preferences/modalities'
import { transaction, type Tx } from '@/platform/database/database'
import { log } from '@/platform/log'
import {
  LocalMultipleBetType_CreateOrUpdateAll,
  LocalMultipleBetType_DeleteById,
  LocalTicketType_CreateOrUpdateAll,
  LocalTicketType_DeleteById,
} from '@/tickets/store/bet-types'
import { LocalProperty_CreateOrUpdate, PropertyDefinition } from '@/util/configuration'
import type * as sets from './data-set-records'

export function SyncModalities(
  changes: Pick<sets.SyncModalities, 'LocalModalitiesList_Updated' | 'ModalitiesList_Deleted'>,
): Promise<boolean> {
  return changeCatalogue('SyncModalities', async (tx) => {
    // Deletions go first, so an id that is in both lists ends up stored. The two functions below
    // keep the same order.
    for (const id of changes.ModalitiesList_Deleted) await LocalModality_DeleteById(id, tx)
    await LocalModality_CreateOrUpdateAll(changes.LocalModalitiesList_Updated, tx)
  })
}

export function Sync_LocalMultipleBetType(
  changes: Pick<sets.SyncMultipleBetType, 'LocalMultipleBetTypeList_Updated' | 'MultipleBetTypeList_Deleted'>,
): Promise<boolean> {
  return changeCatalogue('Sync_LocalMultipleBetType', async (tx) => {
    for (const id of changes.MultipleBetTypeList_Deleted) await LocalMultipleBetType_DeleteById(id, tx)
    await LocalMultipleBetType_CreateOrUpdateAll(changes.LocalMultipleBetTypeList_Updated, tx)
  })
}

export function Sync_LocalTicketType(
  changes: Pick<sets.SyncTicketType, 'LocalTicketTypeList_Updated' | 'TicketType_Deleted'>,
): Promise<boolean> {
  return changeCatalogue('Sync_LocalTicketType', async (tx) => {
    for (const id of changes.TicketType_Deleted) await LocalTicketType_DeleteById(id, tx)
    await LocalTicketType_CreateOrUpdateAll(changes.LocalTicketTypeList_Updated, tx)
  })
}

export async function SyncSplash_LocalProperties(addresses: Record<PropertyDefinition, string>, tx: Tx): Promise<void> {
  // Goes by the known definitions and not by the keys handed in, so an extra key is ignored.
  for (const id of Object.values(PropertyDefinition)) {
    await LocalProperty_CreateOrUpdate({ PropertyDefinitionId: id, PropertyValue: addresses[id] }, tx)
  }
}

/** False when the old catalogue stands. The app can start with that one, so the failure is only logged. */
async function changeCatalogue(action: string, change: (tx: Tx) => Promise<void>) {
  try {
    // Awaited inside the `try`: returned without waiting, a failed transaction would reject past
    // the `catch`.
    await transaction(change)
    return true
  } catch (error) {
    log.caught(action, error)
    return false
  }
}
