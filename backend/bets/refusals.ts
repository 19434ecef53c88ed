/*
 * Collects the reasons why a bet cannot be accepted, from ids that no longer exist to limits on
 * odds and prize. The ids are looked up in the catalogue first; the selections found then go
 * through the checks of availability and of form. Limits on the total come last and only for a bet
 * with nothing missing or malformed. Each check gives a text or `false`, and `refusalsOf` drops
 * the `false` ones at the end.
 */
import { BetAmount } from '@/betting/model/bet-amount'
import { EventMarketStatus } from '@/betting/model/event-market-status'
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
import { marketTypeLabel } from '../model/market-type-labels'
import type { QRCodeGeneration_Str, QRCodeGenerationSelection_Str } from '../model/tickets'
import { multipleBetTypeRows, ticketTypeRows } from '../sample/bet-types'

export interface Bet extends QRCodeGeneration_Str {
  /** The switched-on ones. */
  outcomeIds: string[]
}

/** `false` when it does not hold. */
type Reason = string | false

const { MinOddValue, MaxOddValue, MaxPrizeValue } = Ticket_GetBetRules()

/** Why the bet is not accepted, in the customer's words. Empty when it is. */
export function refusalsOf(bet: Bet, catalogue: Catalogue): string[] {
  // Ids that are not found drop out here, so a shorter list than `outcomeIds` means that something
  // is missing.
  const selections = bet.outcomeIds.flatMap((id) => catalogue.selection(id) ?? [])
  const missing = [
    bet.outcomeIds.length === 0 && 'O bilhete não tem prognósticos ativos.',
    selections.length < bet.outcomeIds.length &&
      'Um dos prognósticos já não existe. Por favor, elimine-o do seu bilhete.',
  ]
  const { unavailable, available } = sortOut(selections, catalogue)
  const malformed = faultsOfForm(bet, selections.map(rowOf))
  // Totals mean something only for a whole bet.
  const isWhole = ![...missing, ...malformed].some(Boolean)

  // This is the order in which the customer sees the reasons. The lowest odd of a simple bet is
  // checked only for available selections, so a suspended one is not refused for its odd as well.
  const reasons = [
    ...missing,
    ...unavailable,
    ...malformed,
    bet.TicketTypeId === TicketType.simple &&
      available.some(({ outcome }) => outcome.price < MinOddValue) &&
      limitTexts.oddTooLow,
    ...(isWhole ? brokenLimits(bet, selections) : []),
  ]
  // Two selections can give the same text, for example when both belong to one suspended event.
  // The set keeps the first.
  return [...new Set(reasons.filter((reason) => reason !== false))]
}

/**
 * Goes from the widest cause to the narrowest: event, market, outcome. The order matters, because
 * a selection that fails one check does not reach the next.
 */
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
    // With selections A, B and C, where A's sale is closed and C's outcome is suspended, the first
    // check gives [text, false, false] and leaves B and C. The last check gives C's text and
    // leaves only B as available.
    const reasons = available.map((selection) => check(selection, catalogue))
    unavailable.push(...reasons)
    // `reasons` has the same order as the old `available`, so the index still fits while
    // filtering.
    available = available.filter((_, index) => !reasons[index])
  }
  return { unavailable, available }
}

function rowOf({ event, market, outcome }: Selection): QRCodeGenerationSelection_Str {
  return {
    EventCode: Number(event.code),
    OutcomeCode: Number(outcome.code),
    ModalityId: event.sport,
    MarketTypeId: market.type,
    MarketType_CountOutcomes: market.outcomes.length,
  }
}

function faultsOfForm(bet: Bet, rows: QRCodeGenerationSelection_Str[]): Reason[] {
  const type = ticketTypeRows.find(({ Id }) => Id === bet.TicketTypeId)
  const isMultiple = bet.TicketTypeId === TicketType.multiple
  // Only a multiple bet has a system; for other types `MultipleBetTypeId` is ignored.
  const system = isMultiple ? multipleBetTypeRows.find(({ Id }) => Id === bet.MultipleBetTypeId) : undefined
  const isKnownType = (isMultiple ? system : type) !== undefined
  // Codes 101, 101 and 205 make a set of two for three rows, so one event is there twice.
  const hasEventTwice = new Set(rows.map((row) => row.EventCode)).size < rows.length
  // The stake must be one of the listed amounts, not just lie between them. An unknown type gives
  // the first text only, as the two later checks need a row that was found.
  return [
    !(isKnownType && Object.values<number>(BetAmount).includes(bet.BaseAmount)) && 'O bilhete não é válido.',
    type?.AllowOneBetPerEvent === true &&
      hasEventTwice &&
      'Só é possível um prognóstico por evento neste tipo de aposta.',
    system !== undefined &&
      system.CountSelections !== bet.outcomeIds.length &&
      'O tipo de aposta múltipla não corresponde ao número de prognósticos.',
  ]
}

/**
 * Expects a bet that has passed the checks of form, with a selection for every id. The total odd
 * matters only for a combined bet, but the highest prize holds for all types. A value equal to a
 * limit is accepted.
 */
function brokenLimits(bet: Bet, selections: Selection[]): Reason[] {
  const odds = selections.map(({ outcome }) => outcome.price)
  const isCombined = bet.TicketTypeId === TicketType.combined
  const winnings = possibleWinnings({ ...bet, MarketPriceLists: odds })
  return [
    isCombined && CalculateTotalPrices(odds) < MinOddValue && limitTexts.totalOddTooLow,
    isCombined && CalculateTotalPrices(odds) > MaxOddValue && limitTexts.totalOddTooHigh,
    winnings > MaxPrizeValue && limitTexts.prizeTooHigh,
  ]
}
