/*
 * Brings three sources of a selection to one shape: a numbered slot of an event, an outcome of a
 * market and a line of a ticket. Each function copies field by field into a new object, so price
 * and flags are those of the moment of the call and don't follow later changes.
 */
import type { Row } from '@/platform/records/record'
import type { MarketData_Str, MarketOutcomeData_Str } from './markets'
import type { outcomeSlots } from './outcome-slots'
import type { LocalTicket_PrognosticData_Str } from './selection'
import type { TicketEvents_Str } from './ticket-lines'

/** An event of a list or a featured one. They name the event's code differently. */
type EventWithSlots = Row<typeof outcomeSlots> & {
  ModalityId: string
  EventGlobalId: string
  FeaturedMarketTypeId: number
  ActiveProgramId: number
} & ({ Code: string } | { EventCode: string })

/**
 * The place becomes part of the field names: 2 reads MarketOutcome2_GlobalId, MarketOutcome2_Price
 * and so on. That is the draw when the market has three outcomes but the away side when it has
 * two, so the caller chooses the place by CountOutcomes.
 */
export function selectionOfSlot(event: EventWithSlots, place: 1 | 2 | 3): LocalTicket_PrognosticData_Str {
  // The code is chosen by which key exists, not by its value, so an empty Code is still taken.
  return {
    ModalityId: event.ModalityId,
    Event_GlobalId: event.EventGlobalId,
    EventCode: 'Code' in event ? event.Code : event.EventCode,
    MarketTypeId: event.FeaturedMarketTypeId,
    SelectedOutcome_GlobalId: event[`MarketOutcome${place}_GlobalId`],
    SelectedOutCome_Code: event[`MarketOutcome${place}_Code`],
    SelectedOutCome_Description: event[`MarketOutcome${place}_Description`],
    SelectedOutCome_Price: event[`MarketOutcome${place}_Price`],
    ActiveProgramId: event.ActiveProgramId,
    IsHidden: event[`MarketOutcome${place}_IsHidden`],
    IsSuspended: event[`MarketOutcome${place}_IsSuspended`],
  }
}

/**
 * Event, market type and program come from the market, the rest from the outcome. The two aren't
 * compared, so pass an outcome from that market's own list.
 */
export function selectionOfOutcome(
  market: MarketData_Str,
  outcome: MarketOutcomeData_Str,
): LocalTicket_PrognosticData_Str {
  return {
    ModalityId: market.ModalityId,
    Event_GlobalId: market.Event_GlobalId,
    EventCode: market.EventCode,
    MarketTypeId: market.MarketTypeId,
    SelectedOutcome_GlobalId: outcome.Outcome_GlobalId,
    SelectedOutCome_Code: outcome.Code,
    SelectedOutCome_Description: outcome.Description,
    SelectedOutCome_Price: outcome.Price,
    ActiveProgramId: market.ActiveProgramId,
    IsHidden: outcome.IsHidden,
    IsSuspended: outcome.IsSuspended,
  }
}

/**
 * The names can't simply be spread: the line writes SelectedOutcome_Code where the selection has
 * SelectedOutCome_Code. IsSelected is left behind, so the result doesn't tell whether the line was
 * switched on.
 */
export function selectionOfLine(line: TicketEvents_Str): LocalTicket_PrognosticData_Str {
  return {
    ModalityId: line.ModalityId,
    Event_GlobalId: line.Event_GlobalId,
    EventCode: line.EventCode,
    MarketTypeId: line.MarketTypeId,
    SelectedOutcome_GlobalId: line.SelectedOutcome_GlobalId,
    SelectedOutCome_Code: line.SelectedOutcome_Code,
    SelectedOutCome_Description: line.SelectedOutcome_Description,
    SelectedOutCome_Price: line.SelectedOutcome_Price,
    ActiveProgramId: line.ActiveProgramId,
    IsHidden: line.SelectedOutcome_IsHidden,
    IsSuspended: line.SelectedOutcome_IsSuspended,
  }
}
