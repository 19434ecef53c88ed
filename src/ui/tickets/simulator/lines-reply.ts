/*
 * Keeps the server's answer on the lines of several tickets and decides when it may serve again. A
 * reply is reused while it is no older than 30 seconds and has a line for each outcome of the
 * tickets at hand; otherwise the server is asked about them all.
 */
import { TicketSimulator_GetMultipleTicketEvents_byPrognostics } from '@/betting/model/ticket-endpoints'
import type { TicketEvents_Str } from '@/betting/model/ticket-lines'
import { isOlderThan, now } from '@/platform/time/clock'
import { NO_INSTANT, type Instant } from '@/platform/time/instant'
import { linesOfSeveral, type SeveralAnswered } from '@/tickets/operations/ticket-refresh'
import type { LocalTicket } from '@/tickets/store/ticket-tables'
import { hasAllLines } from './simulated-ticket'

const REUSED_FOR_MS = 30_000

export interface LinesReply extends SeveralAnswered {
  arrivedAt: Instant
}

export const NO_REPLY: LinesReply = { asked: [], request: 0, answers: [], arrivedAt: NO_INSTANT }

/** The last reply while it is recent and covers these tickets, else a new one. */
export async function replyFor(tickets: readonly LocalTicket[], last: LinesReply): Promise<LinesReply> {
  // Without tickets the server isn't asked, and the empty reply takes the place of the last one.
  if (tickets.length === 0) return NO_REPLY
  if (!isOlderThan(REUSED_FOR_MS, last.arrivedAt) && lackingLines(tickets, last).length === 0) return last
  const answered = await linesOfSeveral(tickets, TicketSimulator_GetMultipleTicketEvents_byPrognostics)
  return { ...answered, arrivedAt: now() }
}

export function linesFor(ticket: LocalTicket, { answers }: LinesReply): readonly TicketEvents_Str[] {
  return answers.find((answer) => answer.LocalTicketId === ticket.Id)?.TicketEvents_Str_List ?? []
}

/**
 * A ticket without an answer gets an empty list from linesFor, so it counts as lacking once it
 * holds an outcome.
 */
export function lackingLines(tickets: readonly LocalTicket[], reply: LinesReply): LocalTicket[] {
  return tickets.filter((ticket) => !hasAllLines(ticket, linesFor(ticket, reply)))
}
