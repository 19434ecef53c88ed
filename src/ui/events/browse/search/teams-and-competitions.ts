import type { Str_CompetitionData } from '@/events/model/competitions'
import type { FavoritesConfig_GetData } from '@/events/model/search-endpoints'
import type { Str_TeamData } from '@/events/model/teams'
import type { OutputsOf } from '@/platform/backend/endpoint'

/** What every search of an editor sends with its term. */
export const editorSearch = { Results_MaxRecords: 20, SearchActive: true }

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

export type Found = OutputsOf<typeof FavoritesConfig_GetData>

export function teamsAndCompetitionsOf(found: Found): { teams: Team[]; competitions: Competition[] } {
  return {
    teams: found.TeamsDataList.map((row) => row.Str_TeamData),
    competitions: found.CompetitionsDataList.map((row) => row.Str_CompetitionData),
  }
}
