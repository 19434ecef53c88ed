/*
 * Keeps a strip of days and the events of the chosen day in step while replies fail, come late or
 * are overtaken. load fetches the strip first, takes over the day it selects and only then fetches
 * the events, which are asked for with the strip's NavigationList. A tap on a day skips the strip
 * as long as that is of today. Each source stores the day it was asked for beside its data, to be
 * compared with the present one.
 */
import { computed } from 'vue'
import { GetEventCalendarNavigation, GetFilterEvents } from '@/events/model/event-list-endpoints'
import type { Str_EventNavigation } from '@/events/model/event-lists'
import { call } from '@/platform/backend/call'
import type { InputsOf } from '@/platform/backend/endpoint'
import { dataSource } from '@/platform/data-source'
import { handleError } from '@/platform/errors'
import { remembered } from '@/platform/pages/page-memory'
import { now } from '@/platform/time/clock'
import { NO_DAY, type Day } from '@/platform/time/instant'
import { lisbonDay } from '@/platform/time/lisbon'

type Inputs = Omit<InputsOf<typeof GetEventCalendarNavigation>, 'ActiveDate'>

interface DayChoice {
  SelectedDate: Day
  SelectedNavigationId: string
  /** The day that the user last tapped. Without one the server takes the first open day. */
  ActiveDate: Day
}

const NO_CHOICE: DayChoice = { SelectedDate: NO_DAY, SelectedNavigationId: '', ActiveDate: NO_DAY }

/** The strip of days and the events of the selected one, for the sport and filter that `inputs` gives. */
export function eventCalendar(inputs: () => Inputs, afterEvents: () => unknown, loadPage: () => unknown) {
  const choice = remembered('chosenDay', NO_CHOICE)
  const request = () => ({ ...inputs(), ActiveDate: choice.value.ActiveDate })

  const strip = dataSource(
    { ...GetEventCalendarNavigation.Outputs(), today: NO_DAY },
    async () => {
      // Read before the call, so a reply that arrives after midnight still counts as the strip of
      // the day before.
      const today = lisbonDay(now())
      return { ...(await call(GetEventCalendarNavigation, request())), today }
    },
    { lastsADay: true },
  )

  const events = dataSource(
    { ...GetFilterEvents.Outputs(), day: NO_CHOICE },
    async () => {
      const day = choice.value
      const { NavigationList } = strip.data
      return { ...(await call(GetFilterEvents, { ...inputs(), NavigationList, ...day })), day }
    },
    { afterFetch: afterEvents, lastsADay: true },
  )

  const isOfToday = () => strip.data.today === lisbonDay(now())
  const isOnStrip = (day: DayChoice) => strip.data.NavigationList.some(({ Date }) => Date === day.SelectedDate)

  async function fetchEvents() {
    try {
      await events.fetch()
    } catch (error) {
      // With the 14th on screen and the 15th failing, the choice becomes the 14th again, provided
      // the strip still has that day.
      if (events.isFetched && isOnStrip(events.data.day)) choice.value = events.data.day
      throw error
    }
  }

  async function load() {
    // A tap puts a new object here, so comparing identity also notices a second tap on the same
    // day.
    const before = choice.value
    const isOvertaken = (await strip.fetch().catch(handleError)) === false
    const userChoseMeanwhile = choice.value !== before
    // A failed strip of today may stay; one of an earlier day goes, and its events with it.
    if (strip.hasFailed && !isOfToday()) for (const source of [strip, events]) source.forget()
    if (isOvertaken || userChoseMeanwhile || !strip.isFetched) return
    const { SelectedDate, SelectedNavigationId } = strip.data
    // ActiveDate is kept as it was, so a day that the server selected isn't sent later as if
    // tapped.
    if (!strip.hasFailed) choice.value = { ...before, SelectedDate, SelectedNavigationId }
    await fetchEvents()
  }

  /** Past midnight all that is shown is yesterday's, and the same day has another place on today's strip. */
  function ChangeDay({ Date, EventNavigationId }: Str_EventNavigation) {
    choice.value = { SelectedDate: Date, SelectedNavigationId: EventNavigationId, ActiveDate: Date }
    return isOfToday() ? fetchEvents() : loadPage()
  }

  function reset() {
    strip.reset()
    events.reset()
    choice.value = NO_CHOICE
  }

  const selectedId = computed(() => choice.value.SelectedNavigationId)
  const showsOtherDay = computed(() => events.isFetched && events.data.day.SelectedDate !== choice.value.SelectedDate)

  return { strip, events, selectedId, showsOtherDay, request, load, ChangeDay, reset }
}
