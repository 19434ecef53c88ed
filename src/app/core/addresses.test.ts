/*
 * Checks that an address gives back the inputs it was made from, that unusable inputs fall back to
 * defaults, and that addresses outside the app are refused.
 */
import { expect, test } from 'vitest'
import { addressOf, readAddress } from './addresses'

test('inputs are encoded, and read back as they were', () => {
  const inputs = { ModalityId: 'a&b=c #?/+%', EventCode: '007' }
  expect(readAddress(addressOf('EventDetail', inputs))?.inputs).toEqual(inputs)
  expect(addressOf('HomeScreen', { HasPreviousScreen: false })).toBe('/Kestrin/HomeScreen?HasPreviousScreen=False')
})

// A bad value never makes the address fail: 1.5 is no whole number and becomes 0, and month 13
// gives 1900-01-01. Unknown inputs such as `Other` are dropped.
test.each([
  ['/Kestrin/HomeScreen', { HasPreviousScreen: true }],
  ['HomeScreen?HasPreviousScreen=fALSE', { HasPreviousScreen: false }],
  ['HomeScreen?HasPreviousScreen=perhaps&Other=1', { HasPreviousScreen: true }],
  ['AlertDetail?AlertId=501', { AlertId: 501 }],
  ['AlertDetail?AlertId=1.5', { AlertId: 0 }],
  ['FavoriteEvents?EventDate=2026-13-01', { ModalityId: '', EventDate: '1900-01-01' }],
])('%s has the inputs %j', (address, inputs) => {
  expect(readAddress(address)?.inputs).toEqual(inputs)
})

// Every plain object inherits `constructor`, so a careless lookup by name would take it for a
// screen.
test.each([
  '',
  '/Kestrin/',
  'Nowhere',
  'constructor',
  'https://example.org/Kestrin/Alerts',
  '//example.org',
  '../Alerts',
])('"%s" is no screen of ours', (address) => expect(readAddress(address)).toBeUndefined())
