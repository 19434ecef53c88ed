import { marks } from '@/platform/database/marks'
import { sql } from '@/platform/database/sql'
import { selectionTable, ticketTable } from './ticket-tables'

// By the flag, not by the variable, which may have moved on by the time that the query has its turn.
const ON_SELECTED_TICKET = sql`WHERE "LocalTicketId" IN (SELECT "Id" FROM ${ticketTable} WHERE "IsSelected")`

/** The outcomes on the selected ticket, switched on or off. An odds button that is among them is "is-active-bet". */
export const chosenOutcomes = marks(async (from) => {
  const selections = await selectionTable.select(ON_SELECTED_TICKET, from)
  return selections.map((selection) => selection.SelectedOutcome_GlobalId)
})

export function Ticket_UpdatePrognostic_OnUI(mark: { IsAdd: boolean; SelectedOutcome_GlobalId: string }): void {
  if (mark.SelectedOutcome_GlobalId !== '') chosenOutcomes.set(mark.SelectedOutcome_GlobalId, mark.IsAdd)
}
