import { instantAt, isDay, isInstant, NO_INSTANT, NO_TIME, type Day, type Instant, type TimeOfDay } from './instant'
import { lisbonDay, lisbonInstant } from './lisbon'

const MOMENT = /^(\d{4}-\d\d-\d\d)[T ](\d\d:\d\d:\d\d)(?:\.\d+)?(Z|[+-]\d\d:?\d\d)?$/

/** A moment as others write it. Without a zone it is Lisbon's. */
export function readInstant(text: string): Instant | undefined {
  return isInstant(text) ? text : readMoment(text)?.instant
}

/** A time behind the day is midnight, in some zone. */
export function readDay(text: string): Day | undefined {
  if (isDay(text)) return text
  const moment = readMoment(text)
  return moment && (moment.time === NO_TIME ? moment.day : lisbonDay(moment.instant))
}

function readMoment(text: string) {
  const [, day, time, zone] = (MOMENT.exec(text) ?? []) as unknown as [string, Day, TimeOfDay, string?]
  const inUTC = `${day}T${time}Z`
  if (!isInstant(inUTC)) return undefined
  if (inUTC === NO_INSTANT || !zone) return { day, time, instant: lisbonInstant(day, time) }
  return { day, time, instant: instantAt(Date.parse(`${day}T${time}${zone}`)) }
}
