/*
 * Holds the one SQLite connection and answers each message with a result or the text of an error.
 * `open` has to come first, because it sets the database that the other commands use. For a stored
 * name it takes the lock, then tries the files, and only then starts the pool.
 */
import loadSqlite, { type Database } from '@sqlite.org/sqlite-wasm'
import { messageOf } from '@/platform/exceptions'
import type { RunResult } from './driver'
import type { SqlValue } from './sql'

export type Commands = typeof commands
export type Question = { command: keyof Commands; inputs: unknown[] }
export type Answer = { result: unknown } | { error: string }

const sqlite = loadSqlite()
let database: Database

/** Held until this worker ends. The storage's library is never let near files that another page holds. */
function takeLock(name: string): Promise<boolean> {
  return new Promise((answer) => {
    // With `ifAvailable`, a lock held elsewhere gives null at once, without waiting. The
    // callback's promise never settles, which is what keeps the lock, so the answer has to go out
    // through the outer promise.
    void navigator.locks.request(name, { ifAvailable: true }, (lock) => {
      answer(lock !== null)
      return lock && new Promise(() => {})
    })
  })
}

/** A page that has just gone may still hold the files after its lock; a pool that fails to start deletes its folder. */
async function areFilesFree(folder: FileSystemDirectoryHandle): Promise<boolean> {
  type Entry =
    FileSystemDirectoryHandle | (FileSystemFileHandle & { createSyncAccessHandle(): Promise<{ close(): void }> })
  for await (const entry of (folder as unknown as { values(): AsyncIterable<Entry> }).values()) {
    if (entry.kind === 'directory') {
      if (!(await areFilesFree(entry))) return false
    } else {
      // Opening a handle fails while someone else has one on the same file, so the attempt is
      // itself the test. It is closed again at once, because the pool needs the file next.
      const access = await entry.createSyncAccessHandle().catch(() => undefined)
      if (!access) return false
      access.close()
    }
  }
  return true
}

const commands = {
  /** False when another page holds the storage. */
  async open(name: string): Promise<boolean> {
    if (name === ':memory:') {
      database = new (await sqlite).oo1.DB(name)
      return true
    }
    const folder = await (await navigator.storage.getDirectory()).getDirectoryHandle(name, { create: true })
    // If the files are still taken, the lock just won stays with this worker. The caller has to
    // end the worker before it tries again.
    if (!(await takeLock(name)) || !(await areFilesFree(folder))) return false
    const pool = await (await sqlite).installOpfsSAHPoolVfs({ name, directory: name })
    database = new pool.OpfsSAHPoolDb(`/${name}.db`)
    // Exclusive locking must come before WAL: SQLite then keeps the log's index in its own memory
    // and needs no shared memory.
    database.exec('PRAGMA locking_mode = exclusive; PRAGMA journal_mode = wal; PRAGMA synchronous = normal')
    return true
  },

  query(sql: string, values: readonly SqlValue[]) {
    const bind = values.length > 0 ? values : undefined
    return database.exec({ sql, bind, rowMode: 'object', returnValue: 'resultRows' }) as Record<string, SqlValue>[]
  },

  run(sql: string, values: readonly SqlValue[]): RunResult {
    commands.query(sql, values)
    // Both figures belong to the connection and tell of its last write, so no other statement that
    // writes may come between. The SELECT leaves the number of changes as it was.
    return { id: Number(database.selectValue('SELECT last_insert_rowid()')), changes: database.changes() }
  },
}

self.onmessage = async ({ data: { command, inputs } }: MessageEvent<Question>) => {
  try {
    const perform = commands[command] as (...inputs: unknown[]) => unknown
    self.postMessage({ result: await perform(...inputs) } satisfies Answer)
  } catch (error) {
    self.postMessage({ error: messageOf(error) } satisfies Answer)
  }
}
