import { expect, test } from 'vitest'
import { addressOf, screens, type ScreenName } from '@/app/core/addresses'
import { destinationOf } from './destinations'

test('every address has its screen', () => {
  const names = Object.keys(screens) as ScreenName[]
  // Only another name for the home screen, which opens in its place.
  expect(names.filter((name) => !destinationOf(addressOf(name, {})))).toEqual(['DefaultHome'])
})
