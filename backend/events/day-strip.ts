import { EventCalendarNavigation } from '@/betting/model/event-calendar-navigation'
import { addDays, type Day } from '@/platform/time/instant'
import type { Catalogue } from '../catalogue'
import { eventCalendarNavigations } from '../model/catalogue-rows'
import type { Event } from '../model/events'

/** Today, tomorrow, the day after and all later days. */
export function dayStrip(events: Event[], catalogue: Catalogue, activeDate: Day) {
  const days = eventCalendarNavigations.map(({ Id, DaysToAdd }) => {
    const Date = addDays(catalogue.today, DaysToAdd)
    const own = eventsOn(Date, Id === EventCalendarNavigation.currDate_Plus3OrMore, events)
    return { Date, HasOpenBets: own.some((event) => catalogue.isOpen(event)), EventNavigationId: Id }
  })
  const open = days.filter((day) => day.HasOpenBets)
  return { days, selected: open.find((day) => day.Date === activeDate) ?? open[0] ?? days[0]! }
}

export function eventsOn(day: Day, isLastOfStrip: boolean, events: Event[]): Event[] {
  return events.filter((event) => event.day === day || (isLastOfStrip && event.day > day))
}
