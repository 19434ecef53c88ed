import { outcomeSlots } from '@/betting/model/outcome-slots'
import { Bool, DateOnly, DateTime, Integer, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/** An event with up to three outcomes of its featured market. */
export const Str_EventData = record({
  EventGlobalId: Text,
  Code: Text,
  /** The key of event alerts. */
  EventExternalId: LongInteger,
  EventStatisticsId: LongInteger,
  ModalityId: Text,
  ModalityLabel: Text,
  Description: Text,
  StartDateTime: DateTime,
  HomeOpponentId: Text,
  HomeOpponent: Text,
  HomeOpponentIsFavorite: Bool,
  AwayOpponentId: Text,
  AwayOpponent: Text,
  AwayOpponentIsFavorite: Bool,
  FeaturedMarketTypeId: Integer,
  ActiveProgramId: LongInteger,
  ...outcomeSlots,
})
export type Str_EventData = RecordOf<typeof Str_EventData>

export const Str_EventDateGroup = record({
  /** The event's day in Lisbon. */
  StartDate: DateOnly,
  /** Counts from 1 within each day. */
  RowNumber: Integer,
})
export type Str_EventDateGroup = RecordOf<typeof Str_EventDateGroup>

export const Str_EventDateGroupStr_EventDataRecord = record({ Str_EventDateGroup, Str_EventData })
export type Str_EventDateGroupStr_EventDataRecord = RecordOf<typeof Str_EventDateGroupStr_EventDataRecord>

/** One day of the strip above the event list. */
export const Str_EventNavigation = record({ Date: DateOnly, HasOpenBets: Bool, EventNavigationId: Text })
export type Str_EventNavigation = RecordOf<typeof Str_EventNavigation>
