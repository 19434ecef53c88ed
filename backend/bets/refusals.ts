import { BetAmount } from '@/betting/model/bet-amount'
import { EventMarketStatus } from '@/betting/model/event-market-status'
import { marketTypeLabel } from '@/betting/model/market-type-labels'
import { multipleBetSystem } from '@/betting/model/multiple-bet-type'
import { TicketType } from '@/betting/model/ticket-type'
import { Ticket_GetBetRules } from '@/tickets/store/bet-limits'
import { limitTexts } from '@/tickets/store/ticket-errors'
import {
  Ticket_FormatMessage_RetailSalesClosed,
  Ticket_FormatMessage_SuspendedEvents,
  Ticket_FormatMessage_SuspendedMarkets,
  Ticket_FormatMessage_SuspendedPrognostics,
} from '@/tickets/store/unavailable-texts'
import { CalculateTotalPrices, possibleWinnings } from '@/tickets/store/winnings'
import type { Catalogue, Selection } from '../catalogue'

export interface Bet {
  /** The switched-on ones. */
  outcomeIds: string[]
  type: string
  stake: number
  multipleType: string
}

/** `false` when it does not hold. */
type Reason = string | false

const { MinOddValue, MaxOddValue, MaxPrizeValue } = Ticket_GetBetRules()

/** Why the bet is not accepted, in the customer's words. Empty when it is. */
export function refusalsOf(bet: Bet, catalogue: Catalogue): string[] {
  const selections = bet.outcomeIds.flatMap((id) => catalogue.selection(id) ?? [])
  const missing = [
    bet.outcomeIds.length === 0 && 'O bilhete não tem prognósticos ativos.',
    selections.length < bet.outcomeIds.length &&
      'Um dos prognósticos já não existe. Por favor, elimine-o do seu bilhete.',
  ]
  const { unavailable, available } = sortOut(selections, catalogue)
  const malformed = faultsOfForm(bet, selections)
  // Totals mean something only for a whole bet.
  const isWhole = ![...missing, ...malformed].some(Boolean)

  const reasons = [
    ...missing,
    ...unavailable,
    ...malformed,
    bet.type === TicketType.simple &&
      available.some(({ outcome }) => outcome.price < MinOddValue) &&
      limitTexts.oddTooLow,
    ...(isWhole ? brokenLimits(bet, selections) : []),
  ]
  return [...new Set(reasons.filter((reason) => reason !== false))]
}

const availabilityChecks: ((selection: Selection, catalogue: Catalogue) => Reason)[] = [
  ({ event }, catalogue) => catalogue.hasSaleClosed(event) && Ticket_FormatMessage_RetailSalesClosed([event.code]),
  ({ event }, catalogue) => catalogue.isSuspended(event) && Ticket_FormatMessage_SuspendedEvents([event.code]),
  ({ event, market }) =>
    market.state === EventMarketStatus.suspended &&
    Ticket_FormatMessage_SuspendedMarkets({
      AuxEventCode_List: [event.code],
      AuxMarketTypes_List: [marketTypeLabel(market.type)],
    }),
  ({ event, market, outcome }) =>
    outcome.state !== 'open' &&
    Ticket_FormatMessage_SuspendedPrognostics({
      EventCodes_List: [event.code],
      Prognostics_List: [`${marketTypeLabel(market.type)} - ${outcome.label}`],
    }),
]

/** A selection gives the first reason that holds for it; the reasons come in the order of the checks. */
function sortOut(selections: Selection[], catalogue: Catalogue) {
  const unavailable: Reason[] = []
  let available = selections
  for (const check of availabilityChecks) {
    const reasons = available.map((selection) => check(selection, catalogue))
    unavailable.push(...reasons)
    available = available.filter((_, index) => !reasons[index])
  }
  return { unavailable, available }
}

function faultsOfForm({ type, stake, multipleType, outcomeIds }: Bet, selections: Selection[]): Reason[] {
  const system = type === TicketType.multiple ? multipleBetSystem(multipleType) : undefined
  const isKnownType = type === TicketType.simple || type === TicketType.combined || system !== undefined
  const hasEventTwice = new Set(selections.map(({ event }) => event.id)).size < selections.length
  return [
    !(isKnownType && Object.values<number>(BetAmount).includes(stake)) && 'O bilhete não é válido.',
    (type === TicketType.combined || type === TicketType.multiple) &&
      hasEventTwice &&
      'Só é possível um prognóstico por evento neste tipo de aposta.',
    system !== undefined &&
      system.n !== outcomeIds.length &&
      'O tipo de aposta múltipla não corresponde ao número de prognósticos.',
  ]
}

function brokenLimits({ type, stake, multipleType }: Bet, selections: Selection[]): Reason[] {
  const odds = selections.map(({ outcome }) => outcome.price)
  const isCombined = type === TicketType.combined
  const winnings = possibleWinnings({
    TicketTypeId: type,
    BaseAmount: stake,
    MultipleBetTypeId: multipleType,
    MarketPriceLists: odds,
  })
  return [
    isCombined && CalculateTotalPrices(odds) < MinOddValue && limitTexts.totalOddTooLow,
    isCombined && CalculateTotalPrices(odds) > MaxOddValue && limitTexts.totalOddTooHigh,
    winnings > MaxPrizeValue && limitTexts.prizeTooHigh,
  ]
}
