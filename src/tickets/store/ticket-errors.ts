/*
 * Collects the reasons why a ticket can't be bet now. Only lines that are switched on are looked
 * at: first for a closed sale, then for suspensions, then for their odds, and last the winnings
 * are held against the limit. Each check gives a text or false, and the false ones are dropped at
 * the end, so the order of the checks is the order of the messages.
 */
import { EventMarketStatus } from '@/betting/model/event-market-status'
import type { TicketEvents_Str } from '@/betting/model/ticket-lines'
import { TicketType } from '@/betting/model/ticket-type'
import { now } from '@/platform/time/clock'
import { Ticket_GetBetRules } from './bet-limits'
import {
  Ticket_FormatMessage_RetailSalesClosed,
  Ticket_FormatMessage_SuspendedEvents,
  Ticket_FormatMessage_SuspendedMarkets,
  Ticket_FormatMessage_SuspendedPrognostics,
} from './unavailable-texts'
import { CalculateTotalPrices } from './winnings'

/**
 * The figures are written out in the texts, while the checks take theirs from Ticket_GetBetRules,
 * so a changed limit has to be changed in both places.
 */
export const limitTexts = {
  oddTooLow: 'Atenção! Não são aceites apostas simples cuja cota seja inferior a 1,10.',
  totalOddTooLow: 'Atenção! Não são aceites apostas cujo total de cotas seja inferior a 1,10.',
  totalOddTooHigh: 'Não são aceites apostas com um total de cotas superior a 10.000. Reformule os seus prognósticos.',
  prizeTooHigh:
    'Não são aceites apostas com ganhos possíveis iguais ou superiores a €100.000,00. Reformule os seus prognósticos.',
}

interface Bet {
  TicketEvents_Str_List: readonly TicketEvents_Str[]
  TicketTypeId: string
  TotalWins: number
}

/** Why the ticket can't be bet as it stands, in the order in which the user reads it. */
export function Ticket_ValidateErrors({ TicketEvents_Str_List, TicketTypeId, TotalWins }: Bet) {
  const lines = TicketEvents_Str_List.filter((line) => line.IsSelected)
  // Read once, so that all lines are judged by the same moment.
  const moment = now()
  // The comparison is strict: a sale that closes exactly now still counts as open.
  const closed = lines.filter((line) => line.Event_RetailSaleCloseDateTime < moment)
  const odds = lines.map((line) => line.SelectedOutcome_Price)
  const errors = [
    closed.length > 0 && Ticket_FormatMessage_RetailSalesClosed(eventCodes(closed)),
    ...suspensionErrors(lines),
    oddsError(TicketTypeId, odds),
    TotalWins > Ticket_GetBetRules().MaxPrizeValue && limitTexts.prizeTooHigh,
  ]
  return { TicketErrorList: errors.filter((error) => error !== false), AtLeastOneEventHasStarted: closed.length > 0 }
}

/**
 * Each line falls into one group at most, so it is named in a single suspension message, though it
 * may also appear among the closed events.
 */
function suspensionErrors(lines: TicketEvents_Str[]) {
  const events = lines.filter((line) => widestSuspension(line) === 'event')
  const markets = lines.filter((line) => widestSuspension(line) === 'market')
  const outcomes = lines.filter((line) => widestSuspension(line) === 'outcome')
  return [
    events.length > 0 && Ticket_FormatMessage_SuspendedEvents(eventCodes(events)),
    markets.length > 0 &&
      Ticket_FormatMessage_SuspendedMarkets({
        AuxEventCode_List: eventCodes(markets),
        AuxMarketTypes_List: markets.map((line) => line.MarketType_Label),
      }),
    outcomes.length > 0 &&
      Ticket_FormatMessage_SuspendedPrognostics({
        EventCodes_List: eventCodes(outcomes),
        Prognostics_List: outcomes.map((line) => `${line.MarketType_Label} - ${line.SelectedOutcome_Description}`),
      }),
  ]
}

/**
 * The order of the tests matters: a suspended event covers its markets, and a suspended market its
 * outcomes, so the first match is the widest.
 */
function widestSuspension(line: TicketEvents_Str) {
  if (line.IsAllMarketSuspended) return 'event'
  if (line.EventMarketStatusId === EventMarketStatus.suspended) return 'market'
  return line.SelectedOutcome_IsHidden || line.SelectedOutcome_IsSuspended ? 'outcome' : 'none'
}

/**
 * A simple bet is checked odd by odd, a combined one by its total; other types have no limit on
 * odds here.
 */
function oddsError(ticketType: string, odds: number[]) {
  const { MinOddValue, MaxOddValue } = Ticket_GetBetRules()
  if (ticketType === TicketType.simple) return odds.some((odd) => odd < MinOddValue) && limitTexts.oddTooLow
  if (ticketType !== TicketType.combined) return false
  // The total is already rounded when it is compared, so 1.095 counts as 1.1. Without lines it is
  // 0, which gives the message for a total that is too low.
  const totalOdd = CalculateTotalPrices(odds)
  if (totalOdd < MinOddValue) return limitTexts.totalOddTooLow
  return totalOdd > MaxOddValue && limitTexts.totalOddTooHigh
}

function eventCodes(lines: TicketEvents_Str[]) {
  return lines.map((line) => line.EventCode)
}
