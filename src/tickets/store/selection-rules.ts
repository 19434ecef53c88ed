/*
 * Judges a change to a ticket's selections before it is written. Ticket_Validate first looks at
 * the limit, then lets typeAfter find the type that fits the ticket afterwards, which may ask for
 * a system or for other outcomes of the same event. The counts are those from before the change,
 * so the code adds or subtracts one itself.
 */
import { TicketType } from '@/betting/model/ticket-type'
import type { Reader } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { CheckIfIdIsFavorite } from '@/util/id-lists'
import { Ticket_GetBetRules } from './bet-limits'
import { GetLocalMultipleBetTypes } from './bet-types'
import { selectionTable, type LocalTicket } from './ticket-tables'

const texts = {
  ticketIsFull:
    'Atingiu o número máximo de prognósticos para o bilhete selecionado. Para adicionar mais prognósticos, crie um novo bilhete.',
  sameEvent:
    'Nas modalidades de aposta Combinada e Múltiplas não é permitido efectuar 2 prognósticos no mesmo eventos. A sua aposta foi alterada para Simples.',
  secondSelection:
    'A modalidade da aposta é alterada para combinada ao acrescentar um segundo prognóstico ao bilhete. Se pretende modificar esta opção selecione outra modalidade.',
  noSystem:
    'Ao alterar o número de prognósticos selecionados, a sua aposta foi alterada de aposta múltipla para aposta combinada.',
  oneLeft: 'Como só tem um prognóstico, a sua aposta foi alterada para aposta Simples.',
}

export interface SelectionChange {
  /** As it is before the change; a new record when the change is to make the first ticket. */
  LocalTicket_selected: LocalTicket
  /** Added or switched on, as against removed or switched off. */
  IsToAdd: boolean
  Event_GlobalId: string
  SelectedOutcome_GlobalId: string
}

export interface Verdict {
  Success: boolean
  ErrrorMSG: string
  HasWarnings: boolean
  WarningMSG: string
  /**
   * Empty when the change is refused.
   */
  TicketTypeId_New: string
  /** Empty when the ticket keeps the one it has. */
  MultipleBetTypeId_New: string
  /**
   * Whether the outcome was on the ticket's inactive list before the change; filled in for a
   * refusal too.
   */
  IsInactivePrognostic: boolean
}

/** May the change be made, which type does the ticket have after it, and what is the user told? Writes nothing. */
export async function Ticket_Validate(change: SelectionChange, from: Reader): Promise<Verdict> {
  const { LocalTicket_selected: ticket, IsToAdd, SelectedOutcome_GlobalId: Id } = change
  const isSwitchedOff = CheckIfIdIsFavorite({ FavoriteIdList: ticket.OutGlobalId_List_Inactive, Id })
  // The count is taken before the change, so a full ticket is already at the limit. Removing is
  // not refused.
  const isRefused = IsToAdd && ticket.CountActivePrognostics >= Ticket_GetBetRules().MaxPrognosticsPerTicket
  // A refusal skips typeAfter and its queries, and the defaults leave the type, system and warning
  // empty.
  const { type = '', system = '', warning = '' } = isRefused ? {} : await typeAfter(change, isSwitchedOff, from)
  return {
    Success: !isRefused,
    ErrrorMSG: isRefused ? texts.ticketIsFull : '',
    HasWarnings: warning !== '',
    WarningMSG: warning,
    TicketTypeId_New: type,
    MultipleBetTypeId_New: system,
    IsInactivePrognostic: isSwitchedOff,
  }
}

interface NewType {
  type: string
  system?: string
  warning?: string
}

async function typeAfter(change: SelectionChange, isSwitchedOff: boolean, from: Reader): Promise<NewType> {
  const { Id, TicketTypeId: type, CountActivePrognostics: active } = change.LocalTicket_selected
  const isSimple = type === TicketType.simple

  if (change.IsToAdd) {
    // A simple ticket turns into a combined one only at its second active line; with more it was
    // left simple by choice and stays so. On another type one active line is enough for a
    // conflict.
    const wouldCombine = isSimple ? active === 1 : active > 0
    if (wouldCombine && (await holdsOtherOutcomeOfEvent(change, isSwitchedOff, from))) {
      // A simple ticket just stays as it is, so there is no change to warn about.
      return { type: TicketType.simple, warning: isSimple ? '' : texts.sameEvent }
    }
    // This comes before the check for a system, so a second active line gives a combined bet
    // whatever the type was.
    if (active === 1) return { type: TicketType.combined, warning: texts.secondSelection }
    if (type === TicketType.multiple) return systemFor(active + 1, from)
  } else if (!isSwitchedOff) {
    // With three lines on, removing one asks for a system of two; if there is none, the ticket
    // becomes combined.
    if (type === TicketType.multiple) return systemFor(active - 1, from)
    if (active === 2 && !isSimple) return { type: TicketType.simple, warning: texts.oneLeft }
  }
  // A ticket that is still to be made has id 0 and starts as simple.
  return { type: Id === 0 ? TicketType.simple : type }
}

async function systemFor(selections: number, from: Reader): Promise<NewType> {
  const fitting = (await GetLocalMultipleBetTypes(from)).find((system) => system.CountSelections === selections)
  return fitting
    ? { type: TicketType.multiple, system: fitting.MultipleBetTypeId }
    : { type: TicketType.combined, warning: texts.noSystem }
}

/** For a line that is switched on again, only those that are on count; for a new one, all. */
async function holdsOtherOutcomeOfEvent(change: SelectionChange, isSwitchedOff: boolean, from: Reader) {
  const others = sql`WHERE "LocalTicketId" = ${change.LocalTicket_selected.Id}
    AND "Event_GlobalId" = ${change.Event_GlobalId}
    AND "SelectedOutcome_GlobalId" <> ${change.SelectedOutcome_GlobalId}`
  // With A1 and A2 both off, switching A1 on finds A2 but passes over it; adding a new A3 would be
  // stopped by either.
  return (await selectionTable.select(others, from)).some((other) => other.IsActive || !isSwitchedOff)
}
