/*
 * Reads and writes the stored ticket types and multiple bet types. Single lookups give undefined
 * for an id without a row. Reads take any reader, while writes want a transaction, so the caller
 * decides what is stored together. Lists are checked for empty ids before they are saved.
 */
import { multipleBetSystem, type LocalMultipleBetType } from '@/betting/model/multiple-bet-type'
import type { LocalTicketType } from '@/betting/model/ticket-type'
import type { Reader, Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { DatabaseException } from '@/platform/exceptions'
import { multipleBetTypeTable, ticketTypeTable } from './bet-type-tables'

export function GetLocalTicketType(TicketTypeId: string, from: Reader): Promise<LocalTicketType | undefined> {
  return ticketTypeTable.get(TicketTypeId, from)
}

export function GetLocalMultipleBetType(
  MultipleBetTypeId: string,
  from: Reader,
): Promise<LocalMultipleBetType | undefined> {
  return multipleBetTypeTable.get(MultipleBetTypeId, from)
}

/** Those that can be offered, in the order of preference: the server may send one whose winnings we can't work out. */
export async function GetLocalMultipleBetTypes(from: Reader): Promise<LocalMultipleBetType[]> {
  const stored = await multipleBetTypeTable.select(sql`ORDER BY "Order"`, from)
  // An id that multipleBetSystem doesn't know gives undefined, which equals no count, so the type
  // is left out. So is one whose n differs from its count, such as 4 against 5.
  return stored.filter((type) => multipleBetSystem(type.MultipleBetTypeId)?.n === type.CountSelections)
}

export async function LocalTicketType_CreateOrUpdateAll(types: readonly LocalTicketType[], tx: Tx): Promise<void> {
  // Checked before the save, so one bad entry keeps the whole list from being written.
  refuseEmptyIds(types.map((type) => type.TicketTypeId))
  await ticketTypeTable.saveAll(types, tx)
}

export function LocalTicketType_DeleteById(LocalTicketTypeId: string, tx: Tx): Promise<void> {
  return ticketTypeTable.delete(LocalTicketTypeId, tx)
}

export async function LocalMultipleBetType_CreateOrUpdateAll(
  types: readonly LocalMultipleBetType[],
  tx: Tx,
): Promise<void> {
  refuseEmptyIds(types.map((type) => type.MultipleBetTypeId))
  await multipleBetTypeTable.saveAll(types, tx)
}

export function LocalMultipleBetType_DeleteById(LocalMultipleBetTypeId: string, tx: Tx): Promise<void> {
  return multipleBetTypeTable.delete(LocalMultipleBetTypeId, tx)
}

// Every ticket without a type would find such a row.
function refuseEmptyIds(ids: string[]) {
  if (ids.includes('')) throw new DatabaseException('A bet type has no id')
}
