import { marks } from '@/platform/database/marks'
import { GetLocalTicketPrognosticsByLocalTicketId } from './ticket-queries'
import { SelectedTicketId_Get } from './ticket-variables'

/** The outcomes on the selected ticket, switched on or off. An odds button that is among them is "is-active-bet". */
export const chosenOutcomes = marks(async (from) => {
  const selections = await GetLocalTicketPrognosticsByLocalTicketId(SelectedTicketId_Get(), from)
  return selections.map((selection) => selection.SelectedOutcome_GlobalId)
})

export function Ticket_UpdatePrognostic_OnUI(mark: { IsAdd: boolean; SelectedOutcome_GlobalId: string }): void {
  if (mark.SelectedOutcome_GlobalId !== '') chosenOutcomes.set(mark.SelectedOutcome_GlobalId, mark.IsAdd)
}
