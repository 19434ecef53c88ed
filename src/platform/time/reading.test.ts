/*
 * Checks that the time behind an empty day isn't shifted into Lisbon's zone.
 */
import { expect, test } from 'vitest'
import { readTimeOfDay } from './reading'

test('a time on a day before 1900 stands as it is written', () => {
  expect(readTimeOfDay('0001-01-01T08:00:00Z')).toBe('08:00:00')
})
