/*
 * Defines the stored favourites: teams, which keep a flag and a time of change so that a removal
 * can still be reported, and competitions, which have neither and are simply deleted. Both are
 * keyed by `GlobalId`.
 */
import { table } from '@/platform/database/table'
import { Bool, DateTime, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const LocalTeamFavorite = record({
  GlobalId: Text,
  Label: Text,
  ModalityId: Text,
  /** False: removed by the user, and the server doesn't know yet. */
  IsActive: Bool.withDefault(true),
  LastUpdatedOn: DateTime,
})
export type LocalTeamFavorite = RecordOf<typeof LocalTeamFavorite>

export const LocalCompetitionFavorite = record({
  GlobalId: Text,
  Label: Text,
  ModalityId: Text,
  ModalityLabel: Text,
  CountryId: Text,
})
export type LocalCompetitionFavorite = RecordOf<typeof LocalCompetitionFavorite>

/**
 * When the column is added to an older table, its rows become active; otherwise they would count
 * as removals.
 */
export const favouriteTeamTable = table('LocalTeamFavorite', LocalTeamFavorite, {
  key: 'GlobalId',
  whenAdded: { IsActive: true },
})
export const favouriteCompetitionTable = table('LocalCompetitionFavorite', LocalCompetitionFavorite, {
  key: 'GlobalId',
})
