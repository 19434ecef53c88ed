/*
 * Tests how choices in the event filter move from staged rows to confirmed ones, and when the id
 * lists follow. Before each test T1 and C1 are confirmed and T2 and C2 only staged, so a change
 * can be seen to treat the two kinds differently. The tests compare rows and lists together,
 * because the two are written in separate steps and must still agree after a cancel, a clear or a
 * failure.
 */
import { beforeEach, expect, it } from 'vitest'
import { db, transaction, type Tx } from '@/platform/database/database'
import { useDatabase } from '@/testing/database'
import {
  CompetitionFilter_ConfirmChanges,
  FilterEvents_CancelChanges,
  FilterEvents_Clear,
  GetFilteredCompetitionsList,
  GetFilteredTeamsList,
  LocalCompetitionFiltered_CreateOrUpdate,
  LocalCompetitionFiltered_Delete,
  LocalTeamFiltered_CreateOrUpdate,
  LocalTeamFiltered_Delete,
  SetFilteredCompetitionsList,
  SetFilteredTeamsList,
  TeamFilter_ConfirmChanges,
} from './event-filter'
import { competitionFilterTable, LocalCompetitionFilter, LocalTeamFilter, teamFilterTable } from './filter-tables'

const database = useDatabase()

const stageTeam = (GlobalId: string, Label: string) =>
  transaction((tx) => LocalTeamFiltered_CreateOrUpdate(LocalTeamFilter({ GlobalId, Label }), tx))
const stageCompetition = (GlobalId: string) =>
  transaction((tx) => LocalCompetitionFiltered_CreateOrUpdate(LocalCompetitionFilter({ GlobalId }), tx))

/**
 * Both halves run in one transaction, competitions first; the failure test below depends on that
 * order.
 */
async function confirm(tx: Tx) {
  await CompetitionFilter_ConfirmChanges(tx)
  await TeamFilter_ConfirmChanges(tx)
}

/** A staged row has a question mark. */
async function filter() {
  const rows = [...(await teamFilterTable.all(db)), ...(await competitionFilterTable.all(db))]
  return {
    rows: rows.map((row) => row.GlobalId + (row.IsConfirmed ? '' : '?')).join(' '),
    lists: [GetFilteredTeamsList(), GetFilteredCompetitionsList()],
  }
}

async function removeConfirmed() {
  await transaction(async (tx) => {
    await LocalTeamFiltered_Delete('T1', tx)
    await SetFilteredTeamsList(tx)
    await LocalCompetitionFiltered_Delete('C1', tx)
    await SetFilteredCompetitionsList(tx)
  })
}

beforeEach(async () => {
  // The three transactions are started together, and the confirmation finds both rows because
  // transactions run in the order in which they were started.
  await Promise.all([stageTeam('T1', 'Viseu'), stageCompetition('C1'), transaction(confirm)])
  await Promise.all([stageTeam('T2', 'Aveiro'), stageCompetition('C2')])
})

it('shows an addition only once it is confirmed, teams by name', async () => {
  expect(await filter()).toEqual({ rows: 'T1 T2? C1 C2?', lists: ['T1', 'C1'] })
  await Promise.all([transaction(confirm), transaction(confirm)])
  // T2 comes first in the list since Aveiro sorts before Viseu. Confirming twice adds nothing
  // twice.
  expect(await filter()).toEqual({ rows: 'T1 T2 C1 C2', lists: ['T2,T1', 'C1,C2'] })
})

it('drops the additions on a cancel', async () => {
  await transaction(FilterEvents_CancelChanges)
  expect(await filter()).toEqual({ rows: 'T1 C1', lists: ['T1', 'C1'] })
})

it('shows a removal at once, and no cancel brings it back', async () => {
  await removeConfirmed()
  // The rebuild that follows a removal takes in the staged rows too, so T2 and C2 are in the lists
  // until the cancel drops them.
  expect(await filter()).toEqual({ rows: 'T2? C2?', lists: ['T2', 'C2'] })
  await transaction(FilterEvents_CancelChanges)
  expect(await filter()).toEqual({ rows: '', lists: ['', ''] })
})

it('clears rows and lists for good', async () => {
  await transaction(FilterEvents_Clear)
  // Reopening shows that the cleared state was stored and not just held in memory.
  await database.reopen()
  expect(await filter()).toEqual({ rows: '', lists: ['', ''] })
})

// Each pattern hits a write in the middle. The cancel and the confirmation have finished the
// competitions when the teams fail, and the clear has emptied both tables when the lists fail.
it.each([
  ['cancel', FilterEvents_CancelChanges, /DELETE FROM "LocalTeamFilter"/],
  ['clear', FilterEvents_Clear, /ClientVariable/],
  ['confirmation', confirm, /UPDATE "LocalTeamFilter"/],
])('changes nothing when a %s fails half way', async (_, change, failing) => {
  await removeConfirmed()
  const before = await filter()
  database.failWrites(failing)

  await expect(transaction(change)).rejects.toThrow('disk I/O error')

  // The lists must go back along with the rows, though they are read without a query.
  expect(await filter()).toEqual(before)
})
