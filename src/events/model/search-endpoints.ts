/*
 * Describes the backend calls that search events, teams and competitions, each as a path with its
 * inputs and outputs. The input and output records are put together from small shared parts, so
 * calls that feed similar screens keep the same field names. Plain searches return bare
 * competitions or events, while the filter and favourites calls return items that carry a
 * selection flag.
 */
import { endpoint } from '@/platform/backend/endpoint'
import { Bool, Integer, List, Text } from '@/platform/records/kinds'
import { Str_CompetitionData, Str_CompetitionDataBoolean } from './competitions'
import { Str_EventSearched } from './search'
import { Str_TeamDataBoolean } from './teams'

const search = { SearchTerm: Text, Results_MaxRecords: Integer }
const teams = { TeamsDataList: List(Str_TeamDataBoolean) }
const competitions = { CompetitionsDataList: List(Str_CompetitionDataBoolean) }

export const GetEvents = endpoint(
  'Kstrin_Events_MCW/Events/EventSearch_MB/DataActionGetEvents',
  { SearchTerm: Text },
  { EventSearchedList: List(Str_EventSearched) },
)

export const GetCompetitions = endpoint(
  'Kstrin_Events_MCW/Events/EventSearch_MB/DataActionGetCompetitions',
  { SearchTerm: Text },
  { CompetitionsDataList: List(Str_CompetitionData) },
)

/**
 * Both sets extend `search`, so a change there reaches the four calls below, but not `GetEvents`
 * and `GetCompetitions`, which take the term alone.
 */
const editor = { ...search, SearchActive: Bool }
const chooser = { ...search, ShowFavorites: Bool }

export const EventFilter_GetData = endpoint(
  'Kstrin_Events_MCW/Events/EventFilter_MB/DataActionGetData',
  { ...editor, ModalityId: Text },
  { ...competitions, ...teams },
)

export const FavoritesConfig_GetData = endpoint(
  'Kstrin_Events_MCW/Favorites/FavoritesConfig_MB/DataActionGetData',
  editor,
  { ...competitions, ...teams },
)

export const FavoriteTeamConfig_GetData = endpoint(
  'Kstrin_Events_MCW/Favorites/FavoriteTeamConfig_MB/DataActionGetData',
  chooser,
  teams,
)

export const FavoriteCompetitionsConfig_GetData = endpoint(
  'Kstrin_Events_MCW/Favorites/FavoriteCompetitionsConfig_MB/DataActionGetData',
  chooser,
  competitions,
)
