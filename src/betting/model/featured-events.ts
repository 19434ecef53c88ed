/*
 * Describes a featured event as one flat record: the event, its two opponents and one market,
 * whose outcomes are numbered fields from outcomeSlots.
 */
import { Bool, DateTime, Integer, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'
import { outcomeSlots } from './outcome-slots'

/**
 * The code is called EventCode here, not Code; selectionOfSlot accepts either name and relies on
 * just one being present.
 */
export const Str_FeatureData = record({
  EventGlobalId: Text,
  EventCode: Text,
  EventExternalId: LongInteger,
  StatisticsId: LongInteger,
  ModalityId: Text,
  ModalityLabel: Text,
  StartDateTime: DateTime,
  IsGameOfTheDay: Bool,
  Title: Text,
  Description: Text,
  HomeOpponent: Text,
  HomeOpponentId: Text,
  HomeOpponentIsFavorite: Bool,
  AwayOpponent: Text,
  AwayOpponentId: Text,
  AwayOpponentIsFavorite: Bool,
  FeaturedMarketTypeId: Integer,
  FeatureMarketTypeLabel: Text,
  ActiveProgramId: LongInteger,
  ...outcomeSlots,
})
export type Str_FeatureData = RecordOf<typeof Str_FeatureData>
