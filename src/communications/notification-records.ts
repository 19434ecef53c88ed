/*
 * Shapes of a received push message and of the pairs it carries, whose values are all text, even
 * where they spell a number or a time.
 */
import { Bool, List, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const KeyValuePair = record({ Key: Text, Value: Text })
export type KeyValuePair = RecordOf<typeof KeyValuePair>

/** A push message as it was received. */
export const NotificationData = record({
  Title: Text,
  Body: Text,
  Deeplink: Text,
  AppInBackground: Bool,
  DataKeyValues: List(KeyValuePair),
})
export type NotificationData = RecordOf<typeof NotificationData>
