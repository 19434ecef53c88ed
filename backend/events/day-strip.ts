/*
 * Builds the row of days above an event list and picks the day to show first. eventsOn decides
 * which events belong to a day, for the strip and for other callers alike.
 */
import { EventCalendarNavigation } from '@/betting/model/event-calendar-navigation'
import { addDays, type Day } from '@/platform/time/instant'
import type { Catalogue } from '../catalogue'
import type { Event } from '../model/events'

/** Today, tomorrow, the day after and all later days. */
export function dayStrip(events: Event[], catalogue: Catalogue, activeDate: Day) {
  // The position in EventCalendarNavigation is the number of days added to today, so the order of
  // its values matters.
  const days = Object.values(EventCalendarNavigation).map((EventNavigationId, daysToAdd) => {
    const Date = addDays(catalogue.today, daysToAdd)
    const own = eventsOn(Date, EventNavigationId === EventCalendarNavigation.currDate_Plus3OrMore, events)
    return { Date, HasOpenBets: own.some((event) => catalogue.isOpen(event)), EventNavigationId }
  })
  const open = days.filter((day) => day.HasOpenBets)
  // The asked day wins only if it has open bets; otherwise the first open day is taken, or today
  // if none is open.
  return { days, selected: open.find((day) => day.Date === activeDate) ?? open[0] ?? days[0]! }
}

export function eventsOn(day: Day, isLastOfStrip: boolean, events: Event[]): Event[] {
  // The last entry also takes later days, which needs Day values that compare in date order.
  return events.filter((event) => event.day === day || (isLastOfStrip && event.day > day))
}
