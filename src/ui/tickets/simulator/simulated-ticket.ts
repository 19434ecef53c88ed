import type { LocalMultipleBetType } from '@/betting/model/multiple-bet-type'
import type { TicketEvents_Str } from '@/betting/model/ticket-lines'
import { TicketType } from '@/betting/model/ticket-type'
import { activeOutcomesOf, outcomesOf } from '@/tickets/operations/outcome-lists'
import { Ticket_GetExpirationDateTime } from '@/tickets/store/bet-deadline'
import { Ticket_GetSelectableTicketTypes } from '@/tickets/store/selectable-types'
import { Ticket_ValidateErrors } from '@/tickets/store/ticket-errors'
import type { LocalTicket } from '@/tickets/store/ticket-tables'
import { totalStake } from '@/tickets/store/total-stake'
import { CalculateTotalPrices, possibleWinnings } from '@/tickets/store/winnings'

/** What the row doesn't tell: the ticket's lines as the server last sent them, and the systems on offer. */
export interface Offer {
  lines: readonly TicketEvents_Str[]
  systems: readonly LocalMultipleBetType[]
}

export type SimulatedTicket = ReturnType<typeof simulate>

/** All that the simulator shows of a ticket. The bet itself comes from the row, as that of a QR code does. */
export function simulate(row: LocalTicket, offer: Offer) {
  const lines = linesOf(row, offer.lines)
  const active = lines.filter((line) => line.IsSelected)
  const fittingSystems = offer.systems.filter((system) => system.CountSelections === active.length)
  const system = systemOf(row, fittingSystems)
  const sums = Ticket_CalcAmounts(row, active, system)
  return {
    row,
    offer,
    lines,
    /** Without all its lines a ticket has no sums worth showing. */
    isComplete: hasAllLines(row, offer.lines),
    fittingSystems,
    system,
    lacksSystem: row.TicketTypeId === TicketType.multiple && !system,
    selectableTypes: selectableTypes(lines, fittingSystems),
    deadline: Ticket_GetExpirationDateTime(lines),
    ...sums,
    ...Ticket_ValidateErrors({ ...row, TicketEvents_Str_List: lines, TotalWins: sums.PotentialWins }),
  }
}

export function hasAllLines(row: LocalTicket, answered: readonly TicketEvents_Str[]): boolean {
  return outcomesOf(row).every((id) => answered.some((line) => line.SelectedOutcome_GlobalId === id))
}

// Which of them the ticket holds, and which are switched on, may have changed since the server was asked.
function linesOf(row: LocalTicket, answered: readonly TicketEvents_Str[]): TicketEvents_Str[] {
  const active = activeOutcomesOf(row)
  return outcomesOf(row).flatMap((id) => {
    const line = answered.find((each) => each.SelectedOutcome_GlobalId === id)
    if (!line) return []
    const IsSelected = active.includes(id)
    // A line that stays the same object isn't drawn again.
    return line.IsSelected === IsSelected ? line : { ...line, IsSelected }
  })
}

/** The stored system stays while it fits. */
function systemOf(row: LocalTicket, fitting: LocalMultipleBetType[]) {
  if (row.TicketTypeId !== TicketType.multiple) return undefined
  return fitting.find((system) => system.MultipleBetTypeId === row.MultipleBetTypeId) ?? fitting[0]
}

function Ticket_CalcAmounts(row: LocalTicket, active: TicketEvents_Str[], system?: LocalMultipleBetType) {
  const bet = {
    TicketTypeId: row.TicketTypeId,
    BaseAmount: row.BaseAmountId,
    MultipleBetTypeId: system?.MultipleBetTypeId,
    CountSelections: active.length,
    MarketPriceLists: active.map((line) => line.SelectedOutcome_Price),
  }
  return {
    TotalPrice: CalculateTotalPrices(bet.MarketPriceLists),
    TotalAmount: totalStake(bet, system?.CountCombinations),
    PotentialWins: possibleWinnings(bet),
  }
}

function selectableTypes(lines: TicketEvents_Str[], systems: LocalMultipleBetType[]): string[] {
  const may = Ticket_GetSelectableTicketTypes({ LocalMultipleBetTypeList: systems, TicketEvents_Str: lines })
  return [
    may.SimpleIsSelectable && TicketType.simple,
    may.CombinedIsSelectable && TicketType.combined,
    may.MultipleIsSelectable && TicketType.multiple,
  ].filter((type) => type !== false)
}
