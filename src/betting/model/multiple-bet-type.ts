/*
 * Holds the fixed table of multiple bets on three to five selections, looked up by id, and a
 * record for passing such a type around as a row.
 */
import { Integer, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const MultipleBetType = {
  twoOfThree: 'twoOfThree',
  twoOfFour: 'twoOfFour',
  threeOfFour: 'threeOfFour',
  twoOfFive: 'twoOfFive',
  threeOfFive: 'threeOfFive',
  fourOfFive: 'fourOfFive',
} as const

/** One bet on every combination of `k` out of the ticket's `n` selections. */
export interface MultipleBetSystem {
  id: string
  label: string
  order: number
  k: number
  n: number
  /**
   * The ways to choose `k` of `n`, n! / (k! × (n − k)!). For 2 of 4 that is 24 / (2 × 2) = 6. It
   * is written out, not calculated, so it must change together with `k` and `n`.
   */
  combinations: number
}

export const multipleBetSystems: readonly MultipleBetSystem[] = [
  { id: MultipleBetType.twoOfThree, label: '2 de 3', order: 1, k: 2, n: 3, combinations: 3 },
  { id: MultipleBetType.twoOfFour, label: '2 de 4', order: 2, k: 2, n: 4, combinations: 6 },
  { id: MultipleBetType.threeOfFour, label: '3 de 4', order: 3, k: 3, n: 4, combinations: 4 },
  { id: MultipleBetType.twoOfFive, label: '2 de 5', order: 4, k: 2, n: 5, combinations: 10 },
  { id: MultipleBetType.threeOfFive, label: '3 de 5', order: 5, k: 3, n: 5, combinations: 10 },
  { id: MultipleBetType.fourOfFive, label: '4 de 5', order: 6, k: 4, n: 5, combinations: 5 },
]

/**
 * Gives undefined for an id that isn't in the table, so callers must handle a ticket without a
 * system.
 */
export function multipleBetSystem(multipleBetTypeId: string): MultipleBetSystem | undefined {
  return multipleBetSystems.find(({ id }) => id === multipleBetTypeId)
}

export const LocalMultipleBetType = record({
  MultipleBetTypeId: Text,
  Label: Text,
  Order: Integer,
  CountSelections: Integer,
  CountCombinations: Integer,
})
export type LocalMultipleBetType = RecordOf<typeof LocalMultipleBetType>
