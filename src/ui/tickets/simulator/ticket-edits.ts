/*
 * Turns a customer's taps into edits that run one after the other in the list's queue. Type,
 * system and stake go through choose, which asks before a QR code is lost. A switched or removed
 * line is stored first by its own operation, after which fitTypeToLines reads the row again and
 * looks for a type that suits the lines left. Both ways lead to store, which derives system and
 * total anew and writes only if the stored bet is still the one that the edit started from.
 */
import type { LocalTicket_PrognosticData_Str } from '@/betting/model/selection'
import { TicketType } from '@/betting/model/ticket-type'
import { db, transaction } from '@/platform/database/database'
import { log } from '@/platform/log'
import { isSameBet } from '@/tickets/operations/bet-of-ticket'
import { mayChange } from '@/tickets/operations/qr-code-consent'
import { InvalidateQRCode } from '@/tickets/operations/qr-code-removal'
import { TicketPrognostic_ToggleSelected } from '@/tickets/operations/selection-switch'
import { Ticket_AddOrRemovePrognostic } from '@/tickets/operations/selection-toggle'
import { LocalTicket_UpdateData } from '@/tickets/operations/ticket-settings'
import { GetLocalTicketById } from '@/tickets/store/ticket-queries'
import type { LocalTicket } from '@/tickets/store/ticket-tables'
import { simulate, type SimulatedTicket } from './simulated-ticket'

/** Gets the ticket as it is when the edit has its turn. */
export type Edit = (ticket: SimulatedTicket) => Promise<void>

type Choice = Partial<Pick<LocalTicket, 'TicketTypeId' | 'MultipleBetTypeId' | 'BaseAmountId'>>

const CHANGING_TYPE = 'Ao alterar o tipo de aposta'

export function ChangeType(TicketTypeId: string): Edit {
  return async (ticket) => {
    // Checked at the edit's turn and not at the tap: an edit queued before may have left too few
    // lines for this type.
    if (TicketTypeId === ticket.row.TicketTypeId || !ticket.selectableTypes.includes(TicketTypeId)) return
    await choose(ticket, CHANGING_TYPE, { TicketTypeId, MultipleBetTypeId: '' })
  }
}

export function MultiTypeChanged(MultipleBetTypeId: string): Edit {
  return async (ticket) => {
    const fits = ticket.fittingSystems.some((system) => system.MultipleBetTypeId === MultipleBetTypeId)
    if (fits) await choose(ticket, CHANGING_TYPE, { MultipleBetTypeId })
  }
}

export function BaseAmountChanged(BaseAmountId: number): Edit {
  return (ticket) => choose(ticket, 'Ao alterar o montante base', { BaseAmountId })
}

export function TicketEventBlockEventSelected(SelectedOutcome_GlobalId: string): Edit {
  return async (ticket) => {
    const { Id: LocalTicketId, TicketTypeId: type } = ticket.row
    // An earlier edit may have removed the line. Then there is nothing to switch, and no question
    // should be asked.
    if (!ticket.lines.some((line) => line.SelectedOutcome_GlobalId === SelectedOutcome_GlobalId)) return
    if (!(await mayChange(ticket.row, 'Ao alterar um prognóstico'))) return
    const { Success } = await TicketPrognostic_ToggleSelected({ LocalTicketId, SelectedOutcome_GlobalId })
    // Switching a line turns a simple ticket into a combined one if the lines allow it. Removing a
    // line passes no preference, so there simple stays simple.
    const preferred = type === TicketType.simple ? TicketType.combined : undefined
    if (Success) await fitTypeToLines(ticket, 'Adicionar', preferred)
  }
}

export function TicketEventBlockEventRemoved(SelectedPrognostic: LocalTicket_PrognosticData_Str): Edit {
  return async (ticket) => {
    // This operation asks for consent itself, with the given prefix, so mayChange isn't called
    // here.
    const { Success } = await Ticket_AddOrRemovePrognostic({
      LocalTicket_PrognosticData_Str: SelectedPrognostic,
      PrefixMessage: 'Ao remover um prognóstico',
      OnlyOffTicketId: ticket.row.Id,
    })
    if (Success) await fitTypeToLines(ticket, 'Remover')
  }
}

/** A QR code is made from the row, which may still name a system that the service has withdrawn. */
export const storeShownSystem: Edit = async (ticket) => {
  const { row, system } = ticket
  // The empty choice leaves the bet as it is, and store fills in the system that is shown. Tickets
  // of other types have no system and are passed over.
  if (system && system.MultipleBetTypeId !== row.MultipleBetTypeId) await store(ticket, {})
}

async function choose(ticket: SimulatedTicket, change: string, choice: Choice) {
  const { row } = ticket
  if (!(await mayChange(row, change))) return
  // Who taps the chosen system again, and agrees to lose the QR code, loses it.
  const changesNothing = isSameBet({ ...row, ...choice }, row)
  // For an unchanged bet store returns before it writes anything, so the QR code has to be removed
  // here.
  if (row.IsQRCodeGenerated && changesNothing) await transaction((tx) => InvalidateQRCode(row.Id, tx))
  else await store(ticket, choice)
}

/**
 * After the lines have changed: the preferred type, or the one that the rules chose and told the user of.
 * If the lines don't allow it, the next simpler one that they do.
 */
async function fitTypeToLines({ row: before, offer }: SimulatedTicket, logged: string, preferred?: string) {
  // The operation before may have changed lines and type, and the ticket may be gone, so the
  // ticket passed in is out of date.
  const row = await GetLocalTicketById(before.Id, db)
  if (!row) return
  const ticket = simulate(row, offer)
  if (!before.IsQRCodeGenerated)
    log.trace('Kstrin_Bets_MCW', logged + (ticket.fittingSystems[0]?.MultipleBetTypeId ?? ''))
  const wanted = preferred ?? row.TicketTypeId
  // Multiple falls back to combined and then to simple; combined falls back to simple at once.
  const candidates = wanted === TicketType.multiple ? [wanted, TicketType.combined] : [wanted]
  const TicketTypeId = candidates.find((type) => ticket.selectableTypes.includes(type)) ?? TicketType.simple
  await store(ticket, { TicketTypeId })
}

async function store({ row: seen, offer }: SimulatedTicket, choice: Choice) {
  const chosen = { ...seen, ...choice }
  // A system that no longer fits gives way to the first one that does: when three of four loses a
  // line, two of three takes over.
  const row = { ...chosen, MultipleBetTypeId: simulate(chosen, offer).system?.MultipleBetTypeId ?? '' }
  if (isSameBet(row, seen)) return

  const settings = {
    LocalTicketId: row.Id,
    TicketTypeId: row.TicketTypeId,
    BaseAmount: row.BaseAmountId,
    MultiBetTypeId: row.MultipleBetTypeId,
    NewSelectedOutcomesList: row.OutcomesGlobalId_List,
    TotalAmount: simulate(row, offer).TotalAmount,
  }
  await transaction(async (tx) => {
    // The ticket may have gone or changed while a question stood open. The choice is then dropped
    // without an error, since it was made for another bet.
    const stored = await GetLocalTicketById(row.Id, tx)
    if (stored && isSameBet(stored, seen)) await LocalTicket_UpdateData(settings, tx)
  })
}
