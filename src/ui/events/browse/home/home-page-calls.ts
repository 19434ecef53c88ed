import { Str_FeatureData } from '@/betting/model/featured-events'
import { STR_SuggestedBet } from '@/betting/model/suggested-bets'
import { Str_EventData } from '@/events/model/event-lists'
import { GetFavoriteTeamsList } from '@/events/preferences/favourite-teams'
import { call } from '@/platform/backend/call'
import { withHeadStart } from '@/platform/backend/head-start'
import { Bool, List, Text } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'

const SCREEN = 'Kestrin/MainFlow/HomeScreen'
const EVENTS = 'Kstrin_Events_MCW/HomePageEvents/HomepageEvents_MB'
const SUGGESTIONS = 'Kstrin_Bets_MCW/SuggestedBet/SuggestedBets_MB'

const Features = record({ FeaturesList: List(Str_FeatureData) })
const Suggestions = record({ SuggestedBetList: List(STR_SuggestedBet) })
const Events = record({ EventDataList: List(Str_EventData) })
const OlympicGames = record({ IsToShowJO: Bool })
const Environment = record({ EnvironmentValue: Text })

export const GetFeaturedEvents = withHeadStart(
  async () => (await call(`${SCREEN}/DataActionGetFeaturedEvents`, {}, Features)).FeaturesList,
)

/** Whether the Olympic Games are on offer. */
export const GetIsToShowJO = withHeadStart(
  async () => (await call(`${EVENTS}/DataActionGetIsToShowJO`, {}, OlympicGames)).IsToShowJO,
)

export const GetSuggestedBetData = withHeadStart(
  async () => (await call(`${SUGGESTIONS}/DataActionGetSuggestedBetData`, {}, Suggestions)).SuggestedBetList,
)

export const GetFavoriteEvents = withHeadStart(
  async (FavoriteTeamsList: string) =>
    (await call(`${EVENTS}/DataActionGetFavoriteEvents`, { FavoriteTeamsList }, Events)).EventDataList,
)

export const GetNextEvents = withHeadStart(
  async (FavoriteTeamsList: string) =>
    (await call(`${EVENTS}/DataActionGetNextEvents`, { FavoriteTeamsList }, Events)).EventDataList,
)

export async function GetEnvironmentText(): Promise<string> {
  return (await call(`${SCREEN}/DataActionGetEnvironmentText`, {}, Environment)).EnvironmentValue
}

/** Five calls at most: a browser has six connections to a server, and the start's own call must not wait for one. */
export function askAheadForHomePage(): void {
  GetFeaturedEvents.ahead()
  GetIsToShowJO.ahead()
  GetSuggestedBetData.ahead()
  GetFavoriteEvents.ahead(GetFavoriteTeamsList())
  GetNextEvents.ahead(GetFavoriteTeamsList())
}
