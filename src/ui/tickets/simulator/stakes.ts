import { BetAmountText } from '@/betting/model/bet-amount'
import { call } from '@/platform/backend/call'
import { List } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'

export interface BetAmount_Str {
  /** In whole euros. */
  AmountId: number
  AmountFormatted: string
}

export async function GetBetAmounts(): Promise<BetAmount_Str[]> {
  const page = await call(
    'Kstrin_Bets_MCW/TicketFlow/TicketSimulator_MB/ScreenDataSetGetBetAmounts',
    { MaxRecords: 50, StartIndex: 0 },
    record({ List: List(BetAmountText) }),
  )
  return page.List.map(({ BetAmount, AmountFormatted }) => ({ AmountId: BetAmount.Amount, AmountFormatted }))
}
