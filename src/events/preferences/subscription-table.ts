import { table } from '@/platform/database/table'
import { Bool, DateTime, LongInteger } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/** An event before whose start the user wants an alert. */
export const LocalEventSubscription = record({
  EventExternalId: LongInteger,
  /** False: switched off by the user, and the server doesn't know yet. */
  IsActive: Bool.withDefault(true),
  LastUpdatedOn: DateTime,
})
export type LocalEventSubscription = RecordOf<typeof LocalEventSubscription>

export const subscriptionTable = table('LocalEventSubscription', LocalEventSubscription, {
  key: 'EventExternalId',
  whenAdded: { IsActive: true },
})
