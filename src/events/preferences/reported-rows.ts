/*
 * Builds the operations for a table whose changes must reach the server, by comparing stamps and
 * `IsActive` with the moment a synchronisation began. `changesSince` gives the ids to report and
 * `purge` drops the inactive rows that were reported, while `storeReceived` and `deleteUnlisted`
 * apply the server's list around rows changed meanwhile. All writes use the caller's transaction.
 */
import type { Reader, Tx } from '@/platform/database/database'
import { sql, type Sql } from '@/platform/database/sql'
import type { Table } from '@/platform/database/table'
import type { Bool, DateTime } from '@/platform/records/kinds'
import type { Row, ScalarFields } from '@/platform/records/record'
import type { Instant } from '@/platform/time/instant'
import { stampChange } from './change-clock'

type Reported = ScalarFields & { IsActive: typeof Bool; LastUpdatedOn: typeof DateTime }

/**
 * A table of which the server keeps a copy. Every write is stamped, and a removed row stays, inactive, until it has
 * been reported. `began` is when a synchronisation gathered its report: the answer knows nothing of later changes.
 */
export function reportedRows<F extends Reported, Key extends keyof F & string>(table: Table<F, Key>, key: Key) {
  type Id = Row<F>[Key]

  const idsOf = async (where: Sql, from: Reader) => (await table.select(where, from)).map((row) => row[key])

  async function saveAll(rows: readonly Row<F>[], tx: Tx) {
    // One stamp serves the whole batch and replaces the `LastUpdatedOn` the rows came with.
    const LastUpdatedOn = await stampChange(tx)
    await table.saveAll(
      rows.map((row) => ({ ...row, LastUpdatedOn })),
      tx,
    )
  }

  return {
    save: (row: Row<F>, tx: Tx) => saveAll([row], tx),

    async changesSince(lastReport: Instant, from: Reader) {
      // Inactive rows are listed whatever their age, so a removal is reported again until `purge`
      // deletes it.
      const rows = await table.select(sql`WHERE "IsActive" = 0 OR "LastUpdatedOn" >= ${lastReport}`, from)
      const idsIf = (isActive: boolean) => rows.filter((row) => row.IsActive === isActive).map((row) => row[key])
      return { added: idsIf(true), removed: idsIf(false) }
    },

    async purge(reportedIds: readonly Id[], tx: Tx) {
      if (reportedIds.length === 0) return
      const reported = new Set(reportedIds)
      // A row switched on again since the report is no longer inactive, so it survives though its
      // id was reported.
      const settled = (await idsOf(sql`WHERE "IsActive" = 0`, tx)).filter((id) => reported.has(id))
      await table.deleteAll(settled, tx)
    },

    async storeReceived(rows: readonly Row<F>[], began: Instant, tx: Tx) {
      const changedMeanwhile = new Set(await idsOf(sql`WHERE "LastUpdatedOn" >= ${began}`, tx))
      const untouched = rows.filter((row) => !changedMeanwhile.has(row[key]))
      await saveAll(untouched, tx)
    },

    async deleteUnlisted(listedIds: readonly Id[], began: Instant, tx: Tx) {
      const listed = new Set(listedIds)
      // With `began` at 10:00, an unlisted row stamped 09:59 goes and one stamped 10:00 stays.
      const unlisted = (await idsOf(sql`WHERE "LastUpdatedOn" < ${began}`, tx)).filter((id) => !listed.has(id))
      await table.deleteAll(unlisted, tx)
    },
  }
}
