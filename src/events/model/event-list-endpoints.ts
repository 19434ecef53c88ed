import { Str_FeatureData } from '@/betting/model/featured-events'
import { endpoint } from '@/platform/backend/endpoint'
import { DateOnly, List, Text } from '@/platform/records/kinds'
import { Str_CompetitionRegionGroupStr_CompetitionRecordRecord } from './competitions'
import { Str_EventData, Str_EventDateGroupStr_EventDataRecord, Str_EventNavigation } from './event-lists'

const listInputs = {
  SelectedModality: Text,
  SelectedCompetitions: Text,
  SelectedTeams: Text,
  FavoriteTeamsList: Text,
  ActiveDate: DateOnly,
}

export const EventList_GetFeaturedEvents = endpoint(
  'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGetFeaturedEvents',
  listInputs,
  { FeaturesList: List(Str_FeatureData) },
)

export const GetEventCalendarNavigation = endpoint(
  'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGetEventCalendarNavigation',
  listInputs,
  { NavigationList: List(Str_EventNavigation), SelectedDate: DateOnly, SelectedNavigationId: Text },
)

export const GetFilterEvents = endpoint(
  'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGetFilterEvents',
  { ...listInputs, SelectedNavigationId: Text },
  { EventDataList: List(Str_EventData) },
)

export const GetCompetitionsList = endpoint(
  'Kstrin_Events_CCW/Mobile_EventList/CompetitionsList/DataActionGetCompetitionsList',
  { SelectedModality: Text },
  { CompetitionDataList: List(Str_CompetitionRegionGroupStr_CompetitionRecordRecord) },
)

export const GetCompetitionEvents = endpoint(
  'Kstrin_Events_CCW/MobileCompetitions/CompetitionEvents_MB/DataActionGetCompetitionEvents',
  { CompetitionId: Text },
  { EventDataList: List(Str_EventDateGroupStr_EventDataRecord) },
)

export const GetCompetitionById = endpoint(
  'Kestrin/EventsFlow/CompetitionEventsList/DataActionGetCompetitionById',
  { CompetitionId: Text },
  { CompetitionName: Text },
)

export const FavoriteEvents_GetFavoriteEvents = endpoint(
  'Kstrin_Events_MCW/Favorites/FavoriteEvents_MB/DataActionGetFavoriteEvents',
  {
    FilterTeamsIdList_Str: Text,
    FilterCompetitionsIdList_Str: Text,
    FavoriteTeamsIdList_Str: Text,
    ModalityId: Text,
    EventDate: DateOnly,
  },
  { EventDataList: List(Str_EventDateGroupStr_EventDataRecord) },
)
