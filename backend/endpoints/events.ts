import { Str_FeatureData } from '@/betting/model/featured-events'
import { MarketData_Str } from '@/betting/model/markets'
import { Modality, modalityLabel } from '@/betting/model/modality'
import {
  Str_CompetitionData,
  Str_CompetitionDataBoolean,
  Str_CompetitionRegionGroupStr_CompetitionRecordRecord,
} from '@/events/model/competitions'
import { Str_EventRecord } from '@/events/model/event-header'
import { Str_EventData, Str_EventDateGroupStr_EventDataRecord, Str_EventNavigation } from '@/events/model/event-lists'
import { Str_EventSearched } from '@/events/model/search'
import { Str_TeamDataBoolean } from '@/events/model/teams'
import { Bool, DateOnly, Integer, List, Text } from '@/platform/records/kinds'
import type { Row } from '@/platform/records/record'
import type { Catalogue } from '../catalogue'
import { eventCards, eventCardsByDay, headingOf, idSet, isPlayedBy } from '../events/cards'
import { dayStrip } from '../events/day-strip'
import { headerOf, marketsOnSale } from '../events/details'
import { featuredAtHome, featuredOfSport } from '../events/featured'
import { byLabel, competitionRow, findCompetitions, findTeams, searchFor } from '../events/search'
import { numberedWithin } from '../rows'
import { endpoint, type Endpoints } from './endpoint'

const featured = { FeaturesList: List(Str_FeatureData) }
const cards = { EventDataList: List(Str_EventData) }

const homePage: Endpoints = {
  'Kestrin/MainFlow/HomeScreen/DataActionGetFeaturedEvents': endpoint({}, featured, (_, { catalogue }) => ({
    FeaturesList: featuredAtHome(catalogue),
  })),

  'Kestrin/MainFlow/HomeScreen/DataActionGetEnvironmentText': endpoint({}, { EnvironmentValue: Text }, () => ({
    EnvironmentValue: 'DEV',
  })),

  'Kstrin_Events_MCW/HomePageEvents/HomepageEvents_MB/DataActionGetFavoriteEvents': endpoint(
    { FavoriteTeamsList: Text },
    cards,
    ({ FavoriteTeamsList }, { catalogue }) => {
      const favourites = idSet(FavoriteTeamsList)
      const events = catalogue.coming.filter((event) => isPlayedBy(event, favourites))
      return { EventDataList: eventCards(events.slice(0, 10), catalogue, favourites) }
    },
  ),

  'Kstrin_Events_MCW/HomePageEvents/HomepageEvents_MB/DataActionGetNextEvents': endpoint(
    { FavoriteTeamsList: Text },
    cards,
    ({ FavoriteTeamsList }, { catalogue }) => {
      const events = catalogue.coming.filter((event) => catalogue.isOpen(event))
      return { EventDataList: eventCards(events.slice(0, 20), catalogue, idSet(FavoriteTeamsList)) }
    },
  ),

  'Kstrin_Events_MCW/HomePageEvents/HomepageEvents_MB/DataActionGetIsToShowJO': endpoint(
    {},
    { IsToShowJO: Bool },
    (_, { catalogue }) => ({ IsToShowJO: catalogue.coming.some((event) => event.sport === Modality.olympicGames) }),
  ),
}

const listInputs = {
  SelectedModality: Text,
  SelectedCompetitions: Text,
  SelectedTeams: Text,
  FavoriteTeamsList: Text,
  ActiveDate: DateOnly,
}

function filteredStrip(inputs: Row<typeof listInputs>, catalogue: Catalogue) {
  const competitions = idSet(inputs.SelectedCompetitions)
  const teams = idSet(inputs.SelectedTeams)
  const unfiltered = competitions.size + teams.size === 0
  const events = catalogue.coming
    .filter((event) => event.sport === inputs.SelectedModality)
    .filter((event) => unfiltered || competitions.has(event.competition.id) || isPlayedBy(event, teams))
  return dayStrip(events, catalogue, inputs.ActiveDate)
}

const eventList: Endpoints = {
  'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGetFeaturedEvents': endpoint(
    listInputs,
    featured,
    ({ SelectedModality, FavoriteTeamsList }, { catalogue }) => ({
      FeaturesList: featuredOfSport(SelectedModality, catalogue, idSet(FavoriteTeamsList)),
    }),
  ),

  'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGetEventCalendarNavigation': endpoint(
    listInputs,
    { NavigationList: List(Str_EventNavigation), SelectedDate: DateOnly, SelectedNavigationId: Text },
    (inputs, { catalogue }) => {
      const { days, selected } = filteredStrip(inputs, catalogue)
      return {
        NavigationList: days.map(({ entry }) => entry),
        SelectedDate: selected.entry.Date,
        SelectedNavigationId: selected.entry.EventNavigationId,
      }
    },
  ),

  'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGetFilterEvents': endpoint(
    { ...listInputs, SelectedNavigationId: Text },
    cards,
    (inputs, { catalogue }) => {
      const { days, selected } = filteredStrip(inputs, catalogue)
      const { events } = days.find(({ entry }) => entry.EventNavigationId === inputs.SelectedNavigationId) ?? selected
      return { EventDataList: eventCards(events, catalogue, idSet(inputs.FavoriteTeamsList)) }
    },
  ),
}

