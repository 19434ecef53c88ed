import { GetNotificationValues } from '@/communications/device-endpoints'
import { call } from '@/platform/backend/call'
import { transaction } from '@/platform/database/database'
import { variable } from '@/platform/database/variables'
import { Integer, Time } from '@/platform/records/kinds'
import { now } from '@/platform/time/clock'
import { addDays, addMinutes, type Day, type Instant } from '@/platform/time/instant'
import { lisbonDay, lisbonInstant } from '@/platform/time/lisbon'

const leadMinutes = variable('MinutesToNotifyBeforeEvent', Integer)
const quietFrom = variable('NotificationNotSend_MinTime', Time)
const quietMinutes = variable('NotificationNotSend_Duration', Integer)

/** The server sends an alert the lead time before the start; for a start in the quiet hours, that long before those. */
export async function Get_IsEventStillSubscribable(StartDateTime: Instant): Promise<boolean> {
  if (leadMinutes.get() === 0) await fetchTiming()
  const time = now()
  const quiet = quietHoursAt(time)
  const startsInQuiet = StartDateTime > quiet.from && StartDateTime < quiet.until
  return time < addMinutes(startsInQuiet ? quiet.from : StartDateTime, -leadMinutes.get())
}

/** Those that begin today in Lisbon, or tomorrow's once today's are over. */
function quietHoursAt(time: Instant) {
  const today = lisbonDay(time)
  const todays = quietHoursOn(today)
  return time > todays.until ? quietHoursOn(addDays(today, 1)) : todays
}

function quietHoursOn(day: Day) {
  const from = lisbonInstant(day, quietFrom.get())
  return { from, until: addMinutes(from, quietMinutes.get()) }
}

async function fetchTiming() {
  const values = await call(GetNotificationValues, {})
  await transaction(async (tx) => {
    await quietFrom.set(values.NotificationNotSend_MinTime, tx)
    await quietMinutes.set(values.NotificationNotSend_Duration, tx)
    // Last, since a lead tells other checks that all three are there.
    await leadMinutes.set(values.MinutesToNotifyBeforeEvent, tx)
  })
}
