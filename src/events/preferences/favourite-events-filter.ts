/*
 * Narrows the favourite events to chosen teams and competitions. The choice begins as a copy of
 * the favourite ids, is replaced by the ids whose switch is on, and is emptied at the end. It
 * lives in the same two id lists that the event filter rebuilds from its tables, so whichever of
 * the two writes last decides what the lists hold. The favourites themselves are only read.
 */
import type { Tx } from '@/platform/database/database'
import { joinIds } from '@/util/id-lists'
import { GetFavoriteCompetitionsList } from './favourite-competitions'
import type { LocalCompetitionFavorite, LocalTeamFavorite } from './favourite-tables'
import { GetFavoriteTeamsList } from './favourite-teams'
import { filteredCompetitions, filteredTeams, setFilterLists } from './filter-lists'

export interface BooleanLocalTeamFavorite {
  IsSelected: boolean
  Team: LocalTeamFavorite
}

/** A team with its switch, as the filter lists it. */
export interface BooleanLocalTeamFavorite1 {
  IsSelected: boolean
  LocalTeamFavorite: LocalTeamFavorite
}

export interface BooleanLocalCompetitionFavorite {
  IsSelected: boolean
  LocalCompetitionFavorite: LocalCompetitionFavorite
}

interface Switches {
  LocalFavoriteTeamList: readonly BooleanLocalTeamFavorite[]
  LocalFavoriteCompetitionsList: readonly BooleanLocalCompetitionFavorite[]
}

/** Begins with all favourites. */
export function Filters_FavoriteEvents_Filter_Init(tx: Tx): Promise<void> {
  return setFilterLists({ teams: GetFavoriteTeamsList(), competitions: GetFavoriteCompetitionsList() }, tx)
}

/**
 * Has the same shape as `Filters_FavoriteEvents_Gets`, but ignores the switches.
 */
export function allFavourites() {
  return {
    Filter_FavoriteTeamsList_Str: GetFavoriteTeamsList(),
    Filter_FavoriteCompetitionsList_Str: GetFavoriteCompetitionsList(),
  }
}

export function Filters_FavoriteEvents_Gets() {
  return {
    Filter_FavoriteTeamsList_Str: filteredTeams.get(),
    Filter_FavoriteCompetitionsList_Str: filteredCompetitions.get(),
  }
}

/**
 * Replaces both lists as a whole, in the order of the switches: C on, B off and A on give "C,A".
 */
export function Filters_FavoriteEvents_Update(switches: Switches, tx: Tx): Promise<void> {
  const teams = switches.LocalFavoriteTeamList.filter((item) => item.IsSelected)
  const competitions = switches.LocalFavoriteCompetitionsList.filter((item) => item.IsSelected)
  return setFilterLists(
    {
      teams: joinIds(teams.map((item) => item.Team.GlobalId)),
      competitions: joinIds(competitions.map((item) => item.LocalCompetitionFavorite.GlobalId)),
    },
    tx,
  )
}

export function Filters_FavoriteEvents_Destroy(tx: Tx): Promise<void> {
  return setFilterLists({ teams: '', competitions: '' }, tx)
}
