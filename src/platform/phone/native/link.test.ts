/*
 * Checks that scheme and host match in either case, the fragment is cut, and a doubled slash or a
 * link inside another address gives nothing.
 */
import { expect, test } from 'vitest'
import { addressOfLink } from './link'

test.each([
  ['kestrin://app/Kestrin/HomeScreen', '/Kestrin/HomeScreen'],
  ['KESTRIN://App/Kestrin/EventDetail?Id=a%26b&From=/x#top', '/Kestrin/EventDetail?Id=a%26b&From=/x'],
  ['kestrin://app', undefined],
  ['kestrin://app//example.com/Kestrin/HomeScreen', undefined],
  ['https://example.com/?to=kestrin://app/Kestrin/HomeScreen', undefined],
])('%s', (link, address) => expect(addressOfLink(link)).toBe(address))
