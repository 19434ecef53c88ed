/*
 * Answers the requests for events: home page, event list, competitions, event page and searches.
 * Each answer takes events or competitions from the catalogue, narrows them by the inputs and
 * hands them to the helpers that build cards, headers and rows. Nothing here changes the kept
 * state. The lists are cut after filtering, and an id or code that is not found gives an empty
 * value and not an error.
 */
import { Modality, modalityLabel } from '@/betting/model/modality'
import { GetEvent, GetEventPrognostics, GetRelatedEvents } from '@/events/model/event-detail-endpoints'
import { Str_EventRecord } from '@/events/model/event-header'
import {
  EventList_GetFeaturedEvents,
  GetCompetitionById,
  GetCompetitionEvents,
  GetCompetitionsList,
  GetEventCalendarNavigation,
  GetFilterEvents,
} from '@/events/model/event-list-endpoints'
import {
  GetEnvironmentText,
  GetIsToShowJO,
  GetNextEvents,
  HomepageEvents_GetFavoriteEvents,
  HomeScreen_GetFeaturedEvents,
} from '@/events/model/home-endpoints'
import { Str_EventSearched } from '@/events/model/search'
import { EventFilter_GetData, GetCompetitions, GetEvents } from '@/events/model/search-endpoints'
import type { InputsOf } from '@/platform/backend/endpoint'
import type { Catalogue } from '../catalogue'
import { eventCards, eventCardsByDay, headingOf, idSet, isPlayedBy } from '../events/cards'
import { dayStrip, eventsOn } from '../events/day-strip'
import { headerOf, marketsOnSale } from '../events/details'
import { featuredAtHome, featuredOfSport } from '../events/featured'
import { byLabel, competitionRow, findCompetitions, findTeams, searchFor } from '../events/search'
import { numberedWithin } from '../rows'
import { answer } from './answer'

const homePage = [
  answer(HomeScreen_GetFeaturedEvents, (_, { catalogue }) => ({
    FeaturesList: featuredAtHome(catalogue),
  })),

  answer(GetEnvironmentText, () => ({
    EnvironmentValue: 'DEV',
  })),

  answer(HomepageEvents_GetFavoriteEvents, ({ FavoriteTeamsList }, { catalogue }) => {
    const favourites = idSet(FavoriteTeamsList)
    // Suspended events stay in, as there is no check for open bets. The order of the catalogue is
    // kept, so the cut below takes the first ten.
    const events = catalogue.coming.filter((event) => isPlayedBy(event, favourites))
    return { EventDataList: eventCards(events.slice(0, 10), catalogue, favourites) }
  }),

  answer(GetNextEvents, ({ FavoriteTeamsList }, { catalogue }) => {
    // Filtered before the cut, so up to twenty open events are given and not just the open ones
    // among the first twenty.
    const events = catalogue.coming.filter((event) => catalogue.isOpen(event))
    return { EventDataList: eventCards(events.slice(0, 20), catalogue, idSet(FavoriteTeamsList)) }
  }),

  answer(GetIsToShowJO, (_, { catalogue }) => ({
    IsToShowJO: catalogue.coming.some((event) => event.sport === Modality.olympicGames),
  })),
]

/**
 * Shared by the day strip and the event list, so the days offered and the events shown under them
 * follow the same filter.
 */
function filteredEvents(inputs: InputsOf<typeof GetEventCalendarNavigation>, catalogue: Catalogue) {
  const competitions = idSet(inputs.SelectedCompetitions)
  const teams = idSet(inputs.SelectedTeams)
  // With neither competitions nor teams chosen, all events of the sport pass. Once one id is
  // chosen, an event must match the competitions or the teams, and either is enough.
  const unfiltered = competitions.size + teams.size === 0
  return catalogue.coming
    .filter((event) => event.sport === inputs.SelectedModality)
    .filter((event) => unfiltered || competitions.has(event.competition.id) || isPlayedBy(event, teams))
}

