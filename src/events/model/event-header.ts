/*
 * Describes a single event with its competition, both opponents, start and sales closing time. The
 * event detail calls use it in both directions: GetEvent returns it and GetRelatedEvents takes it
 * as an input.
 */
import { Bool, DateTime, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const Str_EventRecord = record({
  EventId: Text,
  Code: Text,
  RegionLabel: Text,
  ModalityId: Text,
  ModalityLabel: Text,
  CompetitionId: Text,
  CompetitionLabel: Text,
  HomeOpponentId: Text,
  HomeOpponent: Text,
  HomeOpponentIsFavorite: Bool,
  AwayOpponentId: Text,
  AwayOpponent: Text,
  AwayOpponentIsFavorite: Bool,
  StartDateTime: DateTime,
  TVChannel: Text,
  MarketRetailSalesCloseDT: DateTime,
  HasOpenMarkets: Bool,
  EventStatisticsId: LongInteger,
  Description: Text,
})
export type Str_EventRecord = RecordOf<typeof Str_EventRecord>
