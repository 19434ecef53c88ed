/*
 * Declares the betting calls: the current program, the lines of one or several tickets, the QR
 * code, the amounts and the suggestions. Selections go out as joined outcome ids and come back as
 * full ticket lines. Fields that several calls share are constants, so those calls can't drift
 * apart.
 */
import { endpoint } from '@/platform/backend/endpoint'
import { Binary, Bool, Integer, List, LongInteger, Optional, Text } from '@/platform/records/kinds'
import { BetAmountText } from './bet-amount'
import { STR_SuggestedBet } from './suggested-bets'
import { LocalTicket_PrognosticsList_Str, LocalTicket_WithPrognostics, TicketEvents_Str } from './ticket-lines'

/**
 * The same pair as in LocalTicket_PrognosticsList_Str, but without a ticket id, for calls about a
 * single ticket.
 */
const outcomeLists = { OutcomesGlobalId_List: Text, OutGlobalId_List_Inactive: Text }
const lines = { TicketEvents_Str_List: List(TicketEvents_Str), AllowPhysicalTicket: Bool }

export const GetCurrentActiveProgram = endpoint(
  'Kstrin_Bet_MCS/ActionGetCurrentActiveProgram',
  {},
  { ActiveProgramId: LongInteger },
)

/**
 * The list must follow the spread, since it replaces the required one from `lines`. Being
 * optional, a list that didn't come can be told from an empty one.
 */
export const GetSingleTicketEvents_byPrognostics = endpoint(
  'Kstrin_Bet_MCS/ActionGetSingleTicketEvents_byPrognostics',
  outcomeLists,
  { ...lines, TicketEvents_Str_List: Optional(List(TicketEvents_Str)) },
)

/**
 * LocalTicketId is in the request and in the answer, so lines can be matched to their ticket by id
 * instead of by position.
 */
const severalTickets = { LocalTicket_PrognosticsList: List(LocalTicket_PrognosticsList_Str) }
const linesOfSeveral = { TicketsEventsList: List(LocalTicket_WithPrognostics) }

/** The server has this action under two paths. */
export const GetMultipleTicketEvents_byPrognostics = endpoint(
  'Kstrin_Bet_MCS/ActionGetMultipleTicketEvents_byPrognostics',
  severalTickets,
  linesOfSeveral,
)
export const TicketSimulator_GetMultipleTicketEvents_byPrognostics = endpoint(
  'Kstrin_Bets_MCW/TicketFlow/TicketSimulator_MB/ActionGetMultipleTicketEvents_byPrognostics',
  severalTickets,
  linesOfSeveral,
)

/**
 * Besides the picture, the answer carries error texts and the ticket's lines, so read
 * TicketErrorList before relying on the code.
 */
export const Ticket_GenerateQRCode_Mobile = endpoint(
  'Kstrin_Bet_MCS/ActionTicket_GenerateQRCode_Mobile',
  { ...outcomeLists, TicketTypeId: Text, BaseAmount: LongInteger, MultiBetTypeId: Text },
  { QRCode_Binary: Binary, TicketErrorList: List(Text), ...lines },
)

/**
 * The first `List` is the name of the answer's field, the second the kind that describes it.
 */
export const GetBetAmounts = endpoint(
  'Kstrin_Bets_MCW/TicketFlow/TicketSimulator_MB/ScreenDataSetGetBetAmounts',
  { MaxRecords: Integer, StartIndex: Integer },
  { List: List(BetAmountText) },
)

export const GetSuggestedBetData = endpoint(
  'Kstrin_Bets_MCW/SuggestedBet/SuggestedBets_MB/DataActionGetSuggestedBetData',
  {},
  { SuggestedBetList: List(STR_SuggestedBet) },
)
