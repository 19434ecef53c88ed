/*
 * Describes the backend calls of the home page as typed endpoints, each made of a path, the record
 * of its inputs and the record of its outputs. The calls under `HomeScreen` share one set of
 * inputs and those under `HomepageEvents_MB` another, so a field added to either set is added to
 * every call that uses it.
 */
import { Str_FeatureData } from '@/betting/model/featured-events'
import { endpoint } from '@/platform/backend/endpoint'
import { Bool, List, Text } from '@/platform/records/kinds'
import { Str_EventData } from './event-lists'

const screen = { HasPreviousScreen: Bool, RefreshAlerts: Bool, RefreshEvents: Bool }
const block = { Refresh: Bool, FavoriteTeamsList: Text, IsEditingSuggestedCombined: Bool }

export const HomeScreen_GetFeaturedEvents = endpoint(
  'Kestrin/MainFlow/HomeScreen/DataActionGetFeaturedEvents',
  screen,
  { FeaturesList: List(Str_FeatureData) },
)

export const GetEnvironmentText = endpoint('Kestrin/MainFlow/HomeScreen/DataActionGetEnvironmentText', screen, {
  EnvironmentValue: Text,
})

export const HomepageEvents_GetFavoriteEvents = endpoint(
  'Kstrin_Events_MCW/HomePageEvents/HomepageEvents_MB/DataActionGetFavoriteEvents',
  block,
  { EventDataList: List(Str_EventData) },
)

export const GetNextEvents = endpoint(
  'Kstrin_Events_MCW/HomePageEvents/HomepageEvents_MB/DataActionGetNextEvents',
  block,
  { EventDataList: List(Str_EventData) },
)

/** Whether the Olympic Games are on offer. */
export const GetIsToShowJO = endpoint(
  'Kstrin_Events_MCW/HomePageEvents/HomepageEvents_MB/DataActionGetIsToShowJO',
  block,
  { IsToShowJO: Bool },
)
