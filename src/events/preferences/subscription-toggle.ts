/*
 * Reverses the alert for an event when its bell is tapped, by reading the stored row and saving
 * the opposite state. Taps on the same event share one promise while it is pending, so two quick
 * taps don't undo each other. Only switching on depends on the start time; switching off is saved
 * at any moment.
 */
import { db, transaction } from '@/platform/database/database'
import type { Instant } from '@/platform/time/instant'
import { Message_Alert } from '@/util/messages'
import { Log_EventSubscribed } from '@/util/usage-events'
import { Get_IsEventStillSubscribable } from './alert-timing'
import { LocalEventSubscription, subscriptionTable } from './subscription-table'
import { LocalEventSubscription_CreateOrUpdate } from './subscriptions'

interface BellTap {
  EventExternalId: number
  StartDateTime: Instant
}

const TOO_LATE = 'O evento vai iniciar-se em breve. Já não é possível subscrever a notificação.'

const underWay = new Map<number, Promise<void>>()

/** A tap on a bell that hasn't answered yet means the same as the first, so it only waits for that one. */
export async function LocalEventSubscription_AddOrRemove(tap: BellTap): Promise<void> {
  const id = tap.EventExternalId
  if (id === 0) return
  if (!underWay.has(id)) {
    // `finally` clears the entry after a failure too, or later taps would keep getting the old
    // rejection.
    const toggling = toggle(tap).finally(() => underWay.delete(id))
    underWay.set(id, toggling)
  }
  await underWay.get(id)
}

async function toggle({ EventExternalId, StartDateTime }: BellTap) {
  // A missing row counts as off, so the first tap switches the alert on.
  const IsActive = !(await subscriptionTable.get(EventExternalId, db))?.IsActive
  if (IsActive) {
    Log_EventSubscribed()
    if (!(await Get_IsEventStillSubscribable(StartDateTime))) return Message_Alert({ Message: TOO_LATE, IsError: true })
  }
  const subscription = LocalEventSubscription({ EventExternalId, IsActive })
  await transaction((tx) => LocalEventSubscription_CreateOrUpdate(subscription, tx))
}
