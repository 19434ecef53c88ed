/*
 * Plays the native SQLite plugin over an in-memory database, with the differences between Android
 * and iOS kept on purpose. Callers must create a connection and then open it; after that each
 * statement passes through opened(), which refuses when there is no open connection or the
 * database is locked. Values go in through a JSON round trip and platform-specific blob decoding,
 * and cells come out through wireValue. Closing only changes the connection state: the data stay
 * in the one database and are there after reopening.
 */
import loadSqlite, { type Database, type PreparedStatement } from '@sqlite.org/sqlite-wasm'
import type { SqlitePlugin } from '@/platform/database/native-driver'

/**
 * A Uint8Array of 7 and 8 comes out as {"0":7,"1":8}, a Buffer as an object with type and data,
 * and undefined within an array as null.
 */
const overTheBridge = <T>(value: T) => JSON.parse(JSON.stringify(value)) as T

/** The native half of @capacitor-community/sqlite 8.1, as its Java and Swift sources have it, over one database. */
export async function sqlitePlugin(platform: 'android' | 'ios'): Promise<SqlitePlugin> {
  const sqlite = await loadSqlite()
  const file = new sqlite.oo1.DB(':memory:')
  const isIos = platform === 'ios'
  let connection: 'created' | 'open' | undefined
  let isLocked = false

  // Asks SQLite itself, so a BEGIN that came in as plain statement text counts as well.
  const inTransaction = () => sqlite.capi.sqlite3_get_autocommit(file) === 0

  function opened(): Database {
    if (connection !== 'open') throw new Error('No available connection for database')
    if (isLocked) throw new Error('database is locked')
    return file
  }

  function close() {
    if (inTransaction()) {
      // Android's pool waits for a connection that is in use, for ever.
      if (isIos) file.exec('ROLLBACK')
      else isLocked = true
    }
    connection = undefined
  }

  function bytesOf(value: object) {
    if (isIos) {
      // Integer-like keys are listed in ascending order, so the bytes keep theirs. A serialised
      // Buffer fails here, as its values are a string and an array.
      const bytes: unknown[] = Object.values(value)
      if (!bytes.every(Number.isInteger)) throw new Error('Error in reading buffer')
      return Uint8Array.from(bytes as number[])
    }
    if (!('type' in value && value.type === 'Buffer' && 'data' in value)) throw new Error('Object not implemented')
    return Uint8Array.from(value.data as number[])
  }

  function bind(statement: PreparedStatement, values: unknown[], numbersAsReals: boolean) {
    for (const [index, value] of overTheBridge(values).entries()) {
      // SQLite counts parameters from 1, the array from 0. A query on iOS binds 1 as 1.0; run
      // never does.
      if (typeof value === 'number' && numbersAsReals) sqlite.capi.sqlite3_bind_double(statement, index + 1, value)
      else if (typeof value === 'object' && value !== null) statement.bindAsBlob(index + 1, bytesOf(value))
      else statement.bind(index + 1, value as string | number | null)
    }
  }

  function wireValue(value: unknown) {
    if (value instanceof Uint8Array) return isIos && value.length === 0 ? null : [...value]
    return typeof value === 'bigint' ? Number(value) : value
  }

  function execute(text: string, values: unknown[], numbersAsReals: boolean) {
    const statement = opened().prepare(text)
    try {
      bind(statement, values, numbersAsReals)
      const rows: object[] = []
      while (statement.step()) {
        // Cells are keyed by column name, so of two columns with the same name one value remains:
        // joins need aliases.
        rows.push(Object.fromEntries(Object.entries(statement.get({})).map(([name, cell]) => [name, wireValue(cell)])))
      }
      return rows
    } finally {
      statement.finalize()
    }
  }

  function control(statement: string) {
    opened().exec(statement)
    return { changes: { changes: 0 } }
  }

  return {
    async checkConnectionsConsistency({ dbNames = [] }) {
      if (dbNames.length === 0) close()
      return { result: connection !== undefined }
    },
    async createConnection() {
      if (connection) throw new Error('Connection already exists')
      connection = 'created'
    },
    async open() {
      if (!connection) throw new Error('No available connection for database')
      connection = 'open'
    },
    closeConnection: async () => close(),
    async query({ statement = '', values }) {
      if (!values) throw new Error('Must provide an Array of values')
      const rows = execute(statement, values, isIos)
      // The leading row of column names comes only with a result; an empty one stays an empty
      // array.
      return { values: isIos && rows[0] ? [{ ios_columns: Object.keys(rows[0]) }, ...rows] : rows }
    },
    async run({ statement = '', values, transaction = true }) {
      if (!values) throw new Error('Must provide an Array of values')
      // The count is the connection's running total, so the difference is what this call changed.
      // With a total of 5 before and 8 after, it reports 3.
      const before = opened().changes(true)
      if (transaction) control('BEGIN')
      execute(statement, values, false)
      if (transaction) control('COMMIT')
      const lastId = Number(file.selectValue('SELECT last_insert_rowid()'))
      return { changes: { changes: file.changes(true) - before, lastId, values: [] } }
    },
    beginTransaction: async () => control('BEGIN'),
    commitTransaction: async () => control('COMMIT'),
    async rollbackTransaction() {
      if (isIos && !inTransaction()) throw new Error('cannot rollback - no transaction is active')
      // Without a transaction Android answers as if it had rolled back. The harmless SELECT still
      // goes through the checks for an open, unlocked connection.
      return control(inTransaction() ? 'ROLLBACK' : 'SELECT 1')
    },
  }
}
