/*
 * Answers the searches for favourite teams and competitions, and lists the events of those chosen.
 * The searches go straight to shared finders, so the combined endpoint gives the same rows as the
 * single ones.
 */
import { FavoriteEvents_GetFavoriteEvents } from '@/events/model/event-list-endpoints'
import {
  FavoriteCompetitionsConfig_GetData,
  FavoritesConfig_GetData,
  FavoriteTeamConfig_GetData,
} from '@/events/model/search-endpoints'
import { eventCardsByDay, idSet, isPlayedBy } from '../events/cards'
import { findCompetitions, findTeams } from '../events/search'
import { answer } from './answer'

export const favouriteAnswers = [
  answer(FavoriteTeamConfig_GetData, (search) => ({
    TeamsDataList: findTeams(search),
  })),

  answer(FavoriteCompetitionsConfig_GetData, (search, { catalogue }) => ({
    CompetitionsDataList: findCompetitions(search, catalogue),
  })),

  answer(FavoritesConfig_GetData, (search, { catalogue }) => ({
    CompetitionsDataList: findCompetitions(search, catalogue),
    TeamsDataList: findTeams(search),
  })),

  answer(FavoriteEvents_GetFavoriteEvents, (inputs, { catalogue }) => {
    const chosenTeams = idSet(inputs.FilterTeamsIdList_Str)
    const chosenCompetitions = idSet(inputs.FilterCompetitionsIdList_Str)
    // An empty ModalityId lets every sport through. One filter with "or" keeps an event once even
    // when both its team and its competition are chosen, and two empty sets choose nothing.
    const events = catalogue.coming
      .filter((event) => inputs.ModalityId === '' || event.sport === inputs.ModalityId)
      .filter((event) => isPlayedBy(event, chosenTeams) || chosenCompetitions.has(event.competition.id))
    return { EventDataList: eventCardsByDay(events, catalogue, idSet(inputs.FavoriteTeamsIdList_Str)) }
  }),
]
