import { LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/** The stakes that a ticket can have. The id is the amount in euros. */
export const BetAmount = {
  one: 1,
  two: 2,
  five: 5,
  ten: 10,
  twenty: 20,
  fifty: 50,
  seventyFive: 75,
  hundred: 100,
} as const

export const BetAmountText = record({ BetAmount: record({ Amount: LongInteger }), AmountFormatted: Text })
export type BetAmountText = RecordOf<typeof BetAmountText>
