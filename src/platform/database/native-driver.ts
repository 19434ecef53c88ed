import type { CapacitorSQLitePlugin } from '@capacitor-community/sqlite'
import type { Driver } from './driver'
import type { SqlValue } from './sql'

export type SqlitePlugin = Pick<
  CapacitorSQLitePlugin,
  | 'checkConnectionsConsistency'
  | 'createConnection'
  | 'open'
  | 'closeConnection'
  | 'query'
  | 'run'
  | 'beginTransaction'
  | 'commitTransaction'
  | 'rollbackTransaction'
>

type WireRow = Record<string, string | number | number[] | null>

/** The phone's SQLite, through the community's plugin. */
export async function openNativeDriver(plugin: SqlitePlugin, platform: string, database: string): Promise<Driver> {
  const isIos = platform === 'ios'

  function toWire(value: SqlValue) {
    if (!(value instanceof Uint8Array)) return value
    return isIos ? { ...value } : { type: 'Buffer', data: [...value] }
  }

  await dropLeftoverConnection(plugin, database)
  await plugin.createConnection({ database })
  await plugin.open({ database })

  return {
    async query(text, values) {
      const statement = isIos ? withIntegerCasts(text, values) : text
      const { values: rows = [] } = await plugin.query({ database, statement, values: values.map(toWire) })
      // On iOS the names of the columns stand before the first row.
      return (isIos ? rows.slice(1) : rows).map(fromWire)
    },
    async run(text, values) {
      const { changes: result } = await plugin.run({
        database,
        statement: withHiddenDelete(text),
        values: values.map(toWire),
        transaction: false,
      })
      return { id: result?.lastId ?? 0, changes: result?.changes ?? 0 }
    },
    begin: () => plugin.beginTransaction({ database }),
    commit: () => plugin.commitTransaction({ database }),
    rollback: () => plugin.rollbackTransaction({ database }),
    close: () => plugin.closeConnection({ database }),
  }
}

/** A connection outlives a reload of the page. Closed in mid-change, it would keep its lock on Android. */
async function dropLeftoverConnection(plugin: SqlitePlugin, database: string) {
  await plugin.rollbackTransaction({ database }).catch(() => {})
  await plugin.checkConnectionsConsistency({ dbNames: [], openModes: [] })
}

function fromWire(row: WireRow): Record<string, SqlValue> {
  return Object.fromEntries(
    Object.entries(row).map(([name, value]) => [name, Array.isArray(value) ? Uint8Array.from(value) : value]),
  )
}

/** Before a statement that begins with DELETE, the plugin searches all tables for its own columns of soft deletion. */
function withHiddenDelete(text: string) {
  return /^\s*DELETE\b/i.test(text) ? `/**/ ${text}` : text
}

const QUOTED_OR_PLACEHOLDER = /'[^']*'|"[^"]*"|--.*|\?/g

/** On iOS a query's numbers are all bound as reals, and 7.0 is not the text "7". The plus drops the cast's affinity. */
function withIntegerCasts(text: string, values: readonly SqlValue[]) {
  let next = 0
  return text.replace(QUOTED_OR_PLACEHOLDER, (found) =>
    found === '?' && Number.isSafeInteger(values[next++]) ? '+CAST(? AS INTEGER)' : found,
  )
}
