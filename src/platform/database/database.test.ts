/*
 * Puts the browser's and both phones' drivers through the same tests of tables, transactions,
 * variables, marks and followers. The tests work mostly through `db` and `transaction`, so the
 * queue and the catching up of followers take part. Where the order of events matters, `deferred`
 * promises hold a flow at a known point, and a fake clock moves the watch for idle work.
 */
import { afterEach, describe, expect, test, vi } from 'vitest'
import { effectScope, watchEffect } from 'vue'
import { DatabaseException } from '@/platform/exceptions'
import { Binary, Bool, DateTime, Decimal, LongInteger, Text } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'
import type { Instant } from '@/platform/time/instant'
import { useDatabase } from '@/testing/database'
import { deferred } from '@/testing/deferred'
import { openBrowserDriver } from './browser-driver'
import { db, followStore, transaction, type Reader, type Tx } from './database'
import type { Driver } from './driver'
import { marks } from './marks'
import { openNativeDriver } from './native-driver'
import { sql } from './sql'
import { table } from './table'
import { sqlitePlugin } from './testing/sqlite-plugin'
import { variable } from './variables'

const drivers: [string, () => Promise<Driver>][] = [
  ['the browser', () => openBrowserDriver(':memory:')],
  ['Android', async () => openNativeDriver(await sqlitePlugin('android'), 'android', 'test')],
  ['iOS', async () => openNativeDriver(await sqlitePlugin('ios'), 'ios', 'test')],
]

const Note = record({
  Id: LongInteger,
  Text,
  Order: LongInteger,
  Price: Decimal,
  IsOn: Bool,
  At: DateTime,
  Image: Binary,
})
const notes = table('Note', Note, { key: 'Id', autoNumber: true })
const Team = record({ Id: Text, Label: Text, IsActive: Bool })
const teams = table('Team', Team, { key: 'Id', whenAdded: { IsActive: true } })
const chosen = variable('Chosen', LongInteger)
/**
 * Made outside any effect scope, so its follower is never removed and goes on from test to test.
 */
const teamMarks = marks(async (from) => (await teams.all(from)).map((team) => team.Id))

const addTeam = (Id: string, tx: Tx) => teams.save(Team({ Id }), tx)
/**
 * This reads through `db` and so waits its turn: awaited inside a transaction, it would never get
 * it.
 */
const teamIds = async () => (await teams.all(db)).map((team) => team.Id)

afterEach(() => void vi.useRealTimers())

