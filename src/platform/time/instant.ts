/** A moment in UTC, "2026-12-26T20:45:00Z". Instants compare and sort as text. */
export type Instant = string & { readonly kind: 'instant' }

/** A calendar day that no time zone moves, "2026-12-26". */
export type Day = string & { readonly kind: 'day' }

/** A time of day at the service, "20:45:00". */
export type TimeOfDay = string & { readonly kind: 'time of day' }

// "None" is compared as the text that it is: converted to a zone of 1900 it would no longer equal itself.
export const NO_INSTANT = '1900-01-01T00:00:00Z' as Instant
export const NO_DAY = '1900-01-01' as Day
export const NO_TIME = '00:00:00' as TimeOfDay

export const MINUTE = 60_000
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

export function instantAt(epochMilliseconds: number): Instant {
  return `${new Date(epochMilliseconds).toISOString().slice(0, 19)}Z` as Instant
}

export function millisecondsOf(instant: Instant): number {
  return Date.parse(instant)
}

export function addMinutes(instant: Instant, minutes: number): Instant {
  return instant === NO_INSTANT ? instant : instantAt(millisecondsOf(instant) + minutes * MINUTE)
}

export function addDays(day: Day, days: number): Day {
  return day === NO_DAY ? day : (instantAt(Date.parse(day) + days * DAY).slice(0, 10) as Day)
}

export function isInstant(text: string): text is Instant {
  const milliseconds = Date.parse(text)
  return !Number.isNaN(milliseconds) && instantAt(milliseconds) === text
}

export function isDay(text: string): text is Day {
  return isInstant(`${text}T00:00:00Z`)
}

export function isTimeOfDay(text: string): text is TimeOfDay {
  return isInstant(`2000-01-01T${text}Z`)
}
