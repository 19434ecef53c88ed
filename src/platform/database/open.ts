import { connect } from './database'
import type { Driver } from './driver'
import { declaredTables } from './table'
import { loadVariables } from './variables'

export interface Progress {
  Completed: number
  Total: number
}

/** Creates the tables, adds missing columns and loads the variables. Until then every query waits. */
export function openDatabase(driver: Driver, onProgress?: (progress: Progress) => void): Promise<void> {
  return connect(driver, async (tx) => {
    for (const [index, table] of declaredTables.entries()) {
      await table.bringUpToDate(tx)
      onProgress?.({ Completed: index + 1, Total: declaredTables.length })
    }
    await loadVariables(tx)
  })
}
