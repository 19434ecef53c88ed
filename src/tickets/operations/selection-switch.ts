/*
 * Switches one selection of a ticket on or off in two rounds. The first reads the ticket and the
 * selection outside a transaction, gets a ruling and shows its message. The second judges again
 * inside a transaction and stores only if the ruling still stands, so no transaction stays open
 * while a dialog waits.
 */
import { db, transaction, type Reader } from '@/platform/database/database'
import { GetLocalTicketById, GetLocalTicketPrognosticsByLocalTicketId } from '@/tickets/store/ticket-queries'
import { ruleOn, stillStands, tellUser, withNewType } from './ruling'
import { switchSelection } from './selection-storing'

interface Line {
  LocalTicketId: number
  SelectedOutcome_GlobalId: string
}

interface Switched {
  Success: boolean
  OutGlobalId_List_Inactive: string
}

/** Takes a selection out of the bet or back in; it stays on the ticket. The caller has asked about a QR code. */
export async function TicketPrognostic_ToggleSelected(line: Line): Promise<Switched> {
  const stored = await flip(line)
  // An empty list also means that nothing is switched off, so only `Success` tells a refusal from
  // that.
  return { Success: stored !== undefined, OutGlobalId_List_Inactive: stored?.OutGlobalId_List_Inactive ?? '' }
}

async function flip(line: Line) {
  const told = await judge(line, db)
  if (!told) return undefined
  await tellUser(told)
  if (!told.verdict.Success) return undefined

  return transaction(async (tx) => {
    const ruling = await judge(line, tx)
    if (!ruling || !stillStands(told, ruling)) return undefined
    const ticket = withNewType(ruling.ticket, ruling.verdict)
    return switchSelection(ticket, line.SelectedOutcome_GlobalId, ruling.isToAdd, tx)
  })
}

async function judge({ LocalTicketId, SelectedOutcome_GlobalId }: Line, from: Reader) {
  const ticket = await GetLocalTicketById(LocalTicketId, from)
  const selections = await GetLocalTicketPrognosticsByLocalTicketId(LocalTicketId, from)
  const selection = selections.find((row) => row.SelectedOutcome_GlobalId === SelectedOutcome_GlobalId)
  if (!ticket || !selection) return undefined
  // The direction comes from the stored row, not from the caller, so a second ruling notices when
  // the selection has been switched meanwhile.
  return ruleOn({ ...selection, LocalTicket_selected: ticket, IsToAdd: !selection.IsActive }, from)
}
