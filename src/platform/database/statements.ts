/*
 * Sends a query to the driver and builds typed records from the rows that come back. Failures of
 * the driver are passed on as a `DatabaseException` with the first error as their cause.
 */
import { DatabaseException, messageOf } from '@/platform/exceptions'
import type { RecordType, Row, ScalarFields } from '@/platform/records/record'
import type { Driver } from './driver'
import type { Sql, SqlValue } from './sql'

export interface Reader {
  query<F extends ScalarFields>(statement: Sql, row: RecordType<F>): Promise<Row<F>[]>
}

export async function asDatabaseWork<T>(work: () => Promise<T>): Promise<T> {
  try {
    return await work()
  } catch (error) {
    // One that is already of this kind, such as `DatabaseInUse`, keeps its class.
    throw error instanceof DatabaseException ? error : new DatabaseException(messageOf(error), { cause: error })
  }
}

export async function queryRows<F extends ScalarFields>(driver: Driver, statement: Sql, type: RecordType<F>) {
  const rows = await asDatabaseWork(() => driver.query(statement.text, statement.values))
  return rows.map((stored) => readRow(stored, type))
}

function readRow<F extends ScalarFields>(stored: Record<string, SqlValue>, type: RecordType<F>): Row<F> {
  const row: Record<string, unknown> = {}
  for (const [name, kind] of Object.entries(type.fields)) {
    const value = stored[name]
    // Undefined means that the query didn't select the column. A stored NULL arrives as null and
    // goes on to the next line.
    if (value === undefined) throw new DatabaseException(`The query has no column ${name}`)
    // NULL becomes false or the type's empty value, while a stored 0 or empty text in other
    // columns is kept.
    row[name] = kind.column === 'BOOLEAN' ? Boolean(value) : (value ?? kind.none)
  }
  return row as Row<F>
}
