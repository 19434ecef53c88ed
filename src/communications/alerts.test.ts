/*
 * Runs the alert functions on a test database to check how ids are given out and that marking
 * several alerts succeeds or fails as a whole.
 */
import { expect, it } from 'vitest'
import { db, transaction } from '@/platform/database/database'
import { useDatabase } from '@/testing/database'
import { LocalAlert } from './alert-records'
import { alertTable } from './alert-table'
import { LocalAlert_CreateOrUpdateAll, LocalAlert_DeleteAll, markAlertsRead } from './alerts'

const database = useDatabase()

function store(...ids: number[]) {
  const alerts = ids.map((AlertId) => LocalAlert({ AlertId }))
  return transaction((tx) => LocalAlert_CreateOrUpdateAll(alerts, tx))
}

const readMarks = async () => Object.fromEntries((await alertTable.all(db)).map((row) => [row.AlertId, row.Read]))

it('numbers only alerts that come without an id, and never gives a number twice', async () => {
  // 501 is kept, and the two zeros count as empty and take the numbers after it.
  await store(501, 0, 0)
  expect(Object.keys(await readMarks())).toEqual(['501', '502', '503'])

  // Emptying the table must not restart the numbering: the next alert gets 504, not 1 or 502.
  await transaction(LocalAlert_DeleteAll)
  expect(await transaction((tx) => alertTable.save(LocalAlert(), tx))).toBe(504)
})

it('marks several alerts as read, all or none, without bringing back one that has gone', async () => {
  await store(1, 2, 3)
  let updates = 0
  // Only UPDATE statements are counted, and the second fails. Alert 1 is then already marked when
  // alert 3 fails, so the unchanged marks below prove the rollback.
  database.failWrites((statement) => statement.startsWith('UPDATE') && ++updates === 2)

  await expect(transaction((tx) => markAlertsRead([1, 3, 9], tx))).rejects.toThrow('disk I/O error')
  expect(await readMarks()).toEqual({ 1: false, 2: false, 3: false })

  // The counter is past 2 by now, so the same call goes through. Alert 9 was never stored and must
  // not appear.
  await transaction((tx) => markAlertsRead([1, 3, 9], tx))
  expect(await readMarks()).toEqual({ 1: true, 2: false, 3: true })
})
