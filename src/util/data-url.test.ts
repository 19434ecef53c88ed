/*
 * Checks that the bytes come from between the first and second comma, and that missing or invalid
 * base64 gives none.
 */
import { expect, test } from 'vitest'
import { DataUrlToBinary } from './data-url'

test.each([
  ['data:image/png;base64,iVBORw0KGgo=', [137, 80, 78, 71, 13, 10, 26, 10]],
  ['data:text/plain,AQI=,AwQ=', [1, 2]],
  ['data:image/png;base64,', []],
  ['data:image/png;base64,?', []],
  ['AQI=', []],
])('the bytes of "%s"', (address, bytes) => {
  expect([...DataUrlToBinary(address)]).toEqual(bytes)
})
