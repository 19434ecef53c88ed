import {
  DAY,
  HOUR,
  instantAt,
  millisecondsOf,
  NO_DAY,
  NO_INSTANT,
  NO_TIME,
  type Day,
  type Instant,
  type TimeOfDay,
} from './instant'

let hourFormat: Intl.DateTimeFormat | undefined

/** How far Lisbon's clocks are ahead of UTC: whole hours. */
function offsetAt(milliseconds: number): number {
  hourFormat ??= new Intl.DateTimeFormat('en-GB', { timeZone: 'Europe/Lisbon', hour: 'numeric', hourCycle: 'h23' })
  return ((Number(hourFormat.format(milliseconds)) - new Date(milliseconds).getUTCHours() + 24) % 24) * HOUR
}

/** The browser reads its tables at the first question, which takes a slow phone a tenth of a second. */
export function loadTimeZones(): void {
  offsetAt(0)
}

function wallClock(instant: Instant): string {
  const milliseconds = millisecondsOf(instant)
  return instantAt(milliseconds + offsetAt(milliseconds))
}

export function lisbonDay(instant: Instant): Day {
  return instant === NO_INSTANT ? NO_DAY : (wallClock(instant).slice(0, 10) as Day)
}

export function lisbonTime(instant: Instant): TimeOfDay {
  return instant === NO_INSTANT ? NO_TIME : (wallClock(instant).slice(11, 19) as TimeOfDay)
}

/** When Lisbon's clocks show this time on this day. Of an hour that comes twice, the first. */
export function lisbonInstant(day: Day, time: TimeOfDay): Instant {
  if (day === NO_DAY) return NO_INSTANT
  const shown = Date.parse(`${day}T${time}Z`)
  const before = offsetAt(shown - DAY)
  const after = offsetAt(shown + DAY)
  const offset = [before, after].find((candidate) => offsetAt(shown - candidate) === candidate) ?? before
  return instantAt(shown - offset)
}
