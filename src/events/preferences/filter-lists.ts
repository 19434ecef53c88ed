import type { Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { competitionFilterTable, teamFilterTable } from './filter-tables'
import { storedIdList } from './stored-id-list'

// The event list and the favourite events share these two: whichever filter wrote last decides.
export const filteredTeams = storedIdList('Filter_TeamsList_Str', sql`${teamFilterTable} ORDER BY "Label"`)
export const filteredCompetitions = storedIdList('Filter_CompetitionsList_Str', competitionFilterTable)

export async function setFilterLists(lists: { teams: string; competitions: string }, tx: Tx): Promise<void> {
  await Promise.all([filteredTeams.set(lists.teams, tx), filteredCompetitions.set(lists.competitions, tx)])
}
