import { getCurrentScope, onScopeDispose } from 'vue'
import { queue } from '@/platform/queue'
import type { RecordType, Row, ScalarFields } from '@/platform/records/record'
import type { Driver, RunResult } from './driver'
import { Follower } from './followers'
import type { Sql } from './sql'
import { queryRows } from './statements'
import { runTransaction } from './transaction'

export interface Reader {
  query<F extends ScalarFields>(statement: Sql, row: RecordType<F>): Promise<Row<F>[]>
}

export interface Tx extends Reader {
  run(statement: Sql): Promise<RunResult>
  /** Takes back something in memory if the transaction fails. */
  onRollback(undo: () => void): void
}

let driver: Driver
let markOpened: () => void

/** Tables stand and variables are loaded. Queries wait for it by themselves; who reads a variable at start-up must. */
export const databaseOpened = new Promise<void>((resolve) => (markOpened = resolve))

const inTurn = queue(databaseOpened)
const followers = new Set<Follower>()
const unqueued: Reader = { query: (statement, row) => queryRows(driver, statement, row) }

/** Reads outside a transaction. Inside one it would wait for itself: use `tx`. */
export const db: Reader = { query: (statement, row) => inTurn(() => unqueued.query(statement, row)) }

/** One change of the user's data: all of it or nothing. Dialogs and back-end calls stay outside. */
export function transaction<T>(change: (tx: Tx) => Promise<T>): Promise<T> {
  return inTurn(async () => {
    const changedTables = new Set<string>()
    try {
      return await runTransaction(driver, change, changedTables)
    } finally {
      for (const follower of followers) if (follower.isBehind(changedTables)) await follower.catchUp(unqueued)
    }
  })
}

/**
 * Keeps something in memory in step with the store: `follow` runs now, and after every transaction that changed a
 * table which it read through `from`; if it read none, after every transaction. Called by a component, it ends with it.
 */
export function followStore(follow: (from: Reader) => Promise<void>): Pick<Follower, 'distrust'> {
  const follower = new Follower(follow)
  followers.add(follower)
  if (getCurrentScope()) onScopeDispose(() => followers.delete(follower))
  void inTurn(() => follower.catchUp(unqueued))
  return follower
}

/** `prepare` has the database to itself, before anyone who waits. */
export async function connect(opened: Driver, prepare: (tx: Tx) => Promise<void>): Promise<void> {
  await runTransaction(opened, prepare)
  driver = opened
  markOpened()
}
