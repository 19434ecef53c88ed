import {
  instantAt,
  isDay,
  isInstant,
  isTimeOfDay,
  NO_DAY,
  NO_INSTANT,
  NO_TIME,
  type Day,
  type Instant,
} from './instant'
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
  const [, day = '', time = '', zone] = MOMENT.exec(text) ?? []
  if (!isDay(day) || !isTimeOfDay(time)) return undefined
  if (day === NO_DAY && time === NO_TIME) return { day, time, instant: NO_INSTANT }
  return { day, time, instant: zone ? instantAt(Date.parse(`${day}T${time}${zone}`)) : lisbonInstant(day, time) }
}
