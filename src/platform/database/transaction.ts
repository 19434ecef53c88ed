/*
 * Runs a change as one database transaction and keeps memory in step with it. Its reads and writes
 * go through the same queue as the closing commit or rollback. Should the change, the idle watch
 * or the commit reject, the database is rolled back first, then the undo steps run, and the error
 * goes on to the caller.
 */
import { DatabaseException } from '@/platform/exceptions'
import { log } from '@/platform/log'
import { queue } from '@/platform/queue'
import type { Driver, RunResult } from './driver'
import { tablesChangedBy } from './followers'
import { idleWatch } from './idle-watch'
import type { Sql } from './sql'
import { asDatabaseWork, queryRows, type Reader } from './statements'

export interface Tx extends Reader {
  run(statement: Sql): Promise<RunResult>
  /** Takes back something in memory if the transaction fails. */
  onRollback(undo: () => void): void
}

/**
 * It begins at its first write: nobody else uses the connection meanwhile, so reading needs no transaction.
 * The tables that it writes are added to `changedTables`, also when it then fails.
 */
export async function runTransaction<T>(
  driver: Driver,
  change: (tx: Tx) => Promise<T>,
  changedTables = new Set<string>(),
): Promise<T> {
  const undo: (() => void)[] = []
  const inTurn = queue()
  let isOpen = true
  let hasBegun = false
  const watch = idleWatch('A transaction', 'tx')

  function checkOpen() {
    if (!isOpen) throw new DatabaseException('The transaction has ended')
  }

  async function statement<R>(work: () => Promise<R>) {
    checkOpen()
    return inTurn(() => watch.during(work))
  }

  async function write({ text, values }: Sql) {
    if (!hasBegun) await driver.begin()
    // Set only once begin has succeeded: if it fails, there is nothing to commit or roll back.
    hasBegun = true
    const result = await driver.run(text, values)
    for (const table of tablesChangedBy(text, result.changes)) changedTables.add(table)
    return result
  }

  const tx: Tx = {
    query: (query, type) => statement(() => queryRows(driver, query, type)),
    run: (query) => statement(() => asDatabaseWork(() => write(query))),
    onRollback(step) {
      checkOpen()
      undo.push(step)
    },
  }

  try {
    const result = await Promise.race([change(tx), watch.idle])
    // Closed before the commit is queued, so a statement that the change didn't wait for can't
    // slip in behind it.
    isOpen = false
    await inTurn(async () => hasBegun && asDatabaseWork(() => driver.commit()))
    return result
  } catch (error) {
    isOpen = false
    // A failing rollback is only logged, or it would skip the undo steps and hide the first error.
    await inTurn(async () => hasBegun && driver.rollback()).catch((failure: unknown) => log.error('Database', failure))
    // Last step first: after A became B and then C, memory goes back to B and then to A.
    for (const step of undo.reverse()) step()
    throw error
  } finally {
    watch.stop()
  }
}
