import { transaction, type Tx } from '@/platform/database/database'
import { repairSelection, selectTicket } from '@/tickets/store/selected-ticket'
import { GetLocalTickets } from '@/tickets/store/ticket-queries'
import { Tickets_MaxOrder_Set } from '@/tickets/store/ticket-variables'
import { LocalTicket_CreateOrUpdateAll, LocalTicketDelete_WithPrognostics } from '@/tickets/store/ticket-writes'
import { Log_RemoveTicket } from '@/util/usage-events'
import { DeleteQRCodeAndPrognostics } from './qr-code-removal'

/** At the user's wish. Gives the neighbour that is selected in its place, or 0 when the selection went to no other. */
export async function Ticket_Delete(LocalTicketId: number): Promise<number> {
  const NewSelectedTicketId = await transaction(async (tx) => {
    const tickets = await GetLocalTickets(tx)
    const place = tickets.findIndex((ticket) => ticket.Id === LocalTicketId)
    const neighbour = tickets[place]?.IsSelected ? (tickets[place - 1] ?? tickets[place + 1]) : undefined
    if (neighbour) await selectTicket(neighbour.Id, tx)
    await deleteTickets([LocalTicketId], tx)
    return neighbour?.Id ?? 0
  })
  Log_RemoveTicket()
  return NewSelectedTicketId
}

/** With their selections and QR data. Those that stay are left in order, one of them selected. */
export async function deleteTickets(ids: readonly number[], tx: Tx): Promise<void> {
  for (const id of ids) {
    await LocalTicketDelete_WithPrognostics(id, tx)
    await DeleteQRCodeAndPrognostics(id, tx)
  }
  await TicketsUpdate_AfterSync(tx)
}

/** Puts selection and numbers right; it changes nothing where they are. */
export async function TicketsUpdate_AfterSync(tx: Tx): Promise<void> {
  await repairSelection(tx)
  await Ticket_FixTicketOrder(tx)
}

export async function Ticket_FixTicketOrder(tx: Tx): Promise<void> {
  const tickets = await GetLocalTickets(tx)
  const moved = tickets.flatMap((ticket, index) => (ticket.Order === index + 1 ? [] : { ...ticket, Order: index + 1 }))
  await LocalTicket_CreateOrUpdateAll(moved, tx)
  await Tickets_MaxOrder_Set(tickets.length, tx)
}
