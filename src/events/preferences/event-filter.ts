/*
 * Keeps the teams and competitions chosen in the event filter as rows, and derives from them the
 * id lists that the event list reads. A choice is staged as an unconfirmed row. A confirmation
 * marks all rows and rebuilds the lists, while a cancel deletes the unconfirmed rows and rebuilds
 * them. Each change takes the caller's transaction, so several steps, such as a removal and the
 * rebuild after it, succeed or fail together.
 */
import type { Reader, Tx } from '@/platform/database/database'
import { sql, type Sql } from '@/platform/database/sql'
import { filteredCompetitions, filteredTeams, setFilterLists } from './filter-lists'
import {
  competitionFilterTable,
  teamFilterTable,
  type LocalCompetitionFilter,
  type LocalTeamFilter,
} from './filter-tables'
import type { StoredIdList } from './stored-id-list'

// Writing or deleting a row only stages it: the event list sees the id lists, and those change when they are rebuilt.

export function LocalTeamFiltered_CreateOrUpdate(team: LocalTeamFilter, tx: Tx): Promise<string> {
  // Stores `IsConfirmed` just as it is passed in; `stageTeam` is the way to keep an earlier
  // confirmation.
  return teamFilterTable.save(team, tx)
}

export function LocalCompetitionFiltered_CreateOrUpdate(competition: LocalCompetitionFilter, tx: Tx): Promise<string> {
  return competitionFilterTable.save(competition, tx)
}

export function LocalTeamFiltered_Delete(LocalTeamFilterId: string, tx: Tx): Promise<void> {
  return teamFilterTable.delete(LocalTeamFilterId, tx)
}

export function LocalCompetitionFiltered_Delete(LocalCompetitionFilterId: string, tx: Tx): Promise<void> {
  return competitionFilterTable.delete(LocalCompetitionFilterId, tx)
}

/** A team that is in the filter already stays confirmed. */
export async function stageTeam(team: Omit<LocalTeamFilter, 'IsConfirmed'>, tx: Tx): Promise<void> {
  // Without this look-up, choosing a confirmed team again would turn it back into a staged one,
  // and the next cancel would delete it.
  const stored = await teamFilterTable.get(team.GlobalId, tx)
  await LocalTeamFiltered_CreateOrUpdate({ ...team, IsConfirmed: stored?.IsConfirmed ?? false }, tx)
}

export async function stageCompetition(
  competition: Omit<LocalCompetitionFilter, 'IsConfirmed'>,
  tx: Tx,
): Promise<void> {
  const stored = await competitionFilterTable.get(competition.GlobalId, tx)
  await LocalCompetitionFiltered_CreateOrUpdate({ ...competition, IsConfirmed: stored?.IsConfirmed ?? false }, tx)
}

export function GetLocalTeamFilters(from: Reader): Promise<LocalTeamFilter[]> {
  // Staged rows are included, so these are the choices as the user last left them, not those in
  // the id list.
  return teamFilterTable.select(sql`ORDER BY "Label"`, from)
}

export function GetLocalCompetitionFilters(from: Reader): Promise<LocalCompetitionFilter[]> {
  return competitionFilterTable.select(sql`ORDER BY "Label"`, from)
}

/**
 * Passed on as bare functions, so `rebuild` and `get` must not depend on `this`.
 */
export const SetFilteredTeamsList = filteredTeams.rebuild
export const SetFilteredCompetitionsList = filteredCompetitions.rebuild

export const GetFilteredTeamsList = filteredTeams.get
export const GetFilteredCompetitionsList = filteredCompetitions.get

export function TeamFilter_ConfirmChanges(tx: Tx): Promise<void> {
  return confirmStaged(teamFilterTable, filteredTeams, tx)
}

export function CompetitionFilter_ConfirmChanges(tx: Tx): Promise<void> {
  return confirmStaged(competitionFilterTable, filteredCompetitions, tx)
}

/** Drops what was added since the last confirmation. What was removed stays removed. */
export async function FilterEvents_CancelChanges(tx: Tx): Promise<void> {
  await dropStaged(competitionFilterTable, filteredCompetitions, tx)
  await dropStaged(teamFilterTable, filteredTeams, tx)
}

export async function FilterEvents_Clear(tx: Tx): Promise<void> {
  await teamFilterTable.clear(tx)
  await competitionFilterTable.clear(tx)
  // Both tables are empty by now, so the lists are set directly instead of being rebuilt from
  // them.
  await setFilterLists({ teams: '', competitions: '' }, tx)
}

async function confirmStaged(table: Sql, list: StoredIdList, tx: Tx) {
  // Touches the confirmed rows as well, which changes nothing for them, so confirming twice does
  // no harm.
  await tx.run(sql`UPDATE ${table} SET "IsConfirmed" = 1`)
  await list.rebuild(tx)
}

async function dropStaged(table: Sql, list: StoredIdList, tx: Tx) {
  await tx.run(sql`DELETE FROM ${table} WHERE "IsConfirmed" = 0`)
  // Needed even if no row was staged: a row deleted earlier without a rebuild leaves the list
  // here.
  await list.rebuild(tx)
}
