/*
 * Tests the stored favourites: what adding, removing, receiving and purging do to the rows, and
 * that the id lists follow. Rows and lists are checked side by side, since each change writes them
 * one after the other in one transaction. Many changes are started at once on purpose, as quick
 * taps would do, and are expected to take effect in the order in which they were started. The last
 * test covers the filter that is filled from these lists.
 */
import { describe, expect, it } from 'vitest'
import { db, transaction } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { useDatabase } from '@/testing/database'
import { stampReport } from './change-clock'
import {
  GetFavoriteCompetitionsList,
  LocalCompetitionFavorite_CreateOrUpdate,
  LocalCompetitionFavorite_Delete,
} from './favourite-competitions'
import {
  Filters_FavoriteEvents_Destroy,
  Filters_FavoriteEvents_Filter_Init,
  Filters_FavoriteEvents_Gets,
  Filters_FavoriteEvents_Update,
} from './favourite-events-filter'
import {
  favouriteCompetitionTable,
  favouriteTeamTable,
  LocalCompetitionFavorite,
  LocalTeamFavorite,
} from './favourite-tables'
import {
  GetFavoriteTeamsList,
  LocalTeamFavorite_CreateOrUpdateAll,
  LocalTeamFavorite_Delete,
  LocalTeamFavorite_DeleteInactiveRecords,
} from './favourite-teams'
import { subscriptionTable } from './subscription-table'
import { addTeam, removeTeam, storedSubscriptions, storedTeams } from './testing/preferences'

const database = useDatabase()

const addCompetition = (GlobalId: string) =>
  transaction((tx) => LocalCompetitionFavorite_CreateOrUpdate(LocalCompetitionFavorite({ GlobalId }), tx))
const removeCompetition = (id: string) => transaction((tx) => LocalCompetitionFavorite_Delete(id, tx))
const competitionIds = async () => (await favouriteCompetitionTable.all(db)).map((row) => row.GlobalId)

describe('favourite teams', () => {
  it('keeps a removed team as an inactive row, out of the id list, when taps come at once', async () => {
    // A is added and then removed, the second C changes nothing, and removing an unknown id leaves
    // no row.
    await Promise.all([addTeam('A'), addTeam('B'), removeTeam('A'), addTeam('C'), addTeam('C'), removeTeam('unknown')])
    // After reopening, the list comes from the store, so a list kept only in memory would fail
    // here.
    await database.reopen()

    expect(await storedTeams()).toEqual({ A: false, B: true, C: true })
    expect(GetFavoriteTeamsList()).toBe('B,C')
  })

  it('purges only what was reported and is still removed', async () => {
    for (const id of ['reported', 'back', 'unreported']) {
      await addTeam(id)
      await removeTeam(id)
    }
    // Added again after its removal, so this id is reported as removed while its row is active.
    // The purge has to go by the row as well as by the reported ids.
    await addTeam('back')
    await transaction((tx) => LocalTeamFavorite_DeleteInactiveRecords(['reported', 'back'], tx))

    expect(await storedTeams()).toEqual({ back: true, unreported: false })
  })

  it('stores a received list over older rows, not over those changed since it was asked for', async () => {
    // One row for each outcome: one that the server's list overwrites, one that it lacks, and one
    // that changes after the request.
    await Promise.all([addTeam('renamed', 'old name'), addTeam('unlisted'), addTeam('removed')])
    // Stamped between the additions and the removal. The stamp counts as later than the additions
    // even within the same second, so "renamed" may be overwritten, while the removal that follows
    // is protected.
    const Began = await transaction(stampReport)
    await removeTeam('removed')
    const list = ['renamed', 'removed', 'new'].map((GlobalId) => ({ GlobalId, Label: 'received', ModalityId: 'rugby' }))
    await transaction((tx) => LocalTeamFavorite_CreateOrUpdateAll({ LocalTeamFavoriteStrList: list, Began }, tx))

    // "removed" is in the received list and still stays inactive, because the user's removal is
    // newer than `Began`.
    expect(await storedTeams()).toEqual({ renamed: true, unlisted: true, removed: false, new: true })
    expect(await favouriteTeamTable.get('renamed', db)).toMatchObject({ Label: 'received', ModalityId: 'rugby' })
    expect(GetFavoriteTeamsList().split(',').sort()).toEqual(['new', 'renamed', 'unlisted'])
  })
})

