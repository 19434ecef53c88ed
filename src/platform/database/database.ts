import { getCurrentScope, onScopeDispose } from 'vue'
import { queue } from '@/platform/queue'
import type { Driver } from './driver'
import { Follower } from './followers'
import { queryRows, type Reader } from './statements'
import { runTransaction, type Tx } from './transaction'

export type { Reader, Tx }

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
