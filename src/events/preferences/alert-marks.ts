import { db } from '@/platform/database/database'
import { marks } from '@/platform/database/marks'
import { sql } from '@/platform/database/sql'
import { subscriptionTable } from './subscription-table'

/** The external ids of the events with an active alert. A bell that is among them is "is-active-subscription". */
export const alertMarks = marks(async (from) => {
  const active = await subscriptionTable.select(sql`WHERE "IsActive" = 1`, from)
  return active.map((subscription) => subscription.EventExternalId)
})

export function UpdateEventSubscription_OnUI(mark: { IsAdd: boolean; EventExternalId: number }): void {
  alertMarks.set(mark.EventExternalId, mark.IsAdd)
}

/** The marks follow the store by themselves: a list that has just been drawn needs no call. */
export function UpdateEventSubscription_OnUI_Bulk(): Promise<void> {
  return alertMarks.refill(db)
}
