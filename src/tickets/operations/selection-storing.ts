/*
 * Stores changes to the selections of a ticket in two places that must agree: the selection's own
 * row and the ticket's row with its id lists, counts and total. Adding, removing and switching
 * each write the selection row first, work out the new lists and pass the ticket to
 * `Ticket_UpdateData`, which derives the rest. Everything runs on the caller's `tx`, so a failure
 * that ends the transaction undoes both writes together.
 */
import type { LocalTicket_PrognosticData_Str } from '@/betting/model/selection'
import { TicketType } from '@/betting/model/ticket-type'
import type { Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { Ticket_Calc_TotalAmount } from '@/tickets/store/ticket-amounts'
import { LocalTicketPrognostic, selectionTable, type LocalTicket } from '@/tickets/store/ticket-tables'
import { LocalTicket_CreateOrUpdate, LocalTicketPrognostic_CreateOrUpdate } from '@/tickets/store/ticket-writes'
import { removeId } from '@/util/id-lists'
import { activeOutcomesOf, LocalTicket_UpdateOutComeList, outcomesOf } from './outcome-lists'
import { InvalidateQRCode, WITHOUT_QR_CODE } from './qr-code-removal'

// Each takes a ticket that was read in this transaction and already has its new type, and gives it as it is stored.

export async function Ticket_Prognostic_Add(
  ticket: LocalTicket,
  selection: LocalTicket_PrognosticData_Str,
  tx: Tx,
): Promise<LocalTicket> {
  await insertSelection({ LocalTicket_PrognosticData_Str: selection, LocalTicketId: ticket.Id }, tx)
  // Only this list grows: `insertSelection` stores the row as active, so the new outcome has no
  // place among the inactive ones.
  const OutcomesGlobalId_List = LocalTicket_UpdateOutComeList({
    OutcomesGlobalId_List_In: ticket.OutcomesGlobalId_List,
    SelectedOutcome_GlobalId: selection.SelectedOutcome_GlobalId,
    IsToAdd: true,
  })
  return Ticket_UpdateData({ ...ticket, OutcomesGlobalId_List }, tx)
}

export async function Ticket_Prognostic_Remove(ticket: LocalTicket, outcomeId: string, tx: Tx): Promise<LocalTicket> {
  await tx.run(sql`DELETE FROM ${selectionTable} ${rowsOf(ticket, outcomeId)}`)
  const OutcomesGlobalId_List = removeId(ticket.OutcomesGlobalId_List, outcomeId)
  // The outcome may have been switched off before it was removed, so it has to leave this list as
  // well.
  const OutGlobalId_List_Inactive = removeId(ticket.OutGlobalId_List_Inactive, outcomeId)
  return Ticket_UpdateData({ ...ticket, OutcomesGlobalId_List, OutGlobalId_List_Inactive }, tx)
}

export async function switchSelection(
  ticket: LocalTicket,
  outcomeId: string,
  isOn: boolean,
  tx: Tx,
): Promise<LocalTicket> {
  await tx.run(sql`UPDATE ${selectionTable} SET "IsActive" = ${isOn} ${rowsOf(ticket, outcomeId)}`)
  // The list holds what is switched off, hence the reversed flag: switching A1 off when the list
  // is "C1" gives "C1,A1".
  const OutGlobalId_List_Inactive = LocalTicket_UpdateOutComeList({
    OutcomesGlobalId_List_In: ticket.OutGlobalId_List_Inactive,
    SelectedOutcome_GlobalId: outcomeId,
    IsToAdd: !isOn,
  })
  return Ticket_UpdateData({ ...ticket, OutGlobalId_List_Inactive }, tx)
}

/** Stores a ticket whose selections have changed: counts and total follow its lists, and its QR code goes. */
export async function Ticket_UpdateData(changed: LocalTicket, tx: Tx): Promise<LocalTicket> {
  const CountSelections = activeOutcomesOf(changed).length
  // `withNewType` keeps the old system when the verdict names none, so a ticket that is no longer
  // multiple loses it here. The total counts active selections only.
  const ticket = {
    ...changed,
    CountActivePrognostics: CountSelections,
    CountTotalPrognostics: outcomesOf(changed).length,
    MultipleBetTypeId: changed.TicketTypeId === TicketType.multiple ? changed.MultipleBetTypeId : '',
    TotalAmount: await Ticket_Calc_TotalAmount({ ...changed, BaseAmount: changed.BaseAmountId, CountSelections }, tx),
  }
  await LocalTicket_CreateOrUpdate(ticket, tx)
  if (!ticket.IsQRCodeGenerated) return ticket
  await InvalidateQRCode(ticket.Id, tx)
  // `ticket` was built before the QR code was removed, so the cleared fields are laid over it for
  // the caller.
  return { ...ticket, ...WITHOUT_QR_CODE }
}

export async function insertSelection(
  onTicket: { LocalTicket_PrognosticData_Str: LocalTicket_PrognosticData_Str; LocalTicketId: number },
  tx: Tx,
): Promise<void> {
  const { LocalTicket_PrognosticData_Str: selection, LocalTicketId } = onTicket
  // The selection and the table spell this field differently, so the code is copied to the row's
  // spelling.
  const row = { ...selection, SelectedOutcome_Code: selection.SelectedOutCome_Code, LocalTicketId, IsActive: true }
  await LocalTicketPrognostic_CreateOrUpdate(LocalTicketPrognostic(row), tx)
}

// A suggested bet may have brought one outcome twice.
function rowsOf(ticket: LocalTicket, outcomeId: string) {
  return sql`WHERE "LocalTicketId" = ${ticket.Id} AND "SelectedOutcome_GlobalId" = ${outcomeId}`
}
