/*
 * Writes numbers, amounts, dates and times the Portuguese way. Numbers all pass through
 * `portugueseNumber`, which rounds in decimal. Dates all pass through `onPhoneClock`, which
 * returns a `Date` whose local fields are the ones to show, so the formatters must use the local
 * getters and never the UTC ones. The longer date texts are put together from the shorter ones.
 */
import Big from 'big.js'
import { millisecondsOf, NO_INSTANT, type Day, type Instant } from '@/platform/time/instant'

// Intl is no help here: its Portuguese groups thousands with a blank, and only from 10 000 on.

export const MonthName = {
  January: 'janeiro',
  February: 'fevereiro',
  March: 'março',
  April: 'abril',
  May: 'maio',
  June: 'junho',
  July: 'julho',
  August: 'agosto',
  September: 'setembro',
  October: 'outubro',
  November: 'novembro',
  December: 'dezembro',
} as const

/**
 * Relies on the order in which `MonthName` lists its entries: a month moved there would shift the
 * names in every date.
 */
const MONTHS: string[] = Object.values(MonthName)
/**
 * Sunday comes first because `getDay()` counts from 0 for Sunday.
 */
const WEEKDAYS = ['Domingo', 'Segunda-feira', 'Terça-feira', 'Quarta-feira', 'Quinta-feira', 'Sexta-feira', 'Sábado']

interface Money {
  Amount: number
  DecimalDigits: number
}

/**
 * 1234.5 with 2 decimals becomes "1234.50", then "1234,50", then "1.234,50". The comma must
 * replace the decimal point before the grouping adds points of its own. The last pattern has no
 * `g` flag, so it takes only the digits before the comma: those of "1,0012" after it stay
 * ungrouped.
 */
function portugueseNumber(value: number, decimals: number): string {
  return Big(value)
    .round(decimals, Big.roundHalfUp)
    .toFixed(decimals)
    .replace('.', ',')
    .replace(/\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, '.'))
}

/** "1,85" */
export function GetDecimalFormatted(DecimalToFormat: number): string {
  return portugueseNumber(DecimalToFormat, 2)
}

/** "1.234,50 €" */
export function CurrencyFormat({ Amount, DecimalDigits }: Money): string {
  return `${portugueseNumber(Amount, DecimalDigits)} €`
}

/** "10 €", but "10,50 €" */
export function CurrencyFormatNoNilDecimals(money: Money): string {
  // The blank in the pattern ties it to the end of the number, so the ",00" within "1,0012 €" is
  // left alone.
  return CurrencyFormat(money).replace(',00 ', ' ')
}

/** An instant is shown in the phone's zone. A day, and the empty instant, are shown as they stand. */
function onPhoneClock(moment: Instant | Day): Date {
  // The empty instant is excluded by name, since a shift of zone could turn 1 January 1900 into
  // the last day of 1899.
  const hasZone = moment.endsWith('Z') && moment !== NO_INSTANT
  // A date and time without a zone is read as local time, so the day stays the same in every zone.
  // Where the clocks skip midnight, the result is 01:00 of that same day.
  return hasZone ? new Date(millisecondsOf(moment as Instant)) : new Date(`${moment.slice(0, 10)}T00:00:00`)
}

const twoDigits = (value: number) => String(value).padStart(2, '0')
const monthOf = (date: Date) => GetPortugueseMonth(date.getMonth() + 1)

export function GetPortugueseMonth(MonthNum: number): string {
  // Month 1 is at index 0. Month 0 or 13 finds no entry and gives an empty text.
  return MONTHS[MonthNum - 1] ?? ''
}

export function GetPortugueseDayOffWeek(day: Day): string {
  return WEEKDAYS[onPhoneClock(day).getDay()] ?? ''
}

/** "09:05" */
export function GetTimeFormatted(DateTimeIn: Instant): string {
  const date = onPhoneClock(DateTimeIn)
  return `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`
}

/** "05/03" */
export function GetDateFormattedForCards(DateTimeToFormat: Instant | Day): string {
  const date = onPhoneClock(DateTimeToFormat)
  return `${twoDigits(date.getDate())}/${twoDigits(date.getMonth() + 1)}`
}

/** "5 de março" */
export function GetDateFormatted(DateTimeToFormat: Instant | Day): string {
  const date = onPhoneClock(DateTimeToFormat)
  return `${date.getDate()} de ${monthOf(date)}`
}

export const GetDateFormattedWithLongMonth = GetDateFormatted

/** "5 de mar" */
export function GetDateFormattedWithShortMonth(DateTimeToFormat: Instant | Day): string {
  // "março" is cut to "mar", without a full stop.
  const date = onPhoneClock(DateTimeToFormat)
  return `${date.getDate()} de ${monthOf(date).slice(0, 3)}`
}

/** "5 de março de 2024" */
export function GetDateFormattedWithYear(DateTimeToFormat: Instant | Day): string {
  return `${GetDateFormatted(DateTimeToFormat)} de ${onPhoneClock(DateTimeToFormat).getFullYear()}`
}

/** "5 de março, às 18:30" */
export function GetShortDateTimeFormatted(DateTimeToFormat: Instant): string {
  return `${GetDateFormatted(DateTimeToFormat)}, às ${GetTimeFormatted(DateTimeToFormat)}`
}

/** "5 de março de 2024, às 18:30" */
export function GetDateTimeFormatted(DateTimeToFormat: Instant): string {
  return `${GetDateFormattedWithYear(DateTimeToFormat)}, às ${GetTimeFormatted(DateTimeToFormat)}`
}

/** "20240305183000", for the name of a file. */
export function timeStamp(moment: Instant): string {
  const date = onPhoneClock(moment)
  // `getMonth()` counts from 0, hence the 1 added. Each part is padded to two digits, so the
  // stamps have a fixed width and sort by time as plain text.
  const rest = [date.getMonth() + 1, date.getDate(), date.getHours(), date.getMinutes(), date.getSeconds()]
  return `${date.getFullYear()}${rest.map(twoDigits).join('')}`
}

/** The rows with which a list that people read begins. */
export function GetMaxRecords(): number {
  return 25
}
