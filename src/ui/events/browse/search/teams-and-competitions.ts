import { Str_CompetitionDataBoolean, type Str_CompetitionData } from '@/events/model/competitions'
import { Str_TeamDataBoolean, type Str_TeamData } from '@/events/model/teams'
import { call } from '@/platform/backend/call'
import { List } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'

const Results_MaxRecords = 20

export type Team = Str_TeamData
export type Competition = Omit<Str_CompetitionData, 'RegionLabel'>

/** The teams or the competitions that a customer has chosen, as an editor reads and changes them. */
export interface Chosen<Row> {
  read(): Promise<Row[]>
  add(row: Row): Promise<unknown>
  remove(GlobalId: string): Promise<unknown>
  /** When the page shows the change. */
  afterChange?(): unknown
}

const Found = record({
  TeamsDataList: List(Str_TeamDataBoolean),
  CompetitionsDataList: List(Str_CompetitionDataBoolean),
})

export async function findTeamsAndCompetitions(
  endpoint: string,
  request: { SearchTerm: string; ModalityId?: string },
): Promise<{ teams: Team[]; competitions: Competition[] }> {
  const found = await call(endpoint, { ...request, Results_MaxRecords }, Found)
  return {
    teams: found.TeamsDataList.map((row) => row.Str_TeamData),
    competitions: found.CompetitionsDataList.map((row) => row.Str_CompetitionData),
  }
}
