import type { Tx } from '@/platform/database/database'
import { selectTicket } from '@/tickets/store/selected-ticket'
import { GetLocalTicketById } from '@/tickets/store/ticket-queries'

export async function Ticket_ChangeActiveTicket(LocalTicketId: number, tx: Tx): Promise<void> {
  if (await GetLocalTicketById(LocalTicketId, tx)) await selectTicket(LocalTicketId, tx)
}

/** Only for a transaction that goes on to select another ticket. */
export function Ticket_RemoveIsSelected(tx: Tx): Promise<void> {
  return selectTicket(0, tx)
}
