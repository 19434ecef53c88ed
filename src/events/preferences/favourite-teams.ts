/*
 * Keeps the favourite teams as rows with an active flag, and a stored list of the active ids. The
 * user's changes and the server's list both go through `teams`, which tracks what has changed
 * since a report. A removal only switches the row off, and the row is purged after it was
 * reported. Changes that can alter the set of active teams end by rebuilding the list in the same
 * transaction.
 */
import type { TeamFavorite_Str } from '@/communications/device-records'
import type { Reader, Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import type { Instant } from '@/platform/time/instant'
import { favouriteTeamTable, LocalTeamFavorite } from './favourite-tables'
import { reportedRows } from './reported-rows'
import { storedIdList } from './stored-id-list'

const teams = reportedRows(favouriteTeamTable, 'GlobalId')
/**
 * Removed teams wait in the table for their report, so the condition keeps them out of the list.
 */
const idList = storedIdList('FavoriteTeamsList_Str', sql`${favouriteTeamTable} WHERE "IsActive" = 1`)

export const GetFavoriteTeamsList = idList.get
export const SetFavoriteTeamsList = idList.rebuild
export const teamChangesSince = teams.changesSince

export function GetLocalTeamFavorites(from: Reader): Promise<LocalTeamFavorite[]> {
  return favouriteTeamTable.select(sql`WHERE "IsActive" = 1 ORDER BY "Label"`, from)
}

export async function LocalTeamFavorite_CreateOrUpdate(team: LocalTeamFavorite, tx: Tx): Promise<string> {
  await teams.save(team, tx)
  await idList.rebuild(tx)
  return team.GlobalId
}

/** The user's removal. The row stays, inactive, until the server has been told. */
export async function LocalTeamFavorite_Remove(LocalTeamFavoriteId: string, tx: Tx): Promise<void> {
  const team = await favouriteTeamTable.get(LocalTeamFavoriteId, tx)
  // An unknown id is ignored, so no inactive row is created for a team that was never a favourite.
  if (team) await LocalTeamFavorite_CreateOrUpdate({ ...team, IsActive: false }, tx)
}

/** Stores the server's list. Teams that it lacks stay, and so do those changed since `Began`. */
export async function LocalTeamFavorite_CreateOrUpdateAll(
  { LocalTeamFavoriteStrList, Began }: { LocalTeamFavoriteStrList: readonly TeamFavorite_Str[]; Began: Instant },
  tx: Tx,
): Promise<void> {
  // A received team without `IsActive` gets the record's default and is active.
  const received = LocalTeamFavoriteStrList.map((team) => LocalTeamFavorite(team))
  await teams.storeReceived(received, Began, tx)
  await idList.rebuild(tx)
}

/** Deletes the row without telling the server. */
export async function LocalTeamFavorite_Delete(LocalTeamFavoriteId: string, tx: Tx): Promise<void> {
  await favouriteTeamTable.delete(LocalTeamFavoriteId, tx)
  await idList.rebuild(tx)
}

export function LocalTeamFavorite_DeleteInactiveRecords(ReportedIds: readonly string[], tx: Tx): Promise<void> {
  // Needs no rebuild, since inactive rows are not in the id list.
  return teams.purge(ReportedIds, tx)
}
