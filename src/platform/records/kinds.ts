import { NO_DAY, NO_INSTANT, NO_TIME } from '@/platform/time/instant'
import type { Day, Instant, TimeOfDay } from '@/platform/time/instant'
import { readDay, readInstant, readTimeOfDay } from '@/platform/time/reading'
import { bytesOfBase64 } from './base64'

/** The type of a field. A value has one form in a record, in the database and in what the app sends. */
export interface Kind<T> {
  /** The field's default. */
  create(): T
  /**
   * Takes a value from outside in any form that can mean only one thing. One that is missing, or null, takes the
   * default; one of another type throws.
   */
  read(value: unknown, path?: string): T
}

/** A kind that a column can hold. */
export interface Scalar<T> extends Kind<T> {
  readonly column: 'TEXT' | 'INTEGER' | 'BOOLEAN' | 'REAL' | 'BLOB'
  /** The type's own default, whatever the field's. */
  readonly none: T
  withDefault(value: T): Scalar<T>
}

export type ValueOf<K> = K extends Kind<infer T> ? T : never

/** Names the place but never the value, which may be a token. */
export class WrongType extends Error {
  override name = 'WrongType'

  constructor(path: string, expected: string) {
    super(`${path || 'The value'} is not ${expected}`)
  }
}

export const isMissing = (value: unknown): value is null | undefined => value === undefined || value === null

function scalar<T>(
  expected: string,
  column: Scalar<T>['column'],
  none: T,
  accept: (value: unknown) => T | undefined,
  initial = none,
): Scalar<T> {
  return {
    column,
    none,
    create: () => initial,
    withDefault: (value) => scalar(expected, column, none, accept, value),
    read(value, path = '') {
      if (isMissing(value)) return initial
      const accepted = accept(value)
      if (accepted === undefined) throw new WrongType(path, expected)
      return accepted
    },
  }
}

function text<T>(read: (text: string) => T | undefined) {
  return (value: unknown) => (typeof value === 'string' ? read(value) : undefined)
}

const NUMBER = /^-?\d+(\.\d+)?$/

function number(fits: (value: number) => boolean) {
  return (value: unknown) => {
    const given = typeof value === 'string' && NUMBER.test(value) ? Number(value) : value
    return typeof given === 'number' && fits(given) ? given : undefined
  }
}

const boolean = (value: unknown) => (typeof value === 'boolean' ? value : undefined)
const thirtyTwoBits = number((value) => (value | 0) === value)

export const Text = scalar<string>('a text', 'TEXT', '', text(String))
export const Bool = scalar<boolean>('a Boolean', 'BOOLEAN', false, boolean)
export const Integer = scalar<number>('an integer of 32 bits', 'INTEGER', 0, thirtyTwoBits)
export const LongInteger = scalar<number>('an integer below 2^53', 'INTEGER', 0, number(Number.isSafeInteger))
/** Money and odds. Calculate with exact decimals, never with `*` and `+`. */
export const Decimal = scalar<number>('a decimal', 'REAL', 0, number(Number.isFinite))
export const DateTime = scalar<Instant>('an instant', 'TEXT', NO_INSTANT, text(readInstant))
export const DateOnly = scalar<Day>('a day', 'TEXT', NO_DAY, text(readDay))
export const Time = scalar<TimeOfDay>('a time of day', 'TEXT', NO_TIME, text(readTimeOfDay))
export const Binary = scalar<Uint8Array>('base64 text', 'BLOB', new Uint8Array(), text(bytesOfBase64))

/** For a value whose absence means something: `undefined` when it didn't come. */
export function Optional<T>(kind: Kind<T>): Kind<T | undefined> {
  return { create: () => undefined, read: (value, path) => (isMissing(value) ? undefined : kind.read(value, path)) }
}

export function List<T>(item: Kind<T>): Kind<T[]> {
  return {
    create: () => [],
    read(value, path = '') {
      if (isMissing(value)) return []
      if (!Array.isArray(value)) throw new WrongType(path, 'a list')
      return value.map((element, index) => item.read(element, `${path}[${index}]`))
    },
  }
}
