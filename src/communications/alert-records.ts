/*
 * Describes an alert as it is stored, and the same alert wrapped with a tick for a list.
 */
import { Bool, DateTime, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/**
 * Active from ActivationDateTime to DeActivationDateTime, both ends included.
 */
export const LocalAlert = record({
  AlertId: LongInteger,
  Title: Text,
  Subtitle: Text,
  ActivationDateTime: DateTime,
  DeActivationDateTime: DateTime,
  Read: Bool,
})
export type LocalAlert = RecordOf<typeof LocalAlert>

/** A row of the list. Its tick is never stored. */
export const BooleanLocalAlertRecord = record({ IsSelected: Bool, LocalAlert })
export type BooleanLocalAlertRecord = RecordOf<typeof BooleanLocalAlertRecord>
