/*
 * Applies the reported-row operations to event subscriptions, for the user's own changes as well
 * as for the list the server sends. Server items become rows through `LocalEventSubscription`, and
 * the steps that take a `Received` compare stamps with its `Began`. The transaction comes from the
 * caller, who can join several steps into one.
 */
import type { EventSubscription_Str } from '@/communications/device-records'
import type { Tx } from '@/platform/database/database'
import type { Instant } from '@/platform/time/instant'
import { reportedRows } from './reported-rows'
import { LocalEventSubscription, subscriptionTable } from './subscription-table'

/** The server's list. Rows changed since `Began` stay as they are, whatever it says. */
interface Received {
  LocalEventSubscriptionStrList: readonly EventSubscription_Str[]
  Began: Instant
}

const subscriptions = reportedRows(subscriptionTable, 'EventExternalId')

export const subscriptionChangesSince = subscriptions.changesSince

export async function LocalEventSubscription_CreateOrUpdate(
  subscription: LocalEventSubscription,
  tx: Tx,
): Promise<number> {
  // Switching off is a save as well: the row stays, with `IsActive` false, so that the removal can
  // still be reported.
  await subscriptions.save(subscription, tx)
  return subscription.EventExternalId
}

export function LocalEventSubscription_CreateOrUpdateAll(received: Received, tx: Tx): Promise<void> {
  const rows = received.LocalEventSubscriptionStrList.map((item) => LocalEventSubscription(item))
  return subscriptions.storeReceived(rows, received.Began, tx)
}

export function LocalEventSubscription_RemoveInvalidRecords(received: Received, tx: Tx): Promise<void> {
  // An empty list from the server means that no id is listed, so all rows stamped before `Began`
  // are deleted.
  const ids = received.LocalEventSubscriptionStrList.map((item) => item.EventExternalId)
  return subscriptions.deleteUnlisted(ids, received.Began, tx)
}

export function LocalEventSubscription_DeleteInactiveRecords(ReportedIds: readonly number[], tx: Tx): Promise<void> {
  return subscriptions.purge(ReportedIds, tx)
}

/** Deletes the row without telling the server. `EventGlobalId` is the external id, in spite of its name. */
export function LocalEventSubscription_Delete(EventGlobalId: number, tx: Tx): Promise<void> {
  return subscriptionTable.delete(EventGlobalId, tx)
}
