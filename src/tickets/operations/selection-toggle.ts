/*
 * Handles a tap on an odd from the first check to the usage event. `judge` decides from the
 * selected ticket whether the tap adds or removes, then the user is asked and told, the odd is
 * marked, and `store` judges again in the transaction before it writes. The busy flag is held
 * throughout, dialogs included, so taps can't overlap.
 */
import type { LocalTicket_PrognosticData_Str } from '@/betting/model/selection'
import { db, transaction, type Reader, type Tx } from '@/platform/database/database'
import { whileSelecting } from '@/tickets/store/busy-flag'
import { Ticket_UpdatePrognostic_OnUI } from '@/tickets/store/outcome-marks'
import { GetSelectedTicket } from '@/tickets/store/ticket-queries'
import { LocalTicket } from '@/tickets/store/ticket-tables'
import { Log_AddPrognostic, Log_RemovePrognostic } from '@/util/usage-events'
import { Ticket_CreateNew } from './new-ticket'
import { outcomesOf } from './outcome-lists'
import { mayChange } from './qr-code-consent'
import { ruleOn, stillStands, tellUser, withNewType, type Ruling } from './ruling'
import { Ticket_Prognostic_Add, Ticket_Prognostic_Remove } from './selection-storing'

type Selection = LocalTicket_PrognosticData_Str

interface Tap {
  LocalTicket_PrognosticData_Str: Selection
  /** How the question about an existing QR code begins. */
  PrefixMessage?: string
  /** For a line's bin, which must never add: nothing happens unless this ticket is selected and holds the outcome. */
  OnlyOffTicketId?: number
}

interface Toggled {
  Success: boolean
  /** After a removal, the outcomes that are left. */
  NewSelectedOutcomesList: string
}

/** A tap on an odd: puts the outcome on the selected ticket, or takes it off. The first one makes the ticket. */
export async function Ticket_AddOrRemovePrognostic(tap: Tap): Promise<Toggled> {
  // A tap that is turned away as busy and one that is refused both come out as undefined and look
  // the same to the caller.
  return (await whileSelecting(() => toggle(tap))) ?? { Success: false, NewSelectedOutcomesList: '' }
}

async function toggle(tap: Tap) {
  const { LocalTicket_PrognosticData_Str: selection, PrefixMessage = 'Ao alterar o bilhete', OnlyOffTicketId } = tap
  const { SelectedOutcome_GlobalId } = selection
  if (SelectedOutcome_GlobalId === '') return undefined

  const ruling = await judge(selection, db)
  if (OnlyOffTicketId !== undefined && (ruling.isToAdd || ruling.ticket.Id !== OnlyOffTicketId)) return undefined
  if (!(await mayChange(ruling.ticket, PrefixMessage))) return undefined
  await tellUser(ruling)
  if (!ruling.verdict.Success) return undefined

  // Marked before the write so that the odd responds at once, but only after every refusal that
  // can be known beforehand.
  Ticket_UpdatePrognostic_OnUI({ IsAdd: ruling.isToAdd, SelectedOutcome_GlobalId })
  const stored = await transaction((tx) => store(selection, ruling, tx))
  if (!stored) return undefined

  // Reached only once the transaction has succeeded, so a failed write is not counted.
  if (ruling.isToAdd) Log_AddPrognostic()
  else Log_RemovePrognostic()
  return { Success: true, NewSelectedOutcomesList: ruling.isToAdd ? '' : stored.OutcomesGlobalId_List }
}

async function judge(selection: Selection, from: Reader) {
  // Without a selected ticket the rules are asked about a blank one with Id 0, which `store` takes
  // as the sign to create it.
  const ticket = (await GetSelectedTicket(from)) ?? LocalTicket()
  // Switched-off outcomes are on this list too, so tapping one removes it instead of adding it
  // twice.
  const IsToAdd = !outcomesOf(ticket).includes(selection.SelectedOutcome_GlobalId)
  return ruleOn({ ...selection, LocalTicket_selected: ticket, IsToAdd }, from)
}

async function store(selection: Selection, told: Ruling, tx: Tx) {
  const ruling = await judge(selection, tx)
  if (!stillStands(told, ruling)) return undefined
  // Created only after the ruling has held, so a tap that is dropped leaves no empty ticket
  // behind.
  const target = ruling.ticket.Id === 0 ? await Ticket_CreateNew(selection.ActiveProgramId, tx) : ruling.ticket
  const ticket = withNewType(target, ruling.verdict)
  return ruling.isToAdd
    ? Ticket_Prognostic_Add(ticket, selection, tx)
    : Ticket_Prognostic_Remove(ticket, selection.SelectedOutcome_GlobalId, tx)
}
