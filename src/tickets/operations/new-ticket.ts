import { BetAmount } from '@/betting/model/bet-amount'
import * as tickets from '@/betting/model/ticket-endpoints'
import { TicketType } from '@/betting/model/ticket-type'
import { call } from '@/platform/backend/call'
import { db, transaction, type Reader, type Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { log } from '@/platform/log'
import { takeStep } from '@/platform/steps'
import { GetMaxNumberOfTickets } from '@/tickets/store/bet-limits'
import { LocalTicket, ticketTable } from '@/tickets/store/ticket-tables'
import { SelectedTicketId_Set, Tickets_MaxOrder_Set } from '@/tickets/store/ticket-variables'
import { LocalTicket_CreateOrUpdate } from '@/tickets/store/ticket-writes'
import { Log_AddTicket } from '@/util/usage-events'
import { Ticket_RemoveIsSelected } from './active-ticket'

export interface NewTicket {
  LocalTicketOut: LocalTicket
  /** The limit of tickets is reached; nothing has changed. */
  IsError: boolean
}

export const noRoom = (): NewTicket => ({ LocalTicketOut: LocalTicket(), IsError: true })

/**
 * An empty ticket, which becomes the selected one. Without a programme the server is asked for the current one. If the
 * customer has gone on by then, there is no new ticket: it would take the selections meant for the one he works on.
 */
export async function Ticket_AddNew(ActiveProgramId = 0): Promise<NewTicket> {
  const isOvertaken = takeStep()
  if (!(await hasRoomForTicket(db))) return noRoom()
  const programId = ActiveProgramId || (await GetCurrentActiveProgram().catch(dropFailure))
  const added = await transaction(async (tx) => {
    if (isOvertaken()) return { LocalTicketOut: LocalTicket(), IsError: false }
    if (!(await hasRoomForTicket(tx))) return noRoom()
    return { LocalTicketOut: await Ticket_CreateNew(programId, tx), IsError: false }
  })
  if (added.LocalTicketOut.Id > 0) Log_AddTicket()
  return added

  function dropFailure(error: unknown) {
    if (!isOvertaken()) throw error
    log.error('Ticket_AddNew', error)
    return 0
  }
}

export async function hasRoomForTicket(from: Reader): Promise<boolean> {
  return (await ticketTable.count(sql``, from)) < GetMaxNumberOfTickets()
}

/** Stores an empty simple ticket of one euro after the others, and selects it. */
export async function Ticket_CreateNew(ProgramId: number, tx: Tx): Promise<LocalTicket> {
  const last = await ticketTable.first(sql`ORDER BY "Order" DESC`, tx)
  const Order = (last?.Order ?? 0) + 1
  const ticket = LocalTicket({ Order, ProgramId, TicketTypeId: TicketType.simple, BaseAmountId: BetAmount.one })
  await Ticket_RemoveIsSelected(tx)
  const Id = await LocalTicket_CreateOrUpdate(ticket, tx)
  await SelectedTicketId_Set(Id, tx)
  await Tickets_MaxOrder_Set(Order, tx)
  return { ...ticket, Id }
}

export async function GetCurrentActiveProgram(): Promise<number> {
  return (await call(tickets.GetCurrentActiveProgram, {})).ActiveProgramId
}
