import { multipleBetSystems, type LocalMultipleBetType } from '@/betting/model/multiple-bet-type'
import { TicketEvents_Str } from '@/betting/model/ticket-lines'
import { transaction } from '@/platform/database/database'
import type { Instant } from '@/platform/time/instant'
import { LocalMultipleBetType_CreateOrUpdateAll } from '@/tickets/store/bet-types'

/** A line that is switched on and can be bet on. */
export function openLine(values: Partial<TicketEvents_Str> = {}): TicketEvents_Str {
  return TicketEvents_Str({
    IsSelected: true,
    EventCode: '101',
    SelectedOutcome_Price: 2,
    Event_RetailSaleCloseDateTime: '2100-01-01T00:00:00Z' as Instant,
    ...values,
  })
}

export const systems: LocalMultipleBetType[] = multipleBetSystems.map((system) => ({
  MultipleBetTypeId: system.id,
  Label: system.label,
  Order: system.order,
  CountSelections: system.n,
  CountCombinations: system.combinations,
}))

/** The server may add a system that the app doesn't know. */
const unknownSystem: LocalMultipleBetType = {
  MultipleBetTypeId: 'twoOfSix',
  Label: '2 de 6',
  Order: 7,
  CountSelections: 6,
  CountCombinations: 15,
}

/** As after the first synchronisation; last first, so that no query finds them in order by luck. */
export function storeSystems(): Promise<void> {
  return transaction((tx) => LocalMultipleBetType_CreateOrUpdateAll([...systems, unknownSystem].reverse(), tx))
}
