/*
 * Reports to the server which favourite teams the user has added and removed since the last
 * report, and tidies up once it is taken. Gathering, sending and settling are handed to
 * `reportChanges`, which calls them in that order. The settling step can also store a list of
 * teams from the server.
 */
import type { TeamFavorite_Str } from '@/communications/device-records'
import {
  LocalTeamFavorite_CreateOrUpdateAll,
  LocalTeamFavorite_DeleteInactiveRecords,
  teamChangesSince,
} from '@/events/preferences/favourite-teams'
import { call } from '@/platform/backend/call'
import type { InputsOf } from '@/platform/backend/endpoint'
import type { Reader, Tx } from '@/platform/database/database'
import { reportChanges, type Report } from './change-report'
import { ServerSync_OnTeamFavoritesChanges, type TeamChanges } from './sync-endpoints'
import { moveSyncTimes } from './sync-properties'
import type { SyncProperties } from './sync-properties-table'

/**
 * A plain report, as `reportChanges` hands it on, has no list of the server's.
 */
interface Outcome extends Report<TeamChanges> {
  LocalTeamFavoriteList?: TeamFavorite_Str[]
}

export const sendTeamChanges = (changes: InputsOf<typeof ServerSync_OnTeamFavoritesChanges>) =>
  call(ServerSync_OnTeamFavoritesChanges, changes)

export function SyncOnTeamFavoritesChanges(): Promise<void> {
  return reportChanges({
    send: sendTeamChanges,
    gather: TeamFavorites_GetLocalStorage,
    settle: TeamFavorites_UpdateLocalStorage,
  })
}

export async function TeamFavorites_GetLocalStorage(times: SyncProperties, from: Reader): Promise<TeamChanges> {
  const { added, removed } = await teamChangesSince(times.TeamFavoritesLastSyncOn, from)
  // The ids travel wrapped: 'A' goes out as { Text: 'A' }. Settling unwraps them again.
  const listed = (ids: string[]) => ids.map((id) => ({ Text: id }))
  return { TeamIdList_ToAdd: listed(added), TeamIdList_ToDelete: listed(removed) }
}

/** After the server has taken a report, and perhaps answered with its own list. */
export async function TeamFavorites_UpdateLocalStorage(outcome: Outcome, tx: Tx): Promise<void> {
  const { Lists, Began, LocalTeamFavoriteList = [] } = outcome
  // Exactly the ids that went out. A team removed while the report was on its way isn't among them
  // and waits for the next one.
  const reportedIds = Lists.TeamIdList_ToDelete.map((id) => id.Text)
  await LocalTeamFavorite_DeleteInactiveRecords(reportedIds, tx)
  // An empty list is taken like a missing one and leaves the phone's teams alone.
  if (LocalTeamFavoriteList.length > 0) {
    await LocalTeamFavorite_CreateOrUpdateAll({ LocalTeamFavoriteStrList: LocalTeamFavoriteList, Began }, tx)
  }
  // The time at which the report was stamped, not the one at which it was settled, so that changes
  // made in between are still reported.
  await moveSyncTimes({ TeamFavoritesLastSyncOn: Began }, tx)
}
