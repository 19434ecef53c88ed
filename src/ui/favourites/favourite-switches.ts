/*
 * Turns the stored favourites into rows with an on/off switch and writes the switches back as the
 * favourites filter. `readSwitches` loads teams and competitions side by side, keeps those of the
 * wanted sport and sets the switches from the id lists in `filter`. Flips change `IsSelected` on
 * those same rows, which `saveSwitches` later receives; rows left out by sport are therefore not
 * in what it passes on.
 */
import { shallowReactive } from 'vue'
import { GetLocalCompetitionFavorites } from '@/events/preferences/favourite-competitions'
import {
  type Filters_FavoriteEvents_Gets,
  Filters_FavoriteEvents_Update,
  type BooleanLocalCompetitionFavorite,
  type BooleanLocalTeamFavorite1,
} from '@/events/preferences/favourite-events-filter'
import { GetLocalTeamFavorites } from '@/events/preferences/favourite-teams'
import { db, transaction } from '@/platform/database/database'
import { splitIds } from '@/util/id-lists'

/** Each row is reactive by itself, so that a flip redraws one switch. */
export interface FavouriteSwitches {
  teams: BooleanLocalTeamFavorite1[]
  competitions: BooleanLocalCompetitionFavorite[]
}

/** The favourites of one sport or, without one, of all; switched on where `filter` lists them. */
export async function readSwitches(
  sport: string,
  filter: ReturnType<typeof Filters_FavoriteEvents_Gets>,
): Promise<FavouriteSwitches> {
  const [teams, competitions] = await Promise.all([GetLocalTeamFavorites(db), GetLocalCompetitionFavorites(db)])
  const isOfSport = (row: { ModalityId: string }) => sport === '' || row.ModalityId === sport.trim()
  const teamsOn = new Set(splitIds(filter.Filter_FavoriteTeamsList_Str))
  const competitionsOn = new Set(splitIds(filter.Filter_FavoriteCompetitionsList_Str))

  // Reactivity stops at the first level: setting `IsSelected` is tracked, a change inside the
  // favourite itself is not.
  return {
    teams: teams
      .filter(isOfSport)
      .map((row) => shallowReactive({ IsSelected: teamsOn.has(row.GlobalId), LocalTeamFavorite: row })),
    competitions: competitions
      .filter(isOfSport)
      .map((row) => shallowReactive({ IsSelected: competitionsOn.has(row.GlobalId), LocalCompetitionFavorite: row })),
  }
}

export function saveSwitches({ teams, competitions }: FavouriteSwitches): Promise<void> {
  // The update wants a team's favourite under the name `Team`, while competition rows are passed
  // on as they are.
  const LocalFavoriteTeamList = teams.map((row) => ({ IsSelected: row.IsSelected, Team: row.LocalTeamFavorite }))
  return transaction((tx) =>
    Filters_FavoriteEvents_Update({ LocalFavoriteTeamList, LocalFavoriteCompetitionsList: competitions }, tx),
  )
}
