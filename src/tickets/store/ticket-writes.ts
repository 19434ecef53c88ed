/*
 * Saves and deletes tickets and their selections. Each function needs the caller's transaction, so
 * several of them can be combined into one change that succeeds or fails as a whole.
 */
import type { Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { selectionTable, ticketTable, type LocalTicket, type LocalTicketPrognostic } from './ticket-tables'

/** The id 0 inserts; any other only updates, and gives 0 when its row has gone. */
export function LocalTicket_CreateOrUpdate(ticket: LocalTicket, tx: Tx): Promise<number> {
  return ticketTable.save(ticket, tx)
}

export function LocalTicket_CreateOrUpdateAll(SourceList: readonly LocalTicket[], tx: Tx): Promise<void> {
  return ticketTable.saveAll(SourceList, tx)
}

/**
 * Removes the ticket's row alone; `LocalTicketDelete_WithPrognostics` clears its selections first.
 */
export function LocalTicket_Delete(LocalTickeId: number, tx: Tx): Promise<void> {
  return ticketTable.delete(LocalTickeId, tx)
}

/** Leaves the QR data, the selection and the order to the caller. */
export async function LocalTicketDelete_WithPrognostics(LocalTicketId: number, tx: Tx): Promise<void> {
  // Selections are matched by their ticket, so one statement removes them however many there are,
  // and a ticket without selections is no special case.
  await tx.run(sql`DELETE FROM ${selectionTable} WHERE "LocalTicketId" = ${LocalTicketId}`)
  await LocalTicket_Delete(LocalTicketId, tx)
}

export function LocalTicketPrognostic_CreateOrUpdate(selection: LocalTicketPrognostic, tx: Tx): Promise<number> {
  return selectionTable.save(selection, tx)
}

export function LocalTicketPrognostic_CreateOrUpdateAll(
  selections: readonly LocalTicketPrognostic[],
  tx: Tx,
): Promise<void> {
  return selectionTable.saveAll(selections, tx)
}

export function LocalTicketPrognostic_Delete(LocalTicketPrognosticId: number, tx: Tx): Promise<void> {
  return selectionTable.delete(LocalTicketPrognosticId, tx)
}

/**
 * Second names for the same functions: a change to either function reaches the callers of both
 * names.
 */
export {
  LocalTicketPrognostic_CreateOrUpdate as Ticket_Prognostic_CreateOrUpdate,
  LocalTicketPrognostic_Delete as LocalTicketPrognostic_Remove,
}
