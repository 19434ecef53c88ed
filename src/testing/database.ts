import { afterAll, beforeAll, beforeEach } from 'vitest'
import { openBrowserDriver } from '@/platform/database/browser-driver'
import { transaction } from '@/platform/database/database'
import type { Driver } from '@/platform/database/driver'
import { openDatabase } from '@/platform/database/open'
import { identifier, sql } from '@/platform/database/sql'
import { loadVariables } from '@/platform/database/variables'
import { Text } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'

const STORED_TABLES = sql`SELECT name FROM sqlite_master WHERE type = 'table'`

/** A real SQLite in memory, with the tables that the test file has imported, empty before each test. */
export function useDatabase(openDriver = () => openBrowserDriver(':memory:')) {
  let driver: Driver
  let fails: (statement: string) => boolean = () => false

  const run: Driver['run'] = async (text, values) => {
    if (fails(text)) throw new Error('disk I/O error')
    return driver.run(text, values)
  }

  const reopen = () => openDatabase(Object.assign(Object.create(driver) as Driver, { run }))

  beforeAll(async () => {
    driver = await openDriver()
    await reopen()
  })

  beforeEach(async () => {
    fails = () => false
    await transaction(async (tx) => {
      for (const { name } of await tx.query(STORED_TABLES, record({ name: Text }))) {
        await tx.run(sql`DELETE FROM ${identifier(name)}`)
      }
      await loadVariables(tx)
    })
  })

  afterAll(() => transaction(async () => {}).then(() => driver.close()))

  return {
    /** Writes whose text matches fail from now on; without an argument none does. */
    failWrites(which: RegExp | ((statement: string) => boolean) = () => false) {
      fails = which instanceof RegExp ? (statement) => which.test(statement) : which
    },
    /** As at the app's next start. */
    reopen,
  }
}
