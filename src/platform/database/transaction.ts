import { DatabaseException } from '@/platform/exceptions'
import { log } from '@/platform/log'
import { queue } from '@/platform/queue'
import type { Tx } from './database'
import type { Driver } from './driver'
import { idleWatch } from './idle-watch'
import { asDatabaseWork, queryRows } from './statements'

const IDLE_LIMIT_MS = 5000

export async function runTransaction<T>(driver: Driver, change: (tx: Tx) => Promise<T>): Promise<T> {
  await asDatabaseWork(() => driver.begin())

  const undo: (() => void)[] = []
  const inTurn = queue()
  let isOpen = true
  let abandon: (error: Error) => void
  const abandoned = new Promise<never>((_, reject) => (abandon = reject))
  const watch = idleWatch(IDLE_LIMIT_MS, () =>
    abandon(
      new DatabaseException('A transaction ran no statement for 5 seconds: does it wait for `db` in place of `tx`?'),
    ),
  )

  function checkOpen() {
    if (!isOpen) throw new DatabaseException('The transaction has ended')
  }

  async function statement<R>(work: () => Promise<R>) {
    checkOpen()
    return inTurn(() => watch.during(work))
  }

  const tx: Tx = {
    query: (query, type) => statement(() => queryRows(driver, query, type)),
    run: ({ text, values }) => statement(() => asDatabaseWork(() => driver.run(text, values))),
    onRollback(step) {
      checkOpen()
      undo.push(step)
    },
  }

  try {
    const result = await Promise.race([change(tx), abandoned])
    isOpen = false
    await inTurn(() => asDatabaseWork(() => driver.commit()))
    return result
  } catch (error) {
    isOpen = false
    await inTurn(() => driver.rollback()).catch((failure: unknown) => log.error('Database', failure))
    for (const step of undo.reverse()) step()
    throw error
  } finally {
    watch.stop()
  }
}