const competitions: Endpoints = {
  'Kstrin_Events_CCW/Mobile_EventList/CompetitionsList/DataActionGetCompetitionsList': endpoint(
    { SelectedModality: Text },
    { CompetitionDataList: List(Str_CompetitionRegionGroupStr_CompetitionRecordRecord) },
    ({ SelectedModality }, { catalogue }) => {
      const withEvents = new Set(catalogue.coming.map((event) => event.competition.id))
      const listed = catalogue.competitions
        .filter(({ id, sport }) => sport === SelectedModality && withEvents.has(id))
        .sort((a, b) => byLabel(a.region, b.region) || byLabel(a, b))
      return {
        CompetitionDataList: numberedWithin(listed, ({ region }) => region.id).map(
          ([{ id, label, sport, region }, RowNumber]) => ({
            Str_CompetitionRegionGroup: { RegionId: region.id, RowNumber },
            Str_CompetitionRecord: {
              CompetitionGlobalId: id,
              CompetitionLabel: label,
              ModalityId: sport,
              ModalityLabel: modalityLabel(sport),
              RegionId: region.id,
              RegionLabel: region.label,
              CountryId: region.flag,
              IsFavorite: false,
            },
          }),
        ),
      }
    },
  ),

  'Kstrin_Events_CCW/MobileCompetitions/CompetitionEvents_MB/DataActionGetCompetitionEvents': endpoint(
    { CompetitionId: Text },
    { EventDataList: List(Str_EventDateGroupStr_EventDataRecord) },
    ({ CompetitionId }, { catalogue }) => {
      const events = catalogue.coming.filter((event) => event.competition.id === CompetitionId)
      return { EventDataList: eventCardsByDay(events, catalogue) }
    },
  ),

  'Kestrin/EventsFlow/CompetitionEventsList/DataActionGetCompetitionById': endpoint(
    { CompetitionId: Text },
    { CompetitionName: Text },
    ({ CompetitionId }, { catalogue }) => ({
      CompetitionName: catalogue.competitions.find(({ id }) => id === CompetitionId)?.label ?? '',
    }),
  ),
}

const eventDetail: Endpoints = {
  'Kestrin/EventsFlow/EventDetail/DataActionGetEvent': endpoint(
    { EventCode: Text },
    { EventRecord: Str_EventRecord },
    ({ EventCode }, { catalogue }) => {
      const event = catalogue.eventByCode(EventCode)
      return { EventRecord: event ? headerOf(event, catalogue) : Str_EventRecord() }
    },
  ),

  'Kestrin/EventsFlow/EventDetail/DataActionGetEventPrognostics': endpoint(
    { EventCode: Text },
    { MarketList: List(MarketData_Str) },
    ({ EventCode }, { catalogue }) => {
      const event = catalogue.eventByCode(EventCode)
      return { MarketList: event ? marketsOnSale(event, catalogue) : [] }
    },
  ),

  'Kestrin/EventsFlow/EventDetail/DataActionGetRelatedEvents': endpoint(
    { EventCode: Text },
    cards,
    ({ EventCode }, { catalogue }) => {
      const event = catalogue.eventByCode(EventCode)
      const related = catalogue.coming.filter(
        (other) => other !== event && other.competition.id === event?.competition.id,
      )
      return { EventDataList: eventCards(related.slice(0, 10), catalogue) }
    },
  ),
}

const MOST_HITS = 50

const searches: Endpoints = {
  'Kstrin_Events_MCW/Events/EventFilter_MB/DataActionGetData': endpoint(
    { SearchTerm: Text, ModalityId: Text, Results_MaxRecords: Integer },
    { CompetitionsDataList: List(Str_CompetitionDataBoolean), TeamsDataList: List(Str_TeamDataBoolean) },
    (search, { catalogue }) => ({
      CompetitionsDataList: findCompetitions(search, catalogue),
      TeamsDataList: findTeams(search),
    }),
  ),

  'Kstrin_Events_MCW/Events/EventSearch_MB/DataActionGetEvents': endpoint(
    { SearchTerm: Text },
    { EventSearchedList: List(Str_EventSearched) },
    ({ SearchTerm }, { catalogue }) => {
      const matches = searchFor(SearchTerm)
      // A code is as long as the shortest term, so only a whole one can match.
      const hits = catalogue.coming.filter(({ code, home, away, name, competition }) =>
        matches(code, home.label, away.label, name, competition.label, competition.region.label),
      )
      return {
        EventSearchedList: hits.slice(0, MOST_HITS).map((event) =>
          Str_EventSearched({
            ...headingOf(event),
            EventId: event.id,
            Code: event.code,
            CompetitionId: event.competition.id,
            HomeOpponent: event.name || event.home.label,
          }),
        ),
      }
    },
  ),

  'Kstrin_Events_MCW/Events/EventSearch_MB/DataActionGetCompetitions': endpoint(
    { SearchTerm: Text },
    { CompetitionsDataList: List(Str_CompetitionData) },
    ({ SearchTerm }, { catalogue }) => {
      const matches = searchFor(SearchTerm)
      const hits = catalogue.competitions.filter(({ label, region }) => matches(label, region.label))
      return { CompetitionsDataList: hits.sort(byLabel).slice(0, MOST_HITS).map(competitionRow) }
    },
  ),
}

export const eventEndpoints: Endpoints = { ...homePage, ...eventList, ...competitions, ...eventDetail, ...searches }
