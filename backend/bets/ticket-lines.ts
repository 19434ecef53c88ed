/*
 * Builds the lines of a ticket from outcome ids, with the current odds and states from the
 * catalogue, and tells whether the bet can also be placed on paper. The lines keep the order of
 * the ids. Suspended and hidden outcomes still get a line with a flag.
 */
import { modalityLabel } from '@/betting/model/modality'
import type { TicketEvents_Str } from '@/betting/model/ticket-lines'
import type { Catalogue, Selection } from '../catalogue'
import { marketTypeLabel } from '../model/market-type-labels'
import { hasPaperColumn } from '../model/paper-columns'
import { PROGRAMME } from '../sample/schedule'

/** One line for each id, but none for an outcome that is gone for good. */
export function linesOf(catalogue: Catalogue, ids: string[], switchedOffIds: string[] = []) {
  // Without the second list every line counts as switched on.
  const switchedOff = new Set(switchedOffIds)
  const lines = ids.flatMap((id) => {
    const selection = catalogue.selection(id)
    return selection ? [lineOf(catalogue, selection, !switchedOff.has(id))] : []
  })
  // Only switched-on lines decide about paper: a line whose market has no paper column does not
  // matter while it is off.
  const switchedOn = lines.filter((line) => line.IsSelected)
  // `every` is true for an empty list, so the length is checked too; otherwise a ticket with all
  // lines off would allow paper.
  return {
    TicketEvents_Str_List: lines,
    AllowPhysicalTicket: switchedOn.length > 0 && switchedOn.every((line) => line.AllowPhysicalTicket),
  }
}

/**
 * `EventMarketStatusId` is about this one market, while `IsAllMarketSuspended` needs all markets
 * of the event to be suspended.
 */
function lineOf(catalogue: Catalogue, { event, market, outcome }: Selection, IsSelected: boolean): TicketEvents_Str {
  return {
    IsSelected,
    ModalityId: event.sport,
    ModalityLabel: modalityLabel(event.sport),
    Event_GlobalId: event.id,
    EventCode: event.code,
    MarketTypeId: market.type,
    MarketType_Label: marketTypeLabel(market.type),
    SelectedOutcome_GlobalId: outcome.id,
    SelectedOutcome_Code: outcome.code,
    SelectedOutcome_Description: outcome.label,
    SelectedOutcome_Price: outcome.price,
    SelectedOutcome_Evolution: outcome.trend,
    SelectedOutcome_IsHidden: outcome.state === 'hidden',
    SelectedOutcome_IsSuspended: outcome.state === 'suspended',
    ActiveProgramId: PROGRAMME,
    HomeOpp: event.home.label,
    AwayOpp: event.away.label,
    Event_StartDateTime: event.start,
    Event_RetailSaleCloseDateTime: event.saleClose,
    EventMarketStatusId: market.state,
    TotalOutcomes: market.outcomes.length,
    AllowPhysicalTicket: hasPaperColumn(market.type),
    IsAllMarketSuspended: catalogue.isSuspended(event),
    description: event.name,
  }
}
