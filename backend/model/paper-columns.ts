import { MarketType } from '@/betting/model/market-type'

const onPaper: readonly number[] = [
  MarketType.oneXTwo_TR,
  MarketType.oneXTwo_INT,
  MarketType.oneXTwo_DV,
  MarketType.plusAndLess,
]

/** Whether the paper ticket has a column for the market type. */
export function hasPaperColumn(marketTypeId: number): boolean {
  return onPaper.includes(marketTypeId)
}
