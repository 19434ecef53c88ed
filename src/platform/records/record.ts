import { isMissing, WrongType, type Kind, type Scalar, type ValueOf } from './kinds'

export type Fields = Record<string, Kind<unknown>>
export type ScalarFields = Record<string, Scalar<unknown>>
export type Row<F extends Fields> = { [Name in keyof F]: ValueOf<F[Name]> }

/** Call it for a new record. It is a kind too, so records nest. */
export interface RecordType<F extends Fields> extends Kind<Row<F>> {
  (values?: Partial<Row<F>>): Row<F>
  readonly fields: F
}

export type RecordOf<R> = ValueOf<R>

export function record<F extends Fields>(fields: F): RecordType<F> {
  const entries = Object.entries(fields)
  // An object that grows by many fields one at a time turns into a slow dictionary; a copy of this one does not.
  const shape = Object.fromEntries(entries.map(([name]) => [name, undefined]))

  function fill(valueOf: (name: string, kind: Kind<unknown>) => unknown) {
    const row: Record<string, unknown> = { ...shape }
    for (const [name, kind] of entries) row[name] = valueOf(name, kind)
    return row as Row<F>
  }

  const make = (values: Partial<Row<F>> = {}) => fill((name, kind) => values[name] ?? kind.create())

  function read(value: unknown, path = '') {
    if (isMissing(value)) return make()
    if (typeof value !== 'object' || Array.isArray(value)) throw new WrongType(path, 'a record')
    return fill((name, kind) => kind.read((value as Record<string, unknown>)[name], path ? `${path}.${name}` : name))
  }

  return Object.assign(make, { fields, read, create: () => make() })
}
