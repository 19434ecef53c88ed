import type { Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { GetLocalTickets } from './ticket-queries'
import { ticketTable } from './ticket-tables'
import { SelectedTicketId_Get, SelectedTicketId_Set } from './ticket-variables'

/** Moves the rows' flag and the variable together. `id` is that of a stored ticket, or 0 for none. */
export async function selectTicket(id: number, tx: Tx): Promise<void> {
  await tx.run(sql`UPDATE ${ticketTable} SET "IsSelected" = ("Id" = ${id}) WHERE "IsSelected" <> ("Id" = ${id})`)
  await SelectedTicketId_Set(id, tx)
}

/** Leaves exactly one ticket selected if there is any: the one that is, or else the last. */
export async function repairSelection(tx: Tx): Promise<void> {
  const tickets = await GetLocalTickets(tx)
  const flagged = tickets.filter((ticket) => ticket.IsSelected)
  const chosen = flagged.find((ticket) => ticket.Id === SelectedTicketId_Get()) ?? flagged.at(-1) ?? tickets.at(-1)
  const id = chosen?.Id ?? 0
  const isRight = id === SelectedTicketId_Get() && tickets.every((ticket) => ticket.IsSelected === (ticket.Id === id))
  if (!isRight) await selectTicket(id, tx)
}
