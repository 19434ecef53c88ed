/*
 * Keeps the favourite competitions as rows, along with a stored list of their ids that can be read
 * without a query. Every change here writes the row first and then rebuilds the list from the
 * table, in the caller's transaction, so a failure in between undoes both.
 */
import type { Reader, Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { favouriteCompetitionTable, type LocalCompetitionFavorite } from './favourite-tables'
import { storedIdList } from './stored-id-list'

const idList = storedIdList('FavoriteCompetitionsList_Str', favouriteCompetitionTable)

export const GetFavoriteCompetitionsList = idList.get
export const SetFavoriteCompetitionsList = idList.rebuild

export function GetLocalCompetitionFavorites(from: Reader): Promise<LocalCompetitionFavorite[]> {
  return favouriteCompetitionTable.select(sql`ORDER BY "Label"`, from)
}

export async function LocalCompetitionFavorite_CreateOrUpdate(
  competition: LocalCompetitionFavorite,
  tx: Tx,
): Promise<string> {
  await favouriteCompetitionTable.save(competition, tx)
  await idList.rebuild(tx)
  return competition.GlobalId
}

export async function LocalCompetitionFavorite_Delete(LocalCompetitionFavoriteId: string, tx: Tx): Promise<void> {
  // Unlike a favourite team, the row goes at once; no inactive row stays behind.
  await favouriteCompetitionTable.delete(LocalCompetitionFavoriteId, tx)
  await idList.rebuild(tx)
}
