/*
 * Declares the backend calls behind the event and competition lists, with the fields that each
 * sends and receives. The filtered list takes two steps: the calendar navigation answers with days
 * and a selected date, and these go back with the same filters to fetch the events. Lists that
 * cover several days or regions return rows that carry their group.
 */
import { Str_FeatureData } from '@/betting/model/featured-events'
import { endpoint } from '@/platform/backend/endpoint'
import { Bool, DateOnly, List, Text } from '@/platform/records/kinds'
import { Str_CompetitionRegionGroupStr_CompetitionRecordRecord } from './competitions'
import { Str_EventData, Str_EventDateGroupStr_EventDataRecord, Str_EventNavigation } from './event-lists'

/**
 * Three endpoints share these inputs, so a field added here is sent by all of them. Selections and
 * favourites are single texts, not lists, so several ids have to fit into one string.
 */
const listInputs = {
  SelectedModality: Text,
  Refresh: Bool,
  SelectedCompetitions: Text,
  SelectedTeams: Text,
  FavoriteTeamsList: Text,
  FavoriteCompetitionsList: Text,
  ShowFavoriteIcons: Bool,
  IsToHideNotificationIcon: Bool,
  EventListActiveTab: Text,
  /** The day that the customer last tapped. */
  ActiveDate: DateOnly,
}

/**
 * Output of GetEventCalendarNavigation and input of GetFilterEvents at once; renaming a field here
 * changes both sides of that handover.
 */
const navigation = {
  /** The last one stands for all later days. */
  NavigationList: List(Str_EventNavigation),
  SelectedDate: DateOnly,
  SelectedNavigationId: Text,
}

export const EventList_GetFeaturedEvents = endpoint(
  'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGetFeaturedEvents',
  listInputs,
  { FeaturesList: List(Str_FeatureData) },
)

export const GetEventCalendarNavigation = endpoint(
  'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGetEventCalendarNavigation',
  listInputs,
  navigation,
)

/** The events of `SelectedDate`. */
export const GetFilterEvents = endpoint(
  'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGetFilterEvents',
  { ...listInputs, ...navigation },
  { EventDataList: List(Str_EventData) },
)

export const GetCompetitionsList = endpoint(
  'Kstrin_Events_CCW/Mobile_EventList/CompetitionsList/DataActionGetCompetitionsList',
  { SelectedModality: Text, Refresh: Bool, FavoriteCompetitionsList: Text, ShowFavoriteIcons: Bool },
  { CompetitionDataList: List(Str_CompetitionRegionGroupStr_CompetitionRecordRecord) },
)

/**
 * The events can fall on different days, so each row brings its date group, unlike the bare events
 * of GetFilterEvents.
 */
export const GetCompetitionEvents = endpoint(
  'Kstrin_Events_CCW/MobileCompetitions/CompetitionEvents_MB/DataActionGetCompetitionEvents',
  { CompetitionId: Text, Refresh: Bool, ModalityId: Text, IsToHideNotificationIcon: Bool },
  { EventDataList: List(Str_EventDateGroupStr_EventDataRecord) },
)

export const GetCompetitionById = endpoint(
  'Kestrin/EventsFlow/CompetitionEventsList/DataActionGetCompetitionById',
  { CompetitionId: Text, ModalityId: Text, RefreshCompetitionEvents: Bool },
  { CompetitionName: Text },
)

/**
 * The filters and favourites have other names here than in listInputs, so that object can't be
 * spread into this call.
 */
export const FavoriteEvents_GetFavoriteEvents = endpoint(
  'Kstrin_Events_MCW/Favorites/FavoriteEvents_MB/DataActionGetFavoriteEvents',
  {
    FilterTeamsIdList_Str: Text,
    FilterCompetitionsIdList_Str: Text,
    FavoriteTeamsIdList_Str: Text,
    Refresh: Bool,
    ModalityId: Text,
    EventDate: DateOnly,
  },
  { EventDataList: List(Str_EventDateGroupStr_EventDataRecord) },
)
