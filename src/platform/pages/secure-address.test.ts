/*
 * Checks that only an insecure page at a plain http address without a port is sent to https, with
 * path and query kept.
 */
import { expect, test } from 'vitest'
import { secureAddressOf } from './secure-address'

test.each([
  ['http://example.org/Kestrin/EventDetail?EventCode=7', false, 'https://example.org/Kestrin/EventDetail?EventCode=7'],
  ['http://localhost/Kestrin/', true, undefined],
  ['http://192.0.2.1:5173/Kestrin/', false, undefined],
  ['capacitor://localhost/', false, undefined],
])('%s, secure: %s, leads to %s', (address, isSecure, expected) => {
  expect(secureAddressOf(address, isSecure)).toBe(expected)
})
