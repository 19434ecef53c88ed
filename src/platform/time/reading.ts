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
  type TimeOfDay,
} from './instant'
import { lisbonDay, lisbonInstant, lisbonTime } from './lisbon'

const MOMENT = /^(\d{4}-\d\d-\d\d)[T ]([\d:.]+)(Z|[+-]\d\d:?\d\d)?$/
const TIME = /^(\d\d:\d\d)(?:(:\d\d)(?:\.\d+)?)?$/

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

/** The day before the time is mostly a "none", 1900 or earlier, which has no zone. */
export function readTimeOfDay(text: string): TimeOfDay | undefined {
  const moment = readMoment(text)
  if (!moment) return readClock(text)
  return moment.day <= NO_DAY ? moment.time : lisbonTime(moment.instant)
}

function readMoment(text: string) {
  const [, day = '', clock = '', zone] = MOMENT.exec(text) ?? []
  const time = readClock(clock)
  if (!isDay(day) || !time) return undefined
  if (!zone || `${day}T${time}Z` === NO_INSTANT) return { day, time, instant: lisbonInstant(day, time) }
  return { day, time, instant: instantAt(Date.parse(`${day}T${time}${zone}`)) }
}

function readClock(text: string): TimeOfDay | undefined {
  const [, minutes = '', seconds = ':00'] = TIME.exec(text) ?? []
  const time = minutes + seconds
  return isTimeOfDay(time) ? time : undefined
}
