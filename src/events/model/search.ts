/*
 * Describes one event found by a search, as a runtime record and as the static type derived from
 * it, so the two can't drift apart.
 */
import { DateTime, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const Str_EventSearched = record({
  EventId: Text,
  Code: Text,
  ModalityId: Text,
  CompetitionId: Text,
  HomeOpponentId: Text,
  /** For sports without sides, the name of the event. */
  HomeOpponent: Text,
  AwayOpponentId: Text,
  AwayOpponent: Text,
  StartDateTime: DateTime,
  ModalityLabel: Text,
})
export type Str_EventSearched = RecordOf<typeof Str_EventSearched>
