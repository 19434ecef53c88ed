/*
 * Asks the server for the current lines of one or several stored tickets and hands each usable
 * answer to LocalTicket_SyncCore, which settles what becomes of the ticket. The request for
 * several is split in two: linesOfSeveral asks and sifts, syncAnsweredTickets judges, with the
 * rows and request number passed between them. Both sync functions log errors and report them as
 * no success instead of throwing.
 */
import {
  GetMultipleTicketEvents_byPrognostics,
  GetSingleTicketEvents_byPrognostics,
  type TicketSimulator_GetMultipleTicketEvents_byPrognostics,
} from '@/betting/model/ticket-endpoints'
import { LocalTicket_PrognosticsList_Str, type TicketEvents_Str } from '@/betting/model/ticket-lines'
import { call } from '@/platform/backend/call'
import { db } from '@/platform/database/database'
import { CommunicationException } from '@/platform/exceptions'
import { log } from '@/platform/log'
import { GetLocalTicketById, GetLocalTickets } from '@/tickets/store/ticket-queries'
import type { LocalTicket } from '@/tickets/store/ticket-tables'
import { nextRequest } from './answer-order'
import { LocalTicket_SyncCore, type Refreshed } from './refresh-verdict'

/**
 * A ticket can be both deleted and selected here: the flag then tells that the selected one went.
 */
export interface Ticket_SyncMultiple_Str {
  LocalTicketId: number
  WasTicketDeleted: boolean
  IsSelected: boolean
}

type Lines = readonly TicketEvents_Str[]

/** The server's answers about several tickets. */
export interface SeveralAnswered {
  /** The rows from which the request was made. */
  asked: readonly LocalTicket[]
  /**
   * Drawn before the call, so that a late reply can be told from one that was asked for later.
   */
  request: number
  answers: readonly { LocalTicketId: number; TicketEvents_Str_List: Lines }[]
}

const LACKS_LINES = 'The reply lacks lines'

interface AllRefreshed {
  Success: boolean
  LocalTickets_SyncList: Ticket_SyncMultiple_Str[]
}

export async function LocalTicket_SyncSingle(LocalTicketId_In: number): Promise<Refreshed> {
  const failed = { Success: false, WasTicketDeleted: false, IsSelected: false }
  try {
    const ticket = await GetLocalTicketById(LocalTicketId_In, db)
    if (!ticket) return failed
    // Must precede the call: numbers drawn on arrival would rank replies by their delivery and not
    // by when they were asked for.
    const request = nextRequest()
    const { TicketEvents_Str_List } = await call(GetSingleTicketEvents_byPrognostics, ticket)
    if (!isWhole(TicketEvents_Str_List)) throw new CommunicationException(LACKS_LINES)
    // The await keeps a rejection inside this try; a bare return would let it pass the catch and
    // reach the caller.
    return await LocalTicket_SyncCore({ LocalTicket: ticket, request, TicketEvents_Str_List })
  } catch (error) {
    log.error('LocalTicket_SyncSingle', error)
    return failed
  }
}

export async function LocalTicket_SyncMultiple(): Promise<AllRefreshed> {
  try {
    return await syncAnsweredTickets(await linesOfSeveral(await GetLocalTickets(db)))
  } catch (error) {
    log.error('LocalTicket_SyncMultiple', error)
    return { Success: false, LocalTickets_SyncList: [] }
  }
}

/** Judges each ticket that was asked for and answered, once. One without an answer stays as it is: no success. */
export async function syncAnsweredTickets({ asked, request, answers }: SeveralAnswered): Promise<AllRefreshed> {
  const waiting = new Map(asked.map((ticket) => [ticket.Id, ticket]))
  const all: AllRefreshed = { Success: true, LocalTickets_SyncList: [] }
  for (const { LocalTicketId, TicketEvents_Str_List } of answers) {
    const ticket = waiting.get(LocalTicketId)
    if (!ticket) continue
    // A second answer for the same ticket finds nothing and is skipped, as is one for an unknown
    // id. With 1 asked and answers for 1, 9 and 1, just the first is judged.
    waiting.delete(LocalTicketId)
    const { Success, ...fate } = await LocalTicket_SyncCore({ LocalTicket: ticket, request, TicketEvents_Str_List })
    // One failure settles the total, but the tickets after it are still judged.
    all.Success &&= Success
    all.LocalTickets_SyncList.push({ LocalTicketId, ...fate })
  }
  // A ticket without outcomes has nothing to get lines for, so its missing answer is no failure.
  if ([...waiting.values()].some((ticket) => ticket.OutcomesGlobalId_List !== '')) {
    log.error('syncAnsweredTickets', LACKS_LINES)
    all.Success = false
  }
  return all
}

/** The server has this action under two paths. */
type LinesEndpoint =
  typeof GetMultipleTicketEvents_byPrognostics | typeof TicketSimulator_GetMultipleTicketEvents_byPrognostics

export async function linesOfSeveral(
  tickets: readonly LocalTicket[],
  endpoint: LinesEndpoint = GetMultipleTicketEvents_byPrognostics,
): Promise<SeveralAnswered> {
  const request = nextRequest()
  if (tickets.length === 0) return { asked: tickets, request, answers: [] }
  const LocalTicket_PrognosticsList = tickets.map((ticket) =>
    LocalTicket_PrognosticsList_Str({ ...ticket, LocalTicketId: ticket.Id }),
  )
  const { TicketsEventsList } = await call(endpoint, { LocalTicket_PrognosticsList })
  // An answer without whole lines is dropped here, which leaves its ticket waiting in
  // syncAnsweredTickets and so turns Success false.
  const answers = TicketsEventsList.flatMap(({ LocalTicketId, TicketEvents_Str_List }) =>
    isWhole(TicketEvents_Str_List) ? { LocalTicketId, TicketEvents_Str_List } : [],
  )
  return { asked: tickets, request, answers }
}

/** Only such a list can say that a selection is gone: it came, and each line tells whose it is. */
function isWhole(lines?: Lines): lines is Lines {
  // An empty list passes, since every holds for it.
  return lines !== undefined && lines.every((line) => line.SelectedOutcome_GlobalId !== '')
}
