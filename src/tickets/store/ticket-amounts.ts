/*
 * Finds the system of a multiple bet in the database and hands the arithmetic to the functions for
 * stakes and winnings; other types are worked out without a query.
 */
import { TicketType } from '@/betting/model/ticket-type'
import type { Reader } from '@/platform/database/database'
import { GetLocalMultipleBetType } from './bet-types'
import { totalStake, type Stake } from './total-stake'
import { possibleWinnings, systemWinnings, type BetOnOdds, type SystemOnOdds } from './winnings'

// The sums of a ticket by the systems that the service offers now: one that it doesn't offer costs and pays nothing.

export async function Ticket_Calc_TotalAmount(
  stake: Stake & { MultipleBetTypeId: string },
  from: Reader,
): Promise<number> {
  if (stake.TicketTypeId !== TicketType.multiple) return totalStake(stake)
  const system = await GetLocalMultipleBetType(stake.MultipleBetTypeId, from)
  // For a system that isn't stored, the number of combinations is passed on as undefined.
  return totalStake(stake, system?.CountCombinations)
}

export async function CalculatePotencialEarnings(bet: BetOnOdds, from: Reader): Promise<number> {
  if (bet.TicketTypeId !== TicketType.multiple) return possibleWinnings(bet)
  return CalculatePotencialEarnings_Multiple(bet, from)
}

export async function CalculatePotencialEarnings_Multiple(bet: SystemOnOdds, from: Reader): Promise<number> {
  const system = await GetLocalMultipleBetType(bet.MultipleBetTypeId ?? '', from)
  // A missing system gives undefined, which equals no length, so it pays 0. The same happens when
  // the number of odds doesn't fit, such as four odds on a system for three.
  return system?.CountSelections === bet.MarketPriceLists.length ? systemWinnings(bet) : 0
}
