/*
 * Reads tickets and their selections through the reader that the caller passes. The filter and the
 * order are part of each statement, so callers get rows ready to use.
 */
import type { Reader } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { selectionTable, ticketTable, type LocalTicket, type LocalTicketPrognostic } from './ticket-tables'

export function GetLocalTicketById(Id: number, from: Reader): Promise<LocalTicket | undefined> {
  return ticketTable.get(Id, from)
}

export function GetSelectedTicket(from: Reader): Promise<LocalTicket | undefined> {
  return ticketTable.first(sql`WHERE "IsSelected"`, from)
}

/** All tickets, first to last. */
export function GetLocalTickets(from: Reader): Promise<LocalTicket[]> {
  // "Id" settles ties between equal "Order" values, which keeps the sequence the same from one
  // read to the next.
  return ticketTable.select(sql`ORDER BY "Order", "Id"`, from)
}

/**
 * The ids follow the order of `GetLocalTickets`, joined without spaces: tickets 3 and 1 give
 * "3,1".
 */
export async function GetAllLocalTicketIds(from: Reader): Promise<string> {
  return (await GetLocalTickets(from)).map((ticket) => ticket.Id).join(',')
}

export function ticketsWithQRCode(from: Reader): Promise<LocalTicket[]> {
  return ticketTable.select(sql`WHERE "IsQRCodeGenerated" ORDER BY "Order", "Id"`, from)
}

/** Switched on or off, in the order of adding. */
export function GetLocalTicketPrognosticsByLocalTicketId(
  LocalTicketId: number,
  from: Reader,
): Promise<LocalTicketPrognostic[]> {
  return selectionTable.select(sql`WHERE "LocalTicketId" = ${LocalTicketId} ORDER BY "Id"`, from)
}
