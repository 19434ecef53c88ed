/*
 * Checks what a bet costs and what it can pay, with the systems stored in the database. Each case
 * runs one bet through both calculations, and the total odd is tested apart because its rounding
 * carries over into the winnings.
 */
import { beforeEach, expect, test } from 'vitest'
import { db, transaction } from '@/platform/database/database'
import { useDatabase } from '@/testing/database'
import { LocalMultipleBetType_DeleteById } from './bet-types'
import { storeSystems } from './testing/fixtures'
import { CalculatePotencialEarnings, Ticket_Calc_TotalAmount } from './ticket-amounts'
import { CalculateTotalPrices } from './winnings'

useDatabase()
beforeEach(storeSystems)

async function sums(TicketTypeId: string, MultipleBetTypeId: string, BaseAmount: number, odds: number[]) {
  const bet = { TicketTypeId, MultipleBetTypeId, BaseAmount, MarketPriceLists: odds, CountSelections: odds.length }
  return [await Ticket_Calc_TotalAmount(bet, db), await CalculatePotencialEarnings(bet, db)]
}

// The product is rounded to two places: 1.1 × 1.15 = 1.265 gives 1.27. For 1.005, a plain
// Math.round on a hundredfold would give 1, as the binary number falls just short.
test.each([
  [[], 0],
  [[1.7, 2.45], 4.17],
  [[1.1, 1.15], 1.27],
  [[1.005], 1.01],
  [[1.55, 2.35, 1.85], 6.74],
])('the total odd of %j is %d', (odds, total) => {
  expect(CalculateTotalPrices(odds)).toBe(total)
})

// Simple bets add up without rounding each odd: 2 × (1.7 + 2.45) = 8.3, while the combined bet
// pays 2 × 4.17 = 8.34. In twoOfThree the pairs give 2 × (3 + 4.5 + 6) = 27. With four odds on
// twoOfThree the cost stays 6 but nothing is paid. Types are matched by case, so "Simple" comes to
// nothing.
test.each([
  ['simple', '', 2, [1.7, 2.45], 4, 8.3],
  ['simple', '', 5, [1.55, 2.35, 1.85], 15, 28.75],
  ['simple', '', 3, [1.005], 3, 3.015],
  ['simple', '', 5, [], 0, 0],
  ['combined', '', 2, [1.7, 2.45], 2, 8.34],
  ['combined', '', 5, [1.55, 2.35, 1.85], 5, 33.7],
  ['combined', '', 100, [1.1, 1.15], 100, 127],
  ['combined', '', 5, [], 5, 0],
  ['multiple', 'twoOfThree', 2, [1.5, 2, 3], 6, 27],
  // 4.165, 1.955 and 2.8175 are rounded one by one: 4.17 + 1.96 + 2.82
  ['multiple', 'twoOfThree', 10, [1.7, 2.45, 1.15], 30, 89.5],
  ['multiple', 'twoOfFour', 1, [1.5, 2, 3, 4], 6, 39.5],
  ['multiple', 'threeOfFour', 1, [1.5, 2, 3, 4], 4, 63],
  ['multiple', 'twoOfFive', 2, [3, 3, 3, 3, 3], 20, 180],
  ['multiple', 'threeOfFive', 2, [3, 3, 3, 3, 3], 20, 540],
  ['multiple', 'fourOfFive', 2, [3, 3, 3, 3, 3], 10, 810],
  ['multiple', 'twoOfThree', 2, [1.5, 2, 3, 4], 6, 0],
  ['multiple', '', 2, [1.5, 2, 3], 0, 0],
  ['Simple', '', 2, [1.5], 0, 0],
])('%s %s, %d € on %j, costs %d and pays %d', async (type, system, stake, odds, cost, winnings) => {
  expect(await sums(type, system, stake, odds)).toEqual([cost, winnings])
})

test('a system that the service has withdrawn costs and pays nothing', async () => {
  await transaction((tx) => LocalMultipleBetType_DeleteById('twoOfThree', tx))
  expect(await sums('multiple', 'twoOfThree', 2, [1.5, 2, 3])).toEqual([0, 0])
})
