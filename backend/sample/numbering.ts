import { DAY, type Day } from '@/platform/time/instant'

/** From yesterday to a week from now. */
export const CATALOGUE_DAYS = 9

export const daysSince1970 = (day: Day) => Date.parse(day) / DAY

/** From 0. Codes and ids that go round with it never meet within one catalogue. */
export const turnOf = (day: Day) => daysSince1970(day) % CATALOGUE_DAYS

export const digits = (number: number, length: number) => String(number).padStart(length, '0')
