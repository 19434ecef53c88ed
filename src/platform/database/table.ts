import { Integer, type Scalar } from '@/platform/records/kinds'
import { record, type RecordType, type Row, type ScalarFields } from '@/platform/records/record'
import type { Reader, Tx } from './database'
import { commaSeparated, identifier, Sql, sql, type SqlValue } from './sql'

interface Layout<F extends ScalarFields, Key> {
  key: Key
  /** The database gives the keys, and never one twice. "whenEmpty": only to rows whose key is 0; others keep theirs. */
  autoNumber?: boolean | 'whenEmpty'
  /** What old rows get when a column is added to them, if not its type's default. */
  whenAdded?: Partial<Row<F>>
}

// The oldest SQLite that phones have binds at most 999 values in one statement.
const MAX_VALUES = 999
const EVERYTHING = sql``
const Count = record({ count: Integer })

/** In a statement a table stands for its name. `rest` is what follows that name: WHERE, ORDER BY, LIMIT. */
export class Table<F extends ScalarFields, Key extends keyof F & string> extends Sql {
  private readonly key: Sql
  private readonly columns: (keyof F & string)[]

  constructor(
    readonly name: string,
    private readonly type: RecordType<F>,
    private readonly layout: Layout<F, Key>,
  ) {
    super(identifier(name).text)
    this.key = identifier(layout.key)
    this.columns = Object.keys(type.fields)
  }

  select(rest: Sql, from: Reader): Promise<Row<F>[]> {
    return from.query(sql`SELECT ${this}.* FROM ${this} ${rest}`, this.type)
  }

  all(from: Reader): Promise<Row<F>[]> {
    return this.select(EVERYTHING, from)
  }

  async first(rest: Sql, from: Reader): Promise<Row<F> | undefined> {
    return (await this.select(sql`${rest} LIMIT 1`, from))[0]
  }

  get(key: Row<F>[Key], from: Reader): Promise<Row<F> | undefined> {
    return this.first(this.whereKey(key), from)
  }

  async count(rest: Sql, from: Reader): Promise<number> {
    const [row] = await from.query(sql`SELECT COUNT(*) AS count FROM ${this} ${rest}`, Count)
    return row?.count ?? 0
  }

  /**
   * Writes the whole row and gives its key. With auto-numbers, the key 0 inserts and any other only updates:
   * a row that has gone stays gone, and the answer is 0.
   */
  async save(row: Row<F>, tx: Tx): Promise<Row<F>[Key]> {
    const key = row[this.layout.key]
    if (this.layout.autoNumber !== true) {
      const { id } = await tx.run(this.insertion([row], this.columns))
      return this.needsNumber(row) ? (id as Row<F>[Key]) : key
    }
    if (key !== 0) return ((await this.update(key, row, tx)) ? key : 0) as Row<F>[Key]
    const { id } = await tx.run(this.insertion([row], this.columnsButKey))
    return id as Row<F>[Key]
  }

  async saveAll(rows: readonly Row<F>[], tx: Tx): Promise<void> {
    if (this.layout.autoNumber === true) {
      for (const row of rows) await this.save(row, tx)
      return
    }
    const portion = Math.floor(MAX_VALUES / this.columns.length)
    for (let start = 0; start < rows.length; start += portion) {
      await tx.run(this.insertion(rows.slice(start, start + portion), this.columns))
    }
  }

  /** Changes only the columns given. False when there is no such row. */
  async update(key: Row<F>[Key], changes: Partial<Row<F>>, tx: Tx): Promise<boolean> {
    const assignments = this.columnsButKey
      .filter((name) => changes[name] !== undefined)
      .map((name) => sql`${identifier(name)} = ${changes[name] as SqlValue}`)
    if (assignments.length === 0) return (await this.get(key, tx)) !== undefined
    const result = await tx.run(sql`UPDATE ${this} SET ${commaSeparated(assignments)} ${this.whereKey(key)}`)
    return result.changes > 0
  }

  async delete(key: Row<F>[Key], tx: Tx): Promise<void> {
    await tx.run(sql`DELETE FROM ${this} ${this.whereKey(key)}`)
  }

  async deleteAll(keys: readonly Row<F>[Key][], tx: Tx): Promise<void> {
    for (let start = 0; start < keys.length; start += MAX_VALUES) {
      const portion = keys.slice(start, start + MAX_VALUES) as SqlValue[]
      await tx.run(sql`DELETE FROM ${this} WHERE ${this.key} IN (${portion})`)
    }
  }

  async clear(tx: Tx): Promise<void> {
    await tx.run(sql`DELETE FROM ${this}`)
  }

  /** The statements that create the table, or add the columns that an older one lacks. */
  upgradeFrom(storedColumns: readonly string[] | undefined): Sql[] {
    if (!storedColumns) {
      return [sql`CREATE TABLE ${this} (${commaSeparated(this.columns.map((name) => this.declaration(name)))})`]
    }
    const missing = this.columnsButKey.filter((name) => !storedColumns.includes(name))
    return missing.map((name) => sql`ALTER TABLE ${this} ADD ${this.declaration(name)}`)
  }

  private get columnsButKey() {
    return this.columns.filter((name) => name !== this.layout.key)
  }

  private whereKey(key: Row<F>[Key]) {
    return sql`WHERE ${this.key} = ${key as SqlValue}`
  }

  private needsNumber(row: Row<F>) {
    return this.layout.autoNumber === 'whenEmpty' && row[this.layout.key] === 0
  }

  private insertion(rows: readonly Row<F>[], columns: (keyof F & string)[]) {
    const stored = (row: Row<F>, name: keyof F) =>
      name === this.layout.key && this.needsNumber(row) ? null : (row[name] as SqlValue)
    const tuples = rows.map((row) => sql`(${columns.map((name) => stored(row, name))})`)
    return sql`INSERT OR REPLACE INTO ${this} (${commaSeparated(columns.map(identifier))}) VALUES ${commaSeparated(tuples)}`
  }

  private declaration(name: keyof F & string) {
    const kind = this.type.fields[name] as Scalar<unknown>
    const rule =
      name === this.layout.key
        ? `PRIMARY KEY ${this.layout.autoNumber ? 'AUTOINCREMENT ' : ''}NOT NULL`
        : `DEFAULT ${literal(this.layout.whenAdded?.[name] ?? kind.none)}`
    return new Sql(`${identifier(name).text} ${kind.column} ${rule}`)
  }
}

function literal(value: unknown): string {
  if (typeof value === 'string') return `'${value.replaceAll("'", "''")}'`
  return value instanceof Uint8Array ? 'NULL' : String(Number(value))
}

export const declaredTables: Pick<Table<ScalarFields, string>, 'name' | 'upgradeFrom'>[] = []

/** Declare tables in a file named `…-table.ts` or `…-tables.ts`: the start loads all of those. */
export function table<F extends ScalarFields, Key extends keyof F & string>(
  name: string,
  type: RecordType<F>,
  layout: Layout<F, Key>,
): Table<F, Key> {
  const declared = new Table(name, type, layout)
  declaredTables.push(declared)
  return declared
}
