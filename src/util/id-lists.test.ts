import { expect, test } from 'vitest'
import { addId, CheckIfIdIsFavorite, removeId } from './id-lists'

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
  ['', 'a', 'a', ''],
  ['a', 'a', 'a', ''],
  ['ab,a,ba', 'a', 'ab,a,ba', 'ab,ba'],
  ['ab,b', 'a', 'ab,b,a', 'ab,b'],
  ['a', '', 'a', 'a'],
])('"%s" with "%s" is "%s", without it "%s"', (list, id, added, removed) => {
  expect([addId(list, id), removeId(list, id)]).toEqual([added, removed])
})
