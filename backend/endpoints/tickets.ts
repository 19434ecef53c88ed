/*
 * Pairs ticket-related endpoint definitions with the functions that work out their replies, and
 * exports the pairs as one list. Selections arrive as lists of ids packed in a string, which
 * splitIds takes apart before linesOf resolves them against the catalogue from the context. The QR
 * code reply goes further: it drops inactive selections, builds the code's text, collects
 * refusals, and only then draws the picture.
 */
import { BetAmount } from '@/betting/model/bet-amount'
import {
  GetBetAmounts,
  GetCurrentActiveProgram,
  GetMultipleTicketEvents_byPrognostics,
  GetSingleTicketEvents_byPrognostics,
  GetSuggestedBetData,
  Ticket_GenerateQRCode_Mobile,
  TicketSimulator_GetMultipleTicketEvents_byPrognostics,
} from '@/betting/model/ticket-endpoints'
import type { InputsOf } from '@/platform/backend/endpoint'
import { Binary } from '@/platform/records/kinds'
import { CurrencyFormat } from '@/util/formats'
import { splitIds } from '@/util/id-lists'
import { qrPicture, qrTextOf } from '../bets/qr-code'
import { refusalsOf } from '../bets/refusals'
import { suggestedBets } from '../bets/suggestions'
import { linesOf } from '../bets/ticket-lines'
import { QRCodeGeneration_Str, QRCodeRequestOrigin } from '../model/tickets'
import { firstRows } from '../rows'
import { PROGRAMME } from '../sample/schedule'
import { answer, type Context } from './answer'

/**
 * Serves both the plain and the simulator call for several tickets. Each result carries its
 * LocalTicketId beside its lines, so the caller can match them up, and the order of the input is
 * kept.
 */
const linesOfSeveral = (
  { LocalTicket_PrognosticsList }: InputsOf<typeof GetMultipleTicketEvents_byPrognostics>,
  { catalogue }: Context,
) => ({
  TicketsEventsList: LocalTicket_PrognosticsList.map((ticket) => ({
    LocalTicketId: ticket.LocalTicketId,
    ...linesOf(catalogue, splitIds(ticket.OutcomesGlobalId_List), splitIds(ticket.OutGlobalId_List_Inactive)),
  })),
})

/**
 * Built once when the module loads, so every request pages through the same array and must not
 * change it.
 */
const stakes = Object.values(BetAmount).map((Amount) => ({
  BetAmount: { Amount },
  AmountFormatted: CurrencyFormat({ Amount, DecimalDigits: 0 }),
}))

/**
 * In GetBetAmounts a negative StartIndex counts as 0, because slice would otherwise count from the
 * end: -2 would give the last two stakes.
 */
export const ticketAnswers = [
  answer(GetCurrentActiveProgram, () => ({
    ActiveProgramId: PROGRAMME,
  })),

  answer(GetSingleTicketEvents_byPrognostics, (ticket, { catalogue }) =>
    linesOf(catalogue, splitIds(ticket.OutcomesGlobalId_List), splitIds(ticket.OutGlobalId_List_Inactive)),
  ),

  answer(GetMultipleTicketEvents_byPrognostics, linesOfSeveral),
  answer(TicketSimulator_GetMultipleTicketEvents_byPrognostics, linesOfSeveral),

  answer(Ticket_GenerateQRCode_Mobile, async (ticket, { catalogue }) => {
    // Inactive ids are taken out of the bet itself here, whereas the list calls hand them to
    // linesOf as a separate argument. With a, b and c chosen and b inactive, the bet holds a and
    // c.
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
    // A refused bet still gets a full reply: the reasons, lines made from no selections, and an
    // empty picture.
    if (TicketErrorList.length > 0) return { QRCode_Binary: Binary.none, TicketErrorList, ...linesOf(catalogue, []) }
    return { TicketErrorList, ...linesOf(catalogue, bet.outcomeIds), QRCode_Binary: await qrPicture(text) }
  }),

  answer(GetBetAmounts, ({ MaxRecords, StartIndex }) => ({
    List: firstRows(stakes.slice(Math.max(StartIndex, 0)), MaxRecords),
  })),

  answer(GetSuggestedBetData, (_, { catalogue }) => ({ SuggestedBetList: suggestedBets(catalogue) })),
]
