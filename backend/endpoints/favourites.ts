import { Str_CompetitionDataBoolean } from '@/events/model/competitions'
import { Str_EventDateGroupStr_EventDataRecord } from '@/events/model/event-lists'
import { Str_TeamDataBoolean } from '@/events/model/teams'
import { Integer, List, Text } from '@/platform/records/kinds'
import { eventCardsByDay, idSet, isPlayedBy } from '../events/cards'
import { findCompetitions, findTeams } from '../events/search'
import { endpoint, type Endpoints } from './endpoint'

const searchInputs = { SearchTerm: Text, Results_MaxRecords: Integer }
const teams = { TeamsDataList: List(Str_TeamDataBoolean) }
const competitions = { CompetitionsDataList: List(Str_CompetitionDataBoolean) }

export const favouriteEndpoints: Endpoints = {
  'Kstrin_Events_MCW/Favorites/FavoriteTeamConfig_MB/DataActionGetData': endpoint(searchInputs, teams, (search) => ({
    TeamsDataList: findTeams(search),
  })),

  'Kstrin_Events_MCW/Favorites/FavoriteCompetitionsConfig_MB/DataActionGetData': endpoint(
    searchInputs,
    competitions,
    (search, { catalogue }) => ({ CompetitionsDataList: findCompetitions(search, catalogue) }),
  ),

  'Kstrin_Events_MCW/Favorites/FavoritesConfig_MB/DataActionGetData': endpoint(
    searchInputs,
    { ...competitions, ...teams },
    (search, { catalogue }) => ({
      CompetitionsDataList: findCompetitions(search, catalogue),
      TeamsDataList: findTeams(search),
    }),
  ),

  'Kstrin_Events_MCW/Favorites/FavoriteEvents_MB/DataActionGetFavoriteEvents': endpoint(
    {
      FilterTeamsIdList_Str: Text,
      FilterCompetitionsIdList_Str: Text,
      FavoriteTeamsIdList_Str: Text,
      ModalityId: Text,
    },
    { EventDataList: List(Str_EventDateGroupStr_EventDataRecord) },
    (inputs, { catalogue }) => {
      const chosenTeams = idSet(inputs.FilterTeamsIdList_Str)
      const chosenCompetitions = idSet(inputs.FilterCompetitionsIdList_Str)
      const events = catalogue.coming
        .filter((event) => inputs.ModalityId === '' || event.sport === inputs.ModalityId)
        .filter((event) => isPlayedBy(event, chosenTeams) || chosenCompetitions.has(event.competition.id))
      return { EventDataList: eventCardsByDay(events, catalogue, idSet(inputs.FavoriteTeamsIdList_Str)) }
    },
  ),
}
