/*
 * Works out the total odd and the possible winnings of a bet. `possibleWinnings` chooses the
 * formula by ticket type, and a type it does not know pays 0. Combined bets and systems both go
 * through `CalculateTotalPrices`, so they round alike.
 */
import { multipleBetSystem } from '@/betting/model/multiple-bet-type'
import { TicketType } from '@/betting/model/ticket-type'
import { exactProduct, exactSum, Round2Places } from '@/util/exact-amounts'

interface StakeOnOdds {
  BaseAmount: number
  MarketPriceLists: readonly number[]
}

export interface SystemOnOdds extends StakeOnOdds {
  MultipleBetTypeId?: string
}

export interface BetOnOdds extends SystemOnOdds {
  TicketTypeId: string
}

/** The total odd: the product, rounded to two places; 0 without odds. */
export function CalculateTotalPrices(MarketPriceLists: readonly number[]): number {
  return MarketPriceLists.length === 0 ? 0 : Round2Places(exactProduct(MarketPriceLists))
}

export function CalculatePotencialEarnings_Simple({ BaseAmount, MarketPriceLists }: StakeOnOdds): number {
  // Every selection is its own bet, so the odds are added: 1.5 and 2 at a stake of 2 pay 7.
  return exactSum(MarketPriceLists).times(BaseAmount).toNumber()
}

export function CalculatePotencialEarnings_Combined({ BaseAmount, MarketPriceLists }: StakeOnOdds): number {
  // The odd is rounded before the stake is applied. Odds 1.5, 1.25 and 1.5 multiply to 2.8125, so
  // a stake of 10 pays 28.1, not 28.125.
  return exactProduct([CalculateTotalPrices(MarketPriceLists), BaseAmount]).toNumber()
}

/** Each combination is a combined bet of its own, rounded by itself. */
export function systemWinnings({ BaseAmount, MarketPriceLists, MultipleBetTypeId = '' }: SystemOnOdds): number {
  const system = multipleBetSystem(MultipleBetTypeId)
  // An unknown system has no `n`, so it fails this comparison as well and pays 0.
  if (system?.n !== MarketPriceLists.length) return 0
  return exactSum(combinations(MarketPriceLists, system.k).map(CalculateTotalPrices)).times(BaseAmount).toNumber()
}

/** What a bet pays if every selection wins. */
export function possibleWinnings(bet: BetOnOdds): number {
  switch (bet.TicketTypeId) {
    case TicketType.simple:
      return CalculatePotencialEarnings_Simple(bet)
    case TicketType.combined:
      return CalculatePotencialEarnings_Combined(bet)
    case TicketType.multiple:
      return systemWinnings(bet)
    default:
      return 0
  }
}

function combinations(odds: readonly number[], size: number): number[][] {
  // One empty combination, not none: the last odd picked needs a `rest` to be joined to.
  if (size === 0) return [[]]
  // Only later odds may follow, so no set repeats: a, b, c by two gives ab, ac, bc.
  return odds.flatMap((odd, index) => combinations(odds.slice(index + 1), size - 1).map((rest) => [odd, ...rest]))
}
