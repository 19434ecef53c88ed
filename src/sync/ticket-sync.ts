/*
 * Has the server judge the stored tickets and deletes the ones it reports as invalid. The request
 * number, the list that was sent and the reply travel together into one transaction. There the
 * tickets are read again and compared with that list, because they may have changed while the
 * server was answering.
 */
import { call } from '@/platform/backend/call'
import { db, transaction, type Reader, type Tx } from '@/platform/database/database'
import { isOverruled, nextRequest } from '@/tickets/operations/answer-order'
import { deleteTickets } from '@/tickets/operations/ticket-deletion'
import { GetMaxNumberOfTickets } from '@/tickets/store/bet-limits'
import { GetLocalTickets } from '@/tickets/store/ticket-queries'
import { ServerSync_LocalTickets } from './sync-endpoints'
import { SyncTicket_In, type SyncTicket_Out } from './ticket-records'

interface Judgement {
  request: number
  SyncTicket_InList: SyncTicket_In[]
  SyncTicket_Out: SyncTicket_Out
}

export async function SyncOnAppResume(): Promise<void> {
  // Drawn before the tickets are read, so an answer to any later request counts as newer than this
  // one.
  const request = nextRequest()
  const SyncTicket_InList = await ticketsToJudge(db)
  const answer = await call(ServerSync_LocalTickets, { SyncTicket_InList, IsToValidateRetailSaleDateTime: false })
  await transaction((tx) => Sync_LocalTickets({ request, SyncTicket_InList, ...answer }, tx))
}

export async function ticketsToJudge(from: Reader): Promise<SyncTicket_In[]> {
  const tickets = (await GetLocalTickets(from)).slice(0, GetMaxNumberOfTickets())
  return tickets.map((ticket) => SyncTicket_In({ ...ticket, LocalTicketId: ticket.Id }))
}

/** Deletes the invalid tickets, but none that has changed or was refreshed since the server was asked. */
export async function Sync_LocalTickets(judgement: Judgement, tx: Tx): Promise<void> {
  const { Success, AtLeastOneInvalidTicket, SyncTicket_Record_List } = judgement.SyncTicket_Out
  // Unless both flags are set the set is empty, and no ticket is doomed.
  const invalid = new Set(Success && AtLeastOneInvalidTicket ? SyncTicket_Record_List.map((t) => t.LocalTicketId) : [])
  const judged = new Map(judgement.SyncTicket_InList.map((sent) => [sent.LocalTicketId, sent.OutcomesGlobalId_List]))

  // A ticket missing from the sent list finds `undefined` here and stays. With request 4 being
  // judged, a ticket that already has an answer to request 5 stays too.
  const doomed = (await GetLocalTickets(tx))
    .filter((ticket) => invalid.has(ticket.Id) && judged.get(ticket.Id) === ticket.OutcomesGlobalId_List)
    .filter((ticket) => !isOverruled(ticket.Id, judgement.request))
    .map((ticket) => ticket.Id)
  // Also with none to delete: it puts selection and order right.
  await deleteTickets(doomed, tx)
}
