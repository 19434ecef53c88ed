/*
 * Pins the exact Portuguese texts of odds, amounts, dates and times. The dates are also checked in
 * several time zones, because an instant must follow the phone's clock while a plain day must not
 * move.
 */
import { describe, expect, test } from 'vitest'
import { NO_INSTANT, type Day, type Instant } from '@/platform/time/instant'
import { useZone } from '@/testing/zone'
import * as formats from './formats'

test.each([
  [0, '0,00'],
  [1.1, '1,10'],
  [1.005, '1,01'],
  [999.99, '999,99'],
  [999.995, '1.000,00'],
  [10000, '10.000,00'],
])('the odd %d reads "%s"', (odd, text) => {
  expect(formats.GetDecimalFormatted(odd)).toBe(text)
})

// The short form drops only two nil decimals: "7,0 €" and "1,0012 €" stay whole. An amount that
// rounds to zero loses its minus sign.
test.each([
  [0, 2, '0,00 €', '0 €'],
  [1000, 2, '1.000,00 €', '1.000 €'],
  [1234.5, 2, '1.234,50 €', '1.234,50 €'],
  [1234567.05, 2, '1.234.567,05 €', '1.234.567,05 €'],
  [100, 0, '100 €', '100 €'],
  [7, 1, '7,0 €', '7,0 €'],
  [1.0012, 4, '1,0012 €', '1,0012 €'],
  [-123456, 2, '-123.456,00 €', '-123.456 €'],
  [-0.001, 2, '0,00 €', '0 €'],
])('%d euros with %d decimals read "%s", or "%s" for short', (Amount, DecimalDigits, full, short) => {
  expect(formats.CurrencyFormat({ Amount, DecimalDigits })).toBe(full)
  expect(formats.CurrencyFormatNoNilDecimals({ Amount, DecimalDigits })).toBe(short)
})

// Lisbon is on UTC in early March, so the hour stays 09. The 59 seconds are cut off, not rounded
// up to 09:06.
test.each([
  ['GetDateFormattedForCards', '05/03'],
  ['GetTimeFormatted', '09:05'],
  ['GetDateFormatted', '5 de março'],
  ['GetDateFormattedWithShortMonth', '5 de mar'],
  ['GetDateFormattedWithYear', '5 de março de 2024'],
  ['GetShortDateTimeFormatted', '5 de março, às 09:05'],
  ['GetDateTimeFormatted', '5 de março de 2024, às 09:05'],
] as const)('%s writes "%s"', async (format, text) => {
  await useZone('Europe/Lisbon')
  expect(formats[format]('2024-03-05T09:05:59Z' as Instant)).toBe(text)
})

// Numbers outside 1 to 12 give an empty text instead of an error.
test('months are counted from 1, and there are twelve', () => {
  expect([-1, 0, 1, 12, 13].map(formats.GetPortugueseMonth)).toEqual(['', '', 'janeiro', 'dezembro', ''])
})

// All four texts are the same instant, midnight UTC, which is still the old year to the west and
// already 14:00 on Kiritimati.
describe.each([
  ['Europe/Lisbon', '1 de janeiro de 2025, às 00:00'],
  ['Atlantic/Azores', '31 de dezembro de 2024, às 23:00'],
  ['America/Sao_Paulo', '31 de dezembro de 2024, às 21:00'],
  ['Pacific/Kiritimati', '1 de janeiro de 2025, às 14:00'],
])('on a phone in %s', (zone, newYear) => {
  test("an instant follows the phone's clock", async () => {
    await useZone(zone)
    expect(formats.GetDateTimeFormatted('2025-01-01T00:00:00Z' as Instant)).toBe(newYear)
  })

  // Read as UTC, the days would slip back to the evening before in the Azores and in São Paulo.
  test('a day and the empty date stay as they are', async () => {
    await useZone(zone)
    const heading = (day: Day) => `${formats.GetDateFormatted(day)} - ${formats.GetPortugueseDayOffWeek(day)}`
    expect(heading('2024-03-09' as Day)).toBe('9 de março - Sábado')
    // In the Azores this day has no midnight: the clocks jump to 01:00.
    expect(heading('2024-03-31' as Day)).toBe('31 de março - Domingo')
    expect(formats.GetDateTimeFormatted(NO_INSTANT)).toBe('1 de janeiro de 1900, às 00:00')
  })
})
