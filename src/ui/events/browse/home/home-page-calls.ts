import * as tickets from '@/betting/model/ticket-endpoints'
import * as home from '@/events/model/home-endpoints'
import { GetFavoriteTeamsList } from '@/events/preferences/favourite-teams'
import { call } from '@/platform/backend/call'
import { withHeadStart } from '@/platform/backend/head-start'

export const GetFeaturedEvents = withHeadStart(
  async () => (await call(home.HomeScreen_GetFeaturedEvents, {})).FeaturesList,
)

export const GetIsToShowJO = withHeadStart(async () => (await call(home.GetIsToShowJO, {})).IsToShowJO)

export const GetSuggestedBetData = withHeadStart(
  async () => (await call(tickets.GetSuggestedBetData, {})).SuggestedBetList,
)

export const GetFavoriteEvents = withHeadStart(
  async (FavoriteTeamsList: string) =>
    (await call(home.HomepageEvents_GetFavoriteEvents, { FavoriteTeamsList })).EventDataList,
)

export const GetNextEvents = withHeadStart(
  async (FavoriteTeamsList: string) => (await call(home.GetNextEvents, { FavoriteTeamsList })).EventDataList,
)

export async function GetEnvironmentText(): Promise<string> {
  return (await call(home.GetEnvironmentText, {})).EnvironmentValue
}

/** Five calls at most: a browser has six connections to a server, and the start's own call must not wait for one. */
export function askAheadForHomePage(): void {
  GetFeaturedEvents.ahead()
  GetIsToShowJO.ahead()
  GetSuggestedBetData.ahead()
  GetFavoriteEvents.ahead(GetFavoriteTeamsList())
  GetNextEvents.ahead(GetFavoriteTeamsList())
}
