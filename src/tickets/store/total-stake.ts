import { TicketType } from '@/betting/model/ticket-type'
import { exactProduct } from '@/util/exact-amounts'

export interface Stake {
  TicketTypeId: string
  BaseAmount: number
  /** Those that are switched on. */
  CountSelections: number
}

/** What a ticket costs: the stake once for each bet that it makes. `combinations` are those of its system, if any. */
export function totalStake({ TicketTypeId, BaseAmount, CountSelections }: Stake, combinations = 0): number {
  switch (TicketTypeId) {
    case TicketType.simple:
      return exactProduct([BaseAmount, CountSelections]).toNumber()
    case TicketType.combined:
      return BaseAmount
    case TicketType.multiple:
      return exactProduct([BaseAmount, combinations]).toNumber()
    default:
      return 0
  }
}
