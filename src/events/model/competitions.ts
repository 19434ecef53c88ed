/*
 * Describes competitions as the event lists exchange them: one record for a competition with its
 * labels, and wrappers that pair a competition with a selection flag or with its place in a
 * region. Each name is both a record value and the type derived from it, so a changed field
 * changes the two together.
 */
import { Bool, Integer, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const Str_CompetitionData = record({
  GlobalId: Text,
  Label: Text,
  ModalityId: Text,
  ModalityLabel: Text,
  CountryId: Text,
  RegionLabel: Text,
})
export type Str_CompetitionData = RecordOf<typeof Str_CompetitionData>

export const Str_CompetitionDataBoolean = record({ Str_CompetitionData, Selected: Bool })
export type Str_CompetitionDataBoolean = RecordOf<typeof Str_CompetitionDataBoolean>

export const Str_CompetitionRegionGroup = record({
  RegionId: Text,
  /** Counts from 1 within each region. */
  RowNumber: Integer,
})
export type Str_CompetitionRegionGroup = RecordOf<typeof Str_CompetitionRegionGroup>

export const Str_CompetitionRecord = record({
  CompetitionGlobalId: Text,
  CompetitionLabel: Text,
  ModalityId: Text,
  ModalityLabel: Text,
  RegionId: Text,
  RegionLabel: Text,
  CountryId: Text,
  IsFavorite: Bool,
})
export type Str_CompetitionRecord = RecordOf<typeof Str_CompetitionRecord>

/**
 * Each row carries its own region group beside the competition, so the list stays flat; a
 * RowNumber of 1 marks where a region begins.
 */
export const Str_CompetitionRegionGroupStr_CompetitionRecordRecord = record({
  Str_CompetitionRegionGroup,
  Str_CompetitionRecord,
})
export type Str_CompetitionRegionGroupStr_CompetitionRecordRecord = RecordOf<
  typeof Str_CompetitionRegionGroupStr_CompetitionRecordRecord
>
