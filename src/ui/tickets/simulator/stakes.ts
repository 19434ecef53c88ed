/*
 * Asks for the stakes on offer, 50 at most from a single page, and flattens each record to amount
 * and text.
 */
import * as tickets from '@/betting/model/ticket-endpoints'
import { call } from '@/platform/backend/call'

export interface BetAmount_Str {
  /** In whole euros. */
  AmountId: number
  AmountFormatted: string
}

export async function GetBetAmounts(): Promise<BetAmount_Str[]> {
  const page = await call(tickets.GetBetAmounts, { MaxRecords: 50, StartIndex: 0 })
  return page.List.map(({ BetAmount, AmountFormatted }) => ({ AmountId: BetAmount.Amount, AmountFormatted }))
}
