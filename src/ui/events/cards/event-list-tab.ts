/**
 * Holds the names of the two event list tabs, with the type derived from its keys.
 */
export const EventListTab = { calendar: 'calendar', competitions: 'competitions' } as const
export type EventListTab = keyof typeof EventListTab
