import type { Tx } from '@/platform/database/database'
import { sql, type Sql } from '@/platform/database/sql'
import { variable, type Variable } from '@/platform/database/variables'
import { Text } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'
import { joinIds } from '@/util/id-lists'

/** The ids of a table's rows as one text, so that a screen has them without a query. */
export interface StoredIdList extends Variable<string> {
  rebuild(tx: Tx): Promise<void>
}

const Identified = record({ GlobalId: Text })

/** `rows` is what follows FROM. */
export function storedIdList(name: string, rows: Sql): StoredIdList {
  const list = variable(name, Text)
  return {
    ...list,
    async rebuild(tx) {
      const found = await tx.query(sql`SELECT "GlobalId" FROM ${rows}`, Identified)
      await list.set(joinIds(found.map((row) => row.GlobalId)), tx)
    },
  }
}
