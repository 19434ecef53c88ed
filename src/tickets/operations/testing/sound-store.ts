/*
 * Reads the ticket tables and variables into one object and asserts the rules that tie them
 * together. Rules for the store as a whole come first, then each ticket is compared with its own
 * selections and QR lines. The snapshot is returned, so a test can go on to assert on the same
 * state that was checked.
 */
import { expect } from 'vitest'
import { db } from '@/platform/database/database'
import { NO_INSTANT } from '@/platform/time/instant'
import { chosenOutcomes } from '@/tickets/store/outcome-marks'
import { qrCodeTable, qrLineTable } from '@/tickets/store/qr-code-tables'
import { Ticket_Calc_TotalAmount } from '@/tickets/store/ticket-amounts'
import { GetLocalTickets } from '@/tickets/store/ticket-queries'
import { selectionTable, type LocalTicket } from '@/tickets/store/ticket-tables'
import { SelectedTicketId_Get, Tickets_MaxOrder } from '@/tickets/store/ticket-variables'
import { splitIds } from '@/util/id-lists'

export async function wholeStore() {
  return {
    tickets: await GetLocalTickets(db),
    selections: await selectionTable.all(db),
    pictures: await qrCodeTable.all(db),
    qrLines: await qrLineTable.all(db),
    selectedId: SelectedTicketId_Get(),
  }
}
export type WholeStore = Awaited<ReturnType<typeof wholeStore>>

const outcomes = (rows: { SelectedOutcome_GlobalId: string }[]) => rows.map((row) => row.SelectedOutcome_GlobalId)
const asSet = (ids: string[]) => [...new Set(ids)].sort()

/** What must hold between any two operations, whatever went wrong in them. */
export async function expectSoundStore(): Promise<WholeStore> {
  const store = await wholeStore()
  const { tickets, selections, pictures, qrLines, selectedId } = store
  const ids = tickets.map((ticket) => ticket.Id)

  expect(tickets.length).toBeLessThanOrEqual(10)
  // Numbers run from 1 without gaps, in the order in which the query lists the tickets: three
  // tickets must have 1, 2, 3.
  expect(tickets.map((ticket) => ticket.Order)).toEqual(ids.map((_, index) => index + 1))
  expect(Tickets_MaxOrder.get()).toBe(tickets.length)
  // A selected id of 0 is right just for an empty list. Otherwise exactly one row bears the flag,
  // and it is the one the variable names.
  if (tickets.length === 0) expect(selectedId).toBe(0)
  else expect(tickets.filter((ticket) => ticket.IsSelected).map((ticket) => ticket.Id)).toEqual([selectedId])

  expect([...selections, ...qrLines].filter((row) => !ids.includes(row.LocalTicketId))).toEqual([])
  expect(new Set(pictures.map((picture) => picture.Id))).toEqual(
    new Set(tickets.filter((ticket) => ticket.IsQRCodeGenerated).map((ticket) => ticket.Id)),
  )
  // Of the outcomes that tickets hold, those marked must be those of the selected ticket,
  // switched-off ones included.
  expect(asSet(outcomes(selections).filter((id) => chosenOutcomes.has(id)))).toEqual(
    asSet(outcomes(selections.filter((row) => row.LocalTicketId === selectedId))),
  )

  for (const ticket of tickets) await expectSoundTicket(ticket, store)
  return store
}

async function expectSoundTicket(ticket: LocalTicket, { selections, qrLines }: WholeStore) {
  const rows = selections.filter((row) => row.LocalTicketId === ticket.Id)
  const active = rows.filter((row) => row.IsActive)
  // The count is taken from the rows and not from the ticket, so the total is checked
  // independently of the stored count.
  const stake = { ...ticket, BaseAmount: ticket.BaseAmountId, CountSelections: active.length }

  expect(ticket).toMatchObject({
    OutcomesGlobalId_List: outcomes(rows).join(','),
    CountTotalPrognostics: rows.length,
    CountActivePrognostics: active.length,
    TotalAmount: await Ticket_Calc_TotalAmount(stake, db),
    ...(!ticket.IsQRCodeGenerated && { PotencialEarnings: 0, ExpirationDateTime: NO_INSTANT }),
  })
  expect(splitIds(ticket.OutGlobalId_List_Inactive).sort()).toEqual(
    asSet(outcomes(rows.filter((row) => !row.IsActive))),
  )
  // The left side keeps duplicates and the right side doesn't, so a second QR line for one outcome
  // fails here.
  expect(outcomes(qrLines.filter((row) => row.LocalTicketId === ticket.Id)).sort()).toEqual(
    ticket.IsQRCodeGenerated ? asSet(outcomes(active)) : [],
  )
}
