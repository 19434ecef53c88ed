import { GetSuggestedBetData } from '@/betting/model/ticket-endpoints'
import {
  GetIsToShowJO,
  GetNextEvents,
  HomepageEvents_GetFavoriteEvents,
  HomeScreen_GetFeaturedEvents,
} from '@/events/model/home-endpoints'
import { GetFavoriteTeamsList } from '@/events/preferences/favourite-teams'
import { callAhead } from '@/platform/backend/head-start'

/**
 * With the inputs that the page has when it opens. Five calls at most: a browser has six connections to a server, and
 * the start's own call must not wait for one.
 */
export function askAheadForHomePage(HasPreviousScreen: boolean): void {
  const block = { Refresh: false, FavoriteTeamsList: GetFavoriteTeamsList(), IsEditingSuggestedCombined: false }
  callAhead(HomeScreen_GetFeaturedEvents, { HasPreviousScreen, RefreshAlerts: false, RefreshEvents: false })
  callAhead(GetIsToShowJO, block)
  callAhead(GetSuggestedBetData, {})
  callAhead(HomepageEvents_GetFavoriteEvents, block)
  callAhead(GetNextEvents, block)
}
