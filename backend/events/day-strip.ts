import { EventCalendarNavigation } from '@/betting/model/event-calendar-navigation'
import type { Str_EventNavigation } from '@/events/model/event-lists'
import { addDays, type Day } from '@/platform/time/instant'
import type { Catalogue } from '../catalogue'
import { eventCalendarNavigations } from '../model/catalogue-rows'
import type { Event } from '../model/events'

interface StripDay {
  entry: Str_EventNavigation
  events: Event[]
}

/** Shares the events out among today, tomorrow, the day after and all later days. */
export function dayStrip(events: Event[], catalogue: Catalogue, activeDate: Day) {
  function stripDay(EventNavigationId: string, daysAhead: number): StripDay {
    const day = addDays(catalogue.today, daysAhead)
    const takesLaterDays = EventNavigationId === EventCalendarNavigation.currDate_Plus3OrMore
    const own = events.filter((event) => event.day === day || (takesLaterDays && event.day > day))
    return {
      entry: { Date: day, HasOpenBets: own.some((event) => catalogue.isOpen(event)), EventNavigationId },
      events: own,
    }
  }

  const days = eventCalendarNavigations.map(({ Id, DaysToAdd }) => stripDay(Id, DaysToAdd))
  const open = days.filter(({ entry }) => entry.HasOpenBets)
  return { days, selected: open.find(({ entry }) => entry.Date === activeDate) ?? open[0] ?? days[0]! }
}