describe.each(drivers)('the database of %s', (_, openDriver) => {
  const database = useDatabase(openDriver)

  test('gives back every kind of value as it was stored', async () => {
    // Values that a careless conversion would spoil: quotes and a question mark in a text, the
    // largest safe integer, a number beyond 32 bits, a zero byte, and '007', which must not become
    // 7.
    const rows = [
      Note(),
      Note({
        Text: `O'Neill, "Zé"; DROP TABLE Note -- ? ${'ção'.repeat(5000)}`,
        Order: 2 ** 53 - 1,
        Price: 99999.99,
        IsOn: true,
        At: '2026-12-26T20:45:00Z' as Instant,
        Image: new Uint8Array([0, 255, 137, 0]),
      }),
      Note({ Text: '007', Order: -(2 ** 40), Price: 2 }),
    ]
    await transaction((tx) => notes.saveAll(rows, tx))
    // The rows are saved with the key 0, so each is inserted in turn and they get 1, 2 and 3.
    expect(await notes.all(db)).toEqual(rows.map((row, index) => ({ ...row, Id: index + 1 })))
  })

  test('never gives an auto-number twice, and an update never inserts', async () => {
    await transaction(async (tx) => {
      const Id = await notes.save(Note(), tx)
      expect(await notes.update(Id, { Text: 'changed' }, tx)).toBe(true)
      await notes.delete(Id, tx)
      // The key isn't 0, so this save only updates. It finds no row and answers 0.
      expect(await notes.save(Note({ Id }), tx)).toBe(0)
      expect(await notes.update(Id, { Text: 'changed' }, tx)).toBe(false)
      expect(await notes.get(Id, tx)).toBeUndefined()
      // AUTOINCREMENT remembers the highest key it gave, so the deleted one isn't used again even
      // though the table is empty.
      expect(await notes.save(Note(), tx)).toBe(Id + 1)
    })
  })

  test('writes and deletes lists longer than one statement can bind', async () => {
    // Three columns allow 333 rows a statement (999 / 3), so saving takes eight statements.
    // Deleting 2499 keys, at 999 each, takes three.
    const ids = Array.from({ length: 2500 }, (_, index) => `T${index}`)
    await transaction((tx) =>
      teams.saveAll(
        ids.map((Id) => Team({ Id })),
        tx,
      ),
    )
    expect(await teams.count(sql``, db)).toBe(2500)
    await transaction((tx) => teams.deleteAll(ids.slice(1), tx))
    expect(await teamIds()).toEqual(['T0'])
  })

  test('adds missing columns to an old table and keeps its rows', async () => {
    await transaction(async (tx) => {
      await tx.run(sql`DROP TABLE Team`)
      await tx.run(sql`CREATE TABLE Team (Id TEXT PRIMARY KEY NOT NULL)`)
      await tx.run(sql`INSERT INTO Team VALUES (${'T1'})`)
    })
    await database.reopen()
    // `Label` gets the default of its type, `IsActive` the value that `whenAdded` names.
    expect(await teams.all(db)).toEqual([{ Id: 'T1', Label: '', IsActive: true }])
  })

  test('a failing step takes back rows, variables and marks', async () => {
    await transaction((tx) => chosen.set(1, tx))
    // Set ahead of the store, which has no such team. Followers catch up after a failed
    // transaction too, and that refill removes the mark.
    teamMarks.set('T1', true)
    const change = transaction(async (tx) => {
      await addTeam('T1', tx)
      await chosen.set(2, tx)
      // A second change in the same transaction: taking back must lead to 1, the value before
      // both, and not to 2.
      await chosen.set(3, tx)
      expect(chosen.get()).toBe(3)
      await tx.run(sql`INSERT INTO Nowhere VALUES (1)`)
    })
    await expect(change).rejects.toBeInstanceOf(DatabaseException)
    expect([await teamIds(), chosen.get(), teamMarks.has('T1')]).toEqual([[], 1, false])
    await database.reopen()
    expect(chosen.get()).toBe(1)
  })

  test('a second flow waits, and sees nothing of a change that then fails', async () => {
    const written = deferred()
    const end = deferred()
    const first = transaction(async (tx) => {
      await addTeam('first', tx)
      written.resolve()
      await end.promise
    })
    // From here `first` has written its row but can't end before `end` settles, so the two calls
    // below queue up behind it.
    await written.promise
    const read = teamIds()
    const second = transaction((tx) => addTeam('second', tx))
    end.reject(new Error('no'))
    await expect(first).rejects.toThrow('no')
    await second
    // `read` had its turn after the rollback and before `second`, so it finds no team at all.
    expect([await read, await teamIds()]).toEqual([[], ['second']])
  })

  test('who waits for himself is told after five seconds in the foreground, and can write no more', async () => {
    // Only intervals are faked, since the watch counts with them. Other timers stay real.
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
    const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
    const stuck = deferred()
    const lateWrite = deferred<unknown>()
    const failed = vi.fn()
    const change = transaction(async (tx) => {
      await addTeam('T1', tx)
      stuck.resolve()
      // `db` queues behind this very transaction, so it gets its turn only once the watch has
      // given the transaction up. The write after it then comes too late.
      await teams.all(db)
      lateWrite.resolve(await addTeam('T2', tx).catch(String))
    }).catch(failed)
    await stuck.promise
    // A minute in the background adds nothing to the count.
    await vi.advanceTimersByTimeAsync(60_000)
    hidden.mockReturnValue(false)
    // Nineteen ticks of 250 ms make 4750, one short of the limit. The next tick reaches 5000.
    await vi.advanceTimersByTimeAsync(4_750)
    expect(failed).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(250)
    await change
    expect(String(failed.mock.calls[0])).toContain('5 seconds')
    expect(await lateWrite.promise).toContain('has ended')
    expect(await teamIds()).toEqual([])
  })

  test('a follower who waits for himself is named after five seconds, and lets the others on', async () => {
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
    const told = vi.spyOn(console, 'error').mockImplementation(() => {})
    const stuck = deferred()
    const scope = effectScope()
    // The follower has the turn but reads through `db`, not through the reader it is given, so it
    // waits behind itself.
    scope.run(() => followStore(() => (stuck.resolve(), teams.all(db).then(() => {}))))
    const read = teamIds()
    await stuck.promise
    // This takes the follower out of the set, so no later transaction runs it again. The catching
    // up already under way still runs into its limit.
    scope.stop()
    await vi.advanceTimersByTimeAsync(5000)
    expect(await read).toEqual([])
    expect(told).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/follower.*`db`.*`from`/))
  })

  test('marks follow the store and wake only those who read what changed', async () => {
    await transaction((tx) => addTeam('stays', tx))
    const seen: string[] = []
    // With a synchronous flush each wake-up is noted at once, and none are merged.
    const stops = ['stays', 'comes'].map((id) =>
      watchEffect(() => void seen.push(`${id} ${teamMarks.has(id)}`), { flush: 'sync' }),
    )
    await transaction((tx) => addTeam('comes', tx))
    stops.forEach((stop) => stop())
    // 'stays' is noted once: the refill adds it to a set that already has it, which wakes nobody.
    expect(seen).toEqual(['stays true', 'comes false', 'comes true'])
  })

  // The table is named in quotes, in lower case and, after WITH, where the pattern for changed
  // tables doesn't look. That last form counts as a change to any table.
  test.each([
    ['an insert', sql`INSERT INTO ${teams} ("Id") VALUES ('new')`, ['new', 'old']],
    ['an update', sql`update team set Id = 'new'`, ['new']],
    ['a deletion', sql`DELETE FROM ${teams}`, []],
    ['a write of another form', sql`WITH gone AS (SELECT 'old') DELETE FROM Team WHERE Id IN gone`, []],
  ])('marks follow %s', async (_, statement, marked) => {
    await transaction((tx) => addTeam('old', tx))
    await transaction((tx) => tx.run(statement))
    expect(['new', 'old'].filter(teamMarks.has)).toEqual(marked)
  })

  test('a follower reads again when its table has changed or its last reading failed, and only then', async () => {
    const follow = vi.fn(async (from: Reader) => void (await teams.all(from)))
    const scope = effectScope()
    scope.run(() => followStore(follow))
    await transaction((tx) => notes.save(Note(), tx))
    // No row is deleted, so the table doesn't count as changed.
    await transaction((tx) => teams.delete('nobody', tx))
    // The one call is the first reading, made when the follower was added.
    expect(follow).toHaveBeenCalledTimes(1)

    // The failed reading is call two. It clears what the follower knew of its tables, so the next
    // transaction brings call three although it writes only a note. That one succeeds, and the
    // last note brings no call.
    follow.mockImplementationOnce(async (from) => void (await from.query(sql`SELECT * FROM Nowhere`, Team)))
    await transaction((tx) => addTeam('T1', tx))
    await transaction((tx) => notes.save(Note(), tx))
    await transaction((tx) => notes.save(Note(), tx))
    scope.stop()
    expect(follow).toHaveBeenCalledTimes(3)
  })

  test('a mark that was set ahead of the store goes with the next transaction, whatever that writes', async () => {
    teamMarks.set('T1', true)
    // This doesn't write to the teams' table. The marks are refilled because `set` made their
    // follower distrust what it had.
    await transaction((tx) => chosen.set(1, tx))
    expect(teamMarks.has('T1')).toBe(false)
  })
})
