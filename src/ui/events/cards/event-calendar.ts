import { computed } from 'vue'
import { GetEventCalendarNavigation, GetFilterEvents } from '@/events/model/event-list-endpoints'
import type { Str_EventNavigation } from '@/events/model/event-lists'
import { call } from '@/platform/backend/call'
import type { InputsOf } from '@/platform/backend/endpoint'
import { dataSource } from '@/platform/data-source'
import { handleError } from '@/platform/errors'
import { remembered } from '@/platform/pages/page-memory'
import { NO_DAY, type Day } from '@/platform/time/instant'

export type EventListFilters = Omit<InputsOf<typeof GetEventCalendarNavigation>, 'ActiveDate'>

interface DayChoice {
  /** Empty: the server takes the first open day. */
  SelectedNavigationId: string
  /** The day that the user last tapped. */
  ActiveDate: Day
}

const NO_CHOICE: DayChoice = { SelectedNavigationId: '', ActiveDate: NO_DAY }

/** The strip of days and the events of the selected one, for the sport and filter that `inputs` gives. */
export function eventCalendar(inputs: () => EventListFilters, afterEvents: () => unknown) {
  const choice = remembered('chosenDay', NO_CHOICE)
  const request = () => ({ ...inputs(), ActiveDate: choice.value.ActiveDate })

  const strip = dataSource(GetEventCalendarNavigation.Outputs(), () => call(GetEventCalendarNavigation, request()))

  const events = dataSource(
    { ...GetFilterEvents.Outputs(), day: NO_CHOICE },
    async () => {
      const day = choice.value
      return { ...(await call(GetFilterEvents, { ...inputs(), ...day })), day }
    },
    { afterFetch: afterEvents },
  )

  async function fetchEvents() {
    try {
      await events.fetch()
    } catch (error) {
      if (events.isFetched) choice.value = events.data.day
      throw error
    }
  }

  async function load() {
    const before = choice.value
    const isOvertaken = (await strip.fetch().catch(handleError)) === false
    const userChoseMeanwhile = choice.value !== before
    if (isOvertaken || userChoseMeanwhile) return
    if (!strip.hasFailed) choice.value = { ...before, SelectedNavigationId: strip.data.SelectedNavigationId }
    await fetchEvents()
  }

  function ChangeDay(day: Str_EventNavigation) {
    choice.value = { SelectedNavigationId: day.EventNavigationId, ActiveDate: day.Date }
    return fetchEvents()
  }

  function reset() {
    strip.reset()
    events.reset()
    choice.value = NO_CHOICE
  }

  const selectedId = computed(() => choice.value.SelectedNavigationId)
  const showsOtherDay = computed(() => events.isFetched && events.data.day.SelectedNavigationId !== selectedId.value)

  return { strip, events, selectedId, showsOtherDay, request, load, ChangeDay, reset }
}
