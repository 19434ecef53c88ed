import { Text } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'
import { connect, type Reader } from './database'
import type { Driver } from './driver'
import { sql } from './sql'
import { declaredTables } from './table'
import { loadVariables } from './variables'

export interface Progress {
  Completed: number
  Total: number
}

/** Creates the tables, adds missing columns and loads the variables. Until then every query waits. */
export function openDatabase(driver: Driver, onProgress?: (progress: Progress) => void): Promise<void> {
  return connect(driver, async (tx) => {
    const columns = await storedColumns(tx)
    const upgrade = declaredTables.flatMap((table) => table.upgradeFrom(columns.get(table.name)))
    const steps = [...upgrade.map((statement) => () => tx.run(statement)), () => loadVariables(tx)]
    for (const [index, step] of steps.entries()) {
      await step()
      onProgress?.({ Completed: index + 1, Total: steps.length })
    }
  })
}

/** The names of the columns, by table. One question for all: on a phone each would cross the bridge. */
async function storedColumns(from: Reader) {
  const tables = await from.query(
    sql`SELECT stored.name AS name, group_concat(field.name) AS columns
        FROM sqlite_master AS stored, pragma_table_info(stored.name) AS field
        WHERE stored.type = 'table' GROUP BY stored.name`,
    record({ name: Text, columns: Text }),
  )
  return new Map(tables.map(({ name, columns }) => [name, columns.split(',')]))
}
