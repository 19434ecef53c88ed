/*
 * Describes the rows of two filter tables, one for teams and one for competitions, both keyed by
 * `GlobalId`. The stored id lists query that column by name, the teams ordered by `Label`, so a
 * renamed column breaks them.
 */
import { table } from '@/platform/database/table'
import { Bool, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const LocalTeamFilter = record({ GlobalId: Text, Label: Text, ModalityId: Text, IsConfirmed: Bool })
export type LocalTeamFilter = RecordOf<typeof LocalTeamFilter>

export const LocalCompetitionFilter = record({
  GlobalId: Text,
  Label: Text,
  ModalityId: Text,
  ModalityLabel: Text,
  CountryId: Text,
  IsConfirmed: Bool,
})
export type LocalCompetitionFilter = RecordOf<typeof LocalCompetitionFilter>

export const teamFilterTable = table('LocalTeamFilter', LocalTeamFilter, { key: 'GlobalId' })
export const competitionFilterTable = table('LocalCompetitionFilter', LocalCompetitionFilter, { key: 'GlobalId' })
