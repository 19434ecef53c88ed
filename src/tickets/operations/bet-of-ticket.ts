/*
 * Compares the bets of two tickets, and works out the lines and winnings of a ticket's bet from a
 * server reply. The lines come first, from `linesOfBet`. `winningsOfBet` then takes its prices
 * from those lines alone.
 */
import type { TicketEvents_Str } from '@/betting/model/ticket-lines'
import type { Reader } from '@/platform/database/database'
import { CalculatePotencialEarnings } from '@/tickets/store/ticket-amounts'
import type { LocalTicket } from '@/tickets/store/ticket-tables'
import { activeOutcomesOf } from './outcome-lists'

/** What a QR code stands for. */
const BET = [
  'OutcomesGlobalId_List',
  'OutGlobalId_List_Inactive',
  'TicketTypeId',
  'BaseAmountId',
  'MultipleBetTypeId',
] as const

export function isSameBet(one: LocalTicket, other: LocalTicket): boolean {
  return BET.every((field) => one[field] === other[field])
}

/** One line for each switched-on selection, whatever else a reply holds; `undefined` when it lacks one. */
export function linesOfBet(ticket: LocalTicket, reply: readonly TicketEvents_Str[]): TicketEvents_Str[] | undefined {
  // With a and b switched on and a reply of b, x, a, the result is a, b: the ticket's order,
  // without the stray.
  const lines = activeOutcomesOf(ticket).map((id) => reply.find((line) => line.SelectedOutcome_GlobalId === id))
  // With nothing switched on this gives an empty list, not `undefined`.
  return lines.every((line) => line !== undefined) ? lines.map((line) => ({ ...line, IsSelected: true })) : undefined
}

export function winningsOfBet(ticket: LocalTicket, lines: readonly TicketEvents_Str[], from: Reader): Promise<number> {
  const MarketPriceLists = lines.map((line) => line.SelectedOutcome_Price)
  return CalculatePotencialEarnings({ ...ticket, BaseAmount: ticket.BaseAmountId, MarketPriceLists }, from)
}