const eventList = [
  answer(EventList_GetFeaturedEvents, ({ SelectedModality, FavoriteTeamsList }, { catalogue }) => ({
    FeaturesList: featuredOfSport(SelectedModality, catalogue, idSet(FavoriteTeamsList)),
  })),

  answer(GetEventCalendarNavigation, (inputs, { catalogue }) => {
    // ActiveDate is a wish: the strip may settle on another day, so the chosen one is sent back
    // with its id.
    const { days, selected } = dayStrip(filteredEvents(inputs, catalogue), catalogue, inputs.ActiveDate)
    return {
      NavigationList: days,
      SelectedDate: selected.Date,
      SelectedNavigationId: selected.EventNavigationId,
    }
  }),

  answer(GetFilterEvents, (inputs, { catalogue }) => {
    // The last day of the strip also stands for the days after it. With a strip that ends on
    // 2026-12-29, choosing the 29th brings later events too, while the 28th gives its own alone.
    // An empty strip has no last day, so it adds nothing.
    const isLastOfStrip = inputs.NavigationList.at(-1)?.Date === inputs.SelectedDate
    const events = eventsOn(inputs.SelectedDate, isLastOfStrip, filteredEvents(inputs, catalogue))
    return { EventDataList: eventCards(events, catalogue, idSet(inputs.FavoriteTeamsList)) }
  }),
]

const competitions = [
  answer(GetCompetitionsList, ({ SelectedModality }, { catalogue }) => {
    // Collected once, so that each competition is checked by a quick lookup and not by a search
    // through all events.
    const withEvents = new Set(catalogue.coming.map((event) => event.competition.id))
    // The filter makes a new array, so sorting it leaves the catalogue's order alone. Sorting by
    // region and then by name comes before the numbering, which gives the rows of each region
    // their numbers in that order.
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
  }),

  answer(GetCompetitionEvents, ({ CompetitionId }, { catalogue }) => {
    const events = catalogue.coming.filter((event) => event.competition.id === CompetitionId)
    return { EventDataList: eventCardsByDay(events, catalogue) }
  }),

  answer(GetCompetitionById, ({ CompetitionId }, { catalogue }) => ({
    CompetitionName: catalogue.competitions.find(({ id }) => id === CompetitionId)?.label ?? '',
  })),
]

const eventDetail = [
  answer(GetEvent, ({ EventCode }, { catalogue }) => {
    const event = catalogue.eventByCode(EventCode)
    // An unknown code gets the default record here, and an empty list from the markets and the
    // related events.
    return { EventRecord: event ? headerOf(event, catalogue) : Str_EventRecord() }
  }),

  answer(GetEventPrognostics, ({ EventCode }, { catalogue }) => {
    const event = catalogue.eventByCode(EventCode)
    return { MarketList: event ? marketsOnSale(event, catalogue) : [] }
  }),

  answer(GetRelatedEvents, ({ EventCode }, { catalogue }) => {
    const event = catalogue.eventByCode(EventCode)
    // For an unknown code there is no competition to compare with, so no event passes and the list
    // is empty.
    const related = catalogue.coming.filter(
      (other) => other !== event && other.competition.id === event?.competition.id,
    )
    return { EventDataList: eventCards(related.slice(0, 10), catalogue) }
  }),
]

/**
 * Limits the two searches by term alone. The search of the filter passes its whole input on to its
 * helpers.
 */
const MOST_HITS = 50

const searches = [
  answer(EventFilter_GetData, (search, { catalogue }) => ({
    CompetitionsDataList: findCompetitions(search, catalogue),
    TeamsDataList: findTeams(search),
  })),

  answer(GetEvents, ({ SearchTerm }, { catalogue }) => {
    // The matcher is made once for each request and then tried on every coming event. One term may
    // match the code, a team, the event's own name, the competition or its region.
    const matches = searchFor(SearchTerm)
    // A code is as long as the shortest term, so only a whole one can match.
    const hits = catalogue.coming.filter(({ code, home, away, name, competition }) =>
      matches(code, home.label, away.label, name, competition.label, competition.region.label),
    )
    // An event with a name of its own shows it as HomeOpponent, as in 'Esgrima, final'. With an
    // empty name the home team's label is used.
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
  }),

  answer(GetCompetitions, ({ SearchTerm }, { catalogue }) => {
    const matches = searchFor(SearchTerm)
    // Searches the whole catalogue, so competitions without coming events are found too, unlike in
    // GetCompetitionsList.
    const hits = catalogue.competitions.filter(({ label, region }) => matches(label, region.label))
    // Sorted before the cut, so the fifty that remain are the first by name. The filter has
    // already made a new array, so the catalogue keeps its order.
    return { CompetitionsDataList: hits.sort(byLabel).slice(0, MOST_HITS).map(competitionRow) }
  }),
]

/**
 * The order of the groups does not matter as long as their paths differ, since the joined list is
 * indexed by path.
 */
export const eventAnswers = [...homePage, ...eventList, ...competitions, ...eventDetail, ...searches]