it('deletes a favourite competition at once', async () => {
  await Promise.all([addCompetition('A'), addCompetition('B'), removeCompetition('A'), addCompetition('C')])

  // No inactive row remains for A, in contrast to a removed team.
  expect(await competitionIds()).toEqual(['B', 'C'])
  expect(GetFavoriteCompetitionsList()).toBe('B,C')
})

it.each([
  ['adding a team', () => addTeam('T2')],
  ['removing a team', () => removeTeam('T1')],
  ['deleting a team', () => transaction((tx) => LocalTeamFavorite_Delete('T1', tx))],
  ['adding a competition', () => addCompetition('C2')],
  ['removing a competition', () => removeCompetition('C1')],
])('leaves rows and id lists as they were when %s fails half way', async (_, change) => {
  await Promise.all([addTeam('T1'), addCompetition('C1')])
  let isRowWritten = false
  // Fails the first write to the variables that comes after a favourite's row was written, which
  // leaves the row changed and its id list not yet. Variables written before the row go through,
  // so the failure can't come too early to prove anything.
  database.failWrites((statement) => {
    // The closing quote ties the match to a table name that ends in `Favorite`.
    isRowWritten ||= statement.includes('Favorite"')
    return isRowWritten && statement.includes('ClientVariable')
  })

  await expect(change()).rejects.toThrow('disk I/O error')

  // The new row must be gone from the table, and the list that is read without a query must be the
  // old one too.
  expect([await storedTeams(), GetFavoriteTeamsList()]).toEqual([{ T1: true }, 'T1'])
  expect([await competitionIds(), GetFavoriteCompetitionsList()]).toEqual([['C1'], 'C1'])
})

it('counts the rows of a table from before `IsActive` as active', async () => {
  // Rebuilds the older layout by dropping the column, then adds one row to each table as it would
  // have been stored then.
  await transaction(async (tx) => {
    for (const table of [favouriteTeamTable, subscriptionTable]) {
      await tx.run(sql`ALTER TABLE ${table} DROP COLUMN "IsActive"`)
    }
    await tx.run(sql`INSERT INTO ${favouriteTeamTable} ("GlobalId") VALUES ('T1')`)
    await tx.run(sql`INSERT INTO ${subscriptionTable} ("EventExternalId") VALUES (7)`)
  })
  // Opening the database adds the missing column, with the value from `whenAdded` for the rows
  // that are there.
  await database.reopen()

  expect(await storedTeams()).toEqual({ T1: true })
  expect(await storedSubscriptions()).toEqual({ 7: true })
})

it('filters the favourite events by all favourites, then by those switched on, then by none', async () => {
  // Gives the teams first and then the competitions, in the order of the returned fields.
  const filter = () => Object.values(Filters_FavoriteEvents_Gets())
  const team = (GlobalId: string, IsSelected: boolean) => ({ IsSelected, Team: LocalTeamFavorite({ GlobalId }) })
  await Promise.all([addTeam('A'), addTeam('B'), addTeam('C'), addCompetition('X'), addCompetition('Y')])

  await transaction(Filters_FavoriteEvents_Filter_Init)
  expect(filter()).toEqual(['A,B,C', 'X,Y'])

  // The switches are out of order on purpose: the result follows them, not the favourites, so C
  // comes before A.
  const switches = {
    LocalFavoriteTeamList: [team('C', true), team('B', false), team('A', true)],
    LocalFavoriteCompetitionsList: ['X', 'Y'].map((GlobalId) => ({
      IsSelected: GlobalId === 'Y',
      LocalCompetitionFavorite: LocalCompetitionFavorite({ GlobalId }),
    })),
  }
  await transaction((tx) => Filters_FavoriteEvents_Update(switches, tx))
  expect(filter()).toEqual(['C,A', 'Y'])

  // Empties only the filter; the favourites are not touched by it.
  await transaction(Filters_FavoriteEvents_Destroy)
  expect(filter()).toEqual(['', ''])
})
