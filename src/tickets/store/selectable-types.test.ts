/*
 * Checks which ticket types can be chosen for a set of lines, where only the lines that are
 * switched on should count.
 */
import { expect, test } from 'vitest'
import { Ticket_GetSelectableTicketTypes } from './selectable-types'
import { openLine, systems } from './testing/fixtures'

// One letter for each line's event; a small one is switched off.
test.each([
  ['', false, false],
  ['A', false, false],
  ['AB', true, false],
  ['ABc', true, false],
  ['ABC', true, true],
  ['ABCa', true, true],
  ['ABA', false, false],
  ['ABCDEF', true, false],
])('events "%s": combined %s, multiple %s', (events, CombinedIsSelectable, MultipleIsSelectable) => {
  // Both cases of a letter give the same event, so "ABCa" repeats event A with a line that is off,
  // and that must not prevent a combination.
  const lines = [...events].map((event) =>
    openLine({ Event_GlobalId: event.toUpperCase(), IsSelected: event === event.toUpperCase() }),
  )
  expect(Ticket_GetSelectableTicketTypes({ LocalMultipleBetTypeList: systems, TicketEvents_Str: lines })).toEqual({
    SimpleIsSelectable: true,
    CombinedIsSelectable,
    MultipleIsSelectable,
  })
})
