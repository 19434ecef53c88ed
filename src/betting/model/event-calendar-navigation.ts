/** The days of the strip above the event list. */
export const EventCalendarNavigation = {
  currDate: 'currDate',
  currDate_Plus1: 'currDate_Plus1',
  currDate_Plus2: 'currDate_Plus2',
  currDate_Plus3OrMore: 'currDate_Plus3OrMore',
} as const
