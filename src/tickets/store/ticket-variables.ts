import type { Tx } from '@/platform/database/database'
import { variable } from '@/platform/database/variables'
import { Integer, LongInteger } from '@/platform/records/kinds'

const SelectedTicket_Id = variable('SelectedTicket_Id', LongInteger)
export const Tickets_MaxOrder = variable('Tickets_MaxOrder', Integer)

/** Reactive; 0 when there is no ticket. */
export function SelectedTicketId_Get(): number {
  return SelectedTicket_Id.get()
}

/** The variable alone: `selectTicket` moves it together with the rows' flag. */
export function SelectedTicketId_Set(ActiveTicketId: number, tx: Tx): Promise<void> {
  return SelectedTicket_Id.set(ActiveTicketId, tx)
}

export function Tickets_MaxOrder_Set(order: number, tx: Tx): Promise<void> {
  return Tickets_MaxOrder.set(order, tx)
}
