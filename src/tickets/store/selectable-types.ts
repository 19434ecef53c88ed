/*
 * Works out from the active lines which ticket types the user may choose.
 */
import type { LocalMultipleBetType } from '@/betting/model/multiple-bet-type'
import type { TicketEvents_Str } from '@/betting/model/ticket-lines'

interface Choices {
  LocalMultipleBetTypeList: readonly LocalMultipleBetType[]
  TicketEvents_Str: readonly TicketEvents_Str[]
}

export function Ticket_GetSelectableTicketTypes({ LocalMultipleBetTypeList, TicketEvents_Str: lines }: Choices) {
  const events = lines.filter((line) => line.IsSelected).map((line) => line.Event_GlobalId)
  // A set drops repeated events: A, B, A has three entries but a set of two, so it can't be
  // combined. A lone line can't either.
  const canCombine = events.length > 1 && new Set(events).size === events.length
  return {
    SimpleIsSelectable: true,
    CombinedIsSelectable: canCombine,
    MultipleIsSelectable: canCombine && LocalMultipleBetTypeList.some((type) => type.CountSelections === events.length),
  }
}
