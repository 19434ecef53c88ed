import { log } from '@/platform/log'
import { idleWatch } from './idle-watch'
import type { Reader } from './statements'

const CHANGED_TABLE = /^\s*(?:INSERT(?: OR \w+)? INTO|UPDATE(?: OR \w+)?|DELETE FROM)\s+"?(\w+)/i

/** Stands for all tables, when a statement doesn't plainly name the one that it changes. */
const ANY_TABLE = '*'

/** What a statement has changed, for `Follower.isBehind`. */
export function tablesChangedBy(statement: string, changes: number): string[] {
  const table = CHANGED_TABLE.exec(statement)?.[1]?.toLowerCase()
  if (!table) return [ANY_TABLE]
  return changes > 0 ? [table] : []
}

/** Keeps something in memory in step with the store, and learns from its queries which tables matter to it. */
export class Follower {
  /** Every word of its last queries, the names of their tables among them. Empty: any change may matter. */
  private words = new Set<string>()

  constructor(private readonly follow: (from: Reader) => Promise<void>) {}

  isBehind(changedTables: ReadonlySet<string>): boolean {
    return this.words.size === 0 || [...changedTables].some((table) => table === ANY_TABLE || this.words.has(table))
  }

  /** The next transaction makes it read again, whatever that one writes. */
  distrust(): void {
    this.words = new Set()
  }

  async catchUp(store: Reader): Promise<void> {
    const words = (this.words = new Set<string>())
    const watch = idleWatch('A follower', 'from')
    const query: Reader['query'] = (statement, row) => {
      for (const word of statement.text.toLowerCase().match(/\w+/g) ?? []) words.add(word)
      return watch.during(() => store.query(statement, row))
    }
    try {
      await Promise.race([this.follow({ query }), watch.idle])
    } catch (error) {
      this.distrust()
      log.error('Database', error)
    } finally {
      watch.stop()
    }
  }
}
