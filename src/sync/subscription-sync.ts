/*
 * Reports the user's changes of event alerts and settles them once the server has taken them.
 * Gathering and settling are separate functions because two routes use them: the unit for changes
 * passes them to `reportChanges`, and a start calls them around its own request. Both routes
 * settle with the lists that were sent and the moment `Began`, so changes made during the call are
 * left for the next report.
 */
import type { EventSubscription_Str } from '@/communications/device-records'
import {
  LocalEventSubscription_CreateOrUpdateAll,
  LocalEventSubscription_DeleteInactiveRecords,
  LocalEventSubscription_RemoveInvalidRecords,
  subscriptionChangesSince,
} from '@/events/preferences/subscriptions'
import { call } from '@/platform/backend/call'
import type { InputsOf } from '@/platform/backend/endpoint'
import type { Reader, Tx } from '@/platform/database/database'
import { reportChanges, type Report } from './change-report'
import { ServerSync_OnEventSubscriptionsChanges, type SubscriptionChanges } from './sync-endpoints'
import { moveSyncTimes } from './sync-properties'
import type { SyncProperties } from './sync-properties-table'

/**
 * The list and `IsFirstSync` come with the answer to a start. The endpoint for changes has no
 * outputs, so by that route both are missing, and settling just clears the removals and moves the
 * time.
 */
interface Outcome extends Report<SubscriptionChanges> {
  LocalEventSubscriptionList?: EventSubscription_Str[]
  IsFirstSync?: boolean
}

export const sendSubscriptionChanges = (changes: InputsOf<typeof ServerSync_OnEventSubscriptionsChanges>) =>
  call(ServerSync_OnEventSubscriptionsChanges, changes)

export function SyncOnEventSubscriptionsChanges(): Promise<void> {
  return reportChanges({
    send: sendSubscriptionChanges,
    gather: EventSubscriptions_GetLocalStorage,
    settle: EventSubscriptions_UpdateLocalStorage,
  })
}

export async function EventSubscriptions_GetLocalStorage(
  times: SyncProperties,
  from: Reader,
): Promise<SubscriptionChanges> {
  const { added, removed } = await subscriptionChangesSince(times.EventSubscriptionsLastSyncOn, from)
  // The request wants records, so 26122701 becomes `{ LongInteger: 26122701 }`.
  const listed = (ids: number[]) => ids.map((id) => ({ LongInteger: id }))
  return { EventExternalIdList_ToAdd: listed(added), EventExternalIdList_ToDelete: listed(removed) }
}

/** After the server has taken a report. Its list is stored the first time; later it tells which alerts are over. */
export async function EventSubscriptions_UpdateLocalStorage(outcome: Outcome, tx: Tx): Promise<void> {
  const { Lists, Began, LocalEventSubscriptionList: listed = [], IsFirstSync } = outcome
  const reportedIds = Lists.EventExternalIdList_ToDelete.map((id) => id.LongInteger)
  // Limited to the removals that were in the report. One made since then must keep its row, or the
  // server would never hear of it.
  await LocalEventSubscription_DeleteInactiveRecords(reportedIds, tx)
  // A phone that is new to the server takes over its alerts. Later the list can't add any; it
  // serves to remove those that it no longer has.
  if (IsFirstSync) {
    await LocalEventSubscription_CreateOrUpdateAll({ LocalEventSubscriptionStrList: listed, Began }, tx)
  } else if (listed.length > 0 && listed.every((item) => item.EventExternalId !== 0)) {
    // The server may have made its list before it took the alerts just reported.
    const reported = Lists.EventExternalIdList_ToAdd.map((id) => ({ EventExternalId: id.LongInteger }))
    // If the server lists 26122701 and the report added 26122702, both count as valid and neither
    // is removed.
    const LocalEventSubscriptionStrList = [...listed, ...reported]
    await LocalEventSubscription_RemoveInvalidRecords({ LocalEventSubscriptionStrList, Began }, tx)
  }
  // The time is that of gathering, not of the reply. A change made in between is therefore later
  // than it and goes out with the next report.
  await moveSyncTimes({ EventSubscriptionsLastSyncOn: Began }, tx)
}
