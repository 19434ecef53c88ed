import type { LocalTicket_PrognosticData_Str } from '@/betting/model/selection'
import { TicketType } from '@/betting/model/ticket-type'
import { db, transaction } from '@/platform/database/database'
import { isSameBet } from '@/tickets/operations/bet-of-ticket'
import { TicketPrognostic_ToggleSelected } from '@/tickets/operations/selection-switch'
import { Ticket_AddOrRemovePrognostic } from '@/tickets/operations/selection-toggle'
import { LocalTicket_UpdateData } from '@/tickets/operations/ticket-settings'
import { GetLocalTicketById } from '@/tickets/store/ticket-queries'
import type { LocalTicket } from '@/tickets/store/ticket-tables'
import { Message_Confirm } from '@/util/messages'
import { simulate, type SimulatedTicket } from './simulated-ticket'

/** Gets the ticket as it is when the edit has its turn. False when it was declined, refused or came too late. */
export type Edit = (ticket: SimulatedTicket) => Promise<boolean>

type Choice = Partial<Pick<LocalTicket, 'TicketTypeId' | 'MultipleBetTypeId' | 'BaseAmountId'>>

const CHANGING_TYPE = 'Ao alterar o tipo de aposta'

export function ChangeType(TicketTypeId: string): Edit {
  return async (ticket) => {
    if (TicketTypeId === ticket.row.TicketTypeId || !ticket.selectableTypes.includes(TicketTypeId)) return false
    return choose(ticket, CHANGING_TYPE, { TicketTypeId, MultipleBetTypeId: '' })
  }
}

export function MultiTypeChanged(MultipleBetTypeId: string): Edit {
  return async (ticket) => {
    const fits = ticket.fittingSystems.some((system) => system.MultipleBetTypeId === MultipleBetTypeId)
    return fits && choose(ticket, CHANGING_TYPE, { MultipleBetTypeId })
  }
}

export function BaseAmountChanged(BaseAmountId: number): Edit {
  return (ticket) => choose(ticket, 'Ao alterar o montante base', { BaseAmountId })
}

export function TicketEventBlockEventSelected(SelectedOutcome_GlobalId: string): Edit {
  return async (ticket) => {
    const { Id: LocalTicketId, TicketTypeId: type } = ticket.row
    if (!ticket.lines.some((line) => line.SelectedOutcome_GlobalId === SelectedOutcome_GlobalId)) return false
    if (!(await mayChange(ticket, 'Ao alterar um prognóstico'))) return false
    const { Success } = await TicketPrognostic_ToggleSelected({ LocalTicketId, SelectedOutcome_GlobalId })
    return Success && fitTypeToLines(ticket, type === TicketType.simple ? TicketType.combined : type)
  }
}

export function TicketEventBlockEventRemoved(SelectedPrognostic: LocalTicket_PrognosticData_Str): Edit {
  return async (ticket) => {
    const { Success } = await Ticket_AddOrRemovePrognostic({
      LocalTicket_PrognosticData_Str: SelectedPrognostic,
      PrefixMessage: 'Ao remover um prognóstico',
      OnlyOffTicketId: ticket.row.Id,
    })
    return Success && fitTypeToLines(ticket, ticket.row.TicketTypeId)
  }
}

async function mayChange({ row }: SimulatedTicket, change: string) {
  if (!row.IsQRCodeGenerated) return true
  return Message_Confirm({ Message: `${change}, invalida o QRCode existente. Pretende prosseguir?` })
}

async function choose(ticket: SimulatedTicket, change: string, choice: Choice) {
  return (await mayChange(ticket, change)) && store(ticket, choice)
}

/** After the lines have changed: the wanted type if they allow it, else the next simpler one that they do. */
async function fitTypeToLines({ row: { Id }, offer }: SimulatedTicket, wanted: string) {
  const row = await GetLocalTicketById(Id, db)
  if (!row) return false
  const ticket = simulate(row, offer)
  const candidates = wanted === TicketType.multiple ? [wanted, TicketType.combined] : [wanted]
  const TicketTypeId = candidates.find((type) => ticket.selectableTypes.includes(type)) ?? TicketType.simple
  return store(ticket, { TicketTypeId })
}

async function store({ row: seen, offer }: SimulatedTicket, choice: Choice) {
  const chosen = { ...seen, ...choice }
  const row = { ...chosen, MultipleBetTypeId: systemOf(simulate(chosen, offer)) }
  if (isSameBet(row, seen)) return true

  const settings = {
    LocalTicketId: row.Id,
    TicketTypeId: row.TicketTypeId,
    BaseAmount: row.BaseAmountId,
    MultiBetTypeId: row.MultipleBetTypeId,
    NewSelectedOutcomesList: row.OutcomesGlobalId_List,
    TotalAmount: simulate(row, offer).TotalAmount,
  }
  return transaction(async (tx) => {
    const stored = await GetLocalTicketById(row.Id, tx)
    return stored !== undefined && isSameBet(stored, seen) && LocalTicket_UpdateData(settings, tx)
  })
}

/** The chosen system stays while it fits. */
function systemOf({ row, lacksSystem, fittingSystems }: SimulatedTicket) {
  if (row.TicketTypeId !== TicketType.multiple) return ''
  return lacksSystem ? (fittingSystems[0]?.MultipleBetTypeId ?? '') : row.MultipleBetTypeId
}
