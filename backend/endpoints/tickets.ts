import { BetAmount, BetAmountText } from '@/betting/model/bet-amount'
import { STR_SuggestedBet } from '@/betting/model/suggested-bets'
import {
  LocalTicket_PrognosticsList_Str,
  LocalTicket_WithPrognostics,
  TicketEvents_Str,
} from '@/betting/model/ticket-lines'
import { Binary, Bool, Integer, List, LongInteger, Text } from '@/platform/records/kinds'
import { CurrencyFormat } from '@/util/formats'
import { splitIds } from '@/util/id-lists'
import { qrTextOf, qrPicture } from '../bets/qr-code'
import { refusalsOf } from '../bets/refusals'
import { suggestedBets } from '../bets/suggestions'
import { linesOf } from '../bets/ticket-lines'
import { QRCodeGeneration_Str, QRCodeRequestOrigin } from '../model/tickets'
import { firstRows } from '../rows'
import { PROGRAMME } from '../sample/schedule'
import { endpoint, type Endpoints } from './endpoint'

const outcomeLists = { OutcomesGlobalId_List: Text, OutGlobalId_List_Inactive: Text }
const lines = { TicketEvents_Str_List: List(TicketEvents_Str), AllowPhysicalTicket: Bool }

const linesOfSeveralTickets = endpoint(
  { LocalTicket_PrognosticsList: List(LocalTicket_PrognosticsList_Str) },
  { TicketsEventsList: List(LocalTicket_WithPrognostics) },
  ({ LocalTicket_PrognosticsList }, { catalogue }) => ({
    TicketsEventsList: LocalTicket_PrognosticsList.map((ticket) => ({
      LocalTicketId: ticket.LocalTicketId,
      ...linesOf(catalogue, splitIds(ticket.OutcomesGlobalId_List), splitIds(ticket.OutGlobalId_List_Inactive)),
    })),
  }),
)

const stakes = Object.values(BetAmount).map((Amount) => ({
  BetAmount: { Amount },
  AmountFormatted: CurrencyFormat({ Amount, DecimalDigits: 0 }),
}))

export const ticketEndpoints: Endpoints = {
  'Kstrin_Bet_MCS/ActionGetCurrentActiveProgram': endpoint({}, { ActiveProgramId: LongInteger }, () => ({
    ActiveProgramId: PROGRAMME,
  })),

  'Kstrin_Bet_MCS/ActionGetSingleTicketEvents_byPrognostics': endpoint(outcomeLists, lines, (ticket, { catalogue }) =>
    linesOf(catalogue, splitIds(ticket.OutcomesGlobalId_List), splitIds(ticket.OutGlobalId_List_Inactive)),
  ),

  'Kstrin_Bet_MCS/ActionGetMultipleTicketEvents_byPrognostics': linesOfSeveralTickets,
  'Kstrin_Bets_MCW/TicketFlow/TicketSimulator_MB/ActionGetMultipleTicketEvents_byPrognostics': linesOfSeveralTickets,

  'Kstrin_Bet_MCS/ActionTicket_GenerateQRCode_Mobile': endpoint(
    { ...outcomeLists, TicketTypeId: Text, BaseAmount: LongInteger, MultiBetTypeId: Text },
    { QRCode_Binary: Binary, TicketErrorList: List(Text), ...lines },
    async (ticket, { catalogue }) => {
      const switchedOff = new Set(splitIds(ticket.OutGlobalId_List_Inactive))
      const bet = {
        outcomeIds: splitIds(ticket.OutcomesGlobalId_List).filter((id) => !switchedOff.has(id)),
        ...QRCodeGeneration_Str({
          QRCodeRequestOriginId: QRCodeRequestOrigin.mobileApp,
          TicketTypeId: ticket.TicketTypeId,
          BaseAmount: ticket.BaseAmount,
          MultipleBetTypeId: ticket.MultiBetTypeId,
        }),
      }
      // First, so that the odds of more selections than a code holds are never multiplied.
      const text = qrTextOf(bet)
      const TicketErrorList = refusalsOf(bet, catalogue)
      if (TicketErrorList.length > 0) return { QRCode_Binary: Binary.none, TicketErrorList, ...linesOf(catalogue, []) }
      return { TicketErrorList, ...linesOf(catalogue, bet.outcomeIds), QRCode_Binary: await qrPicture(text) }
    },
  ),

  'Kstrin_Bets_MCW/TicketFlow/TicketSimulator_MB/ScreenDataSetGetBetAmounts': endpoint(
    { MaxRecords: Integer, StartIndex: Integer },
    { List: List(BetAmountText) },
    ({ MaxRecords, StartIndex }) => ({ List: firstRows(stakes.slice(Math.max(StartIndex, 0)), MaxRecords) }),
  ),

  'Kstrin_Bets_MCW/SuggestedBet/SuggestedBets_MB/DataActionGetSuggestedBetData': endpoint(
    {},
    { SuggestedBetList: List(STR_SuggestedBet) },
    (_, { catalogue }) => ({ SuggestedBetList: suggestedBets(catalogue) }),
  ),
}
