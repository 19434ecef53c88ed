/*
 * Checks the comma lists: ids match whole, with case and blanks counting, so "12" is not in
 * "7,123,30" or "7, 12". An empty id is never held, not even by "7,,12".
 */
import { expect, test } from 'vitest'
import { CheckIfIdIsFavorite, removeId } from './id-lists'

test.each([
  ['7,12,30', '12', true],
  ['12', '12', true],
  ['7,123,30', '12', false],
  ['7, 12', '12', false],
  ['AB,cd', 'ab', false],
  ['', '12', false],
  ['', '', false],
  ['7,,12', '', false],
])('"%s" holds "%s": %s', (FavoriteIdList, Id, isHeld) => {
  expect(CheckIfIdIsFavorite({ FavoriteIdList, Id })).toBe(isHeld)
})

test.each([
  ['', 'a', ''],
  ['a', 'a', ''],
  ['ab,a,ba', 'a', 'ab,ba'],
  ['ab,b', 'a', 'ab,b'],
  ['a', '', 'a'],
])('"%s" without "%s" is "%s"', (list, id, removed) => {
  expect(removeId(list, id)).toBe(removed)
})
