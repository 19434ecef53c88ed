import { table } from '@/platform/database/table'
import { DateTime, LongInteger } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/** Up to when the phone is in step: by its own clock for favourite teams and event alerts, else by the server's. */
export const SyncProperties = record({
  Id: LongInteger,
  FAQsLastSyncOn: DateTime,
  AlertsLastSyncOn: DateTime,
  MultipleBetTypeLastSyncOn: DateTime,
  TicketTypeLastSyncOn: DateTime,
  TeamFavoritesLastSyncOn: DateTime,
  EventSubscriptionsLastSyncOn: DateTime,
  ModalitiesLastSyncOn: DateTime,
})
export type SyncProperties = RecordOf<typeof SyncProperties>

export const syncPropertiesTable = table('SyncProperties', SyncProperties, { key: 'Id', autoNumber: true })
