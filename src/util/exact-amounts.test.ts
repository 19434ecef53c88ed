/*
 * Checks decimal rounding, products and sums where binary numbers go wrong: 1.005 is stored
 * slightly too low, yet must give 1.01.
 */
import { expect, test } from 'vitest'
import { exactProduct, exactSum, Round2Places } from './exact-amounts'

test.each([
  [1.005, 1.01],
  [2.625, 2.63],
  [2.675, 2.68],
  [2.4025, 2.4],
  [99999.995, 100000],
])('%d rounds to %d', (value, rounded) => {
  expect(Round2Places(value)).toBe(rounded)
})

test('products and sums are right where binary numbers are not', () => {
  expect(Round2Places(exactProduct([1.1, 1.15]))).toBe(1.27)
  expect(exactSum([0.1, exactProduct([2, 0.1])]).toNumber()).toBe(0.3)
})

// The exact product lies just below 1.005 and gives 1. Turned into a number first, it would become
// 1.005 and give 1.01.
test('a long product is rounded once, from all its digits', () => {
  expect(Round2Places(exactProduct([1.005, 1.000000001, 0.999999999]))).toBe(1)
})
