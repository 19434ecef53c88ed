/*
 * Keeps settings in a table and mirrors them in a reactive map. Reads touch only the map, which
 * loadVariables fills; writes go to the map first and then to the table, within the caller's
 * transaction.
 */
import { shallowReactive } from 'vue'
import { Text, type Scalar } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'
import type { Reader, Tx } from './database'
import { table } from './table'

/** A setting that outlives the run. Reading is immediate and reactive. */
export interface Variable<T> {
  get(): T
  /** Shows at once, and is taken back if the transaction fails. */
  set(value: T, tx: Tx): Promise<void>
}

const variableTable = table('ClientVariable', record({ Name: Text, Json: Text }), { key: 'Name' })
const mirror = shallowReactive(new Map<string, unknown>())

export function variable<T>(name: string, kind: Scalar<T>): Variable<T> {
  const get = () => (mirror.get(name) as T | undefined) ?? kind.create()
  return {
    get,
    async set(value, tx) {
      const before = get()
      // Compares by identity: an object changed in place and passed again is not saved.
      if (value === before) return
      // Registered before the map changes: if the transaction has ended this throws, and the old
      // value stays.
      tx.onRollback(() => mirror.set(name, before))
      mirror.set(name, value)
      await variableTable.save({ Name: name, Json: JSON.stringify(value) }, tx)
    },
  }
}

export async function loadVariables(from: Reader): Promise<void> {
  const rows = await variableTable.all(from)
  mirror.clear()
  for (const { Name, Json } of rows) mirror.set(Name, JSON.parse(Json))
}
