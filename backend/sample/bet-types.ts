/*
 * Turns the betting model's ticket types and multiple bet systems into catalogue rows, once, when
 * the module loads. All rows are active and carry the same fixed change time.
 */
import { multipleBetSystems } from '@/betting/model/multiple-bet-type'
import { TicketType, ticketTypes } from '@/betting/model/ticket-type'
import type { MultipleBetTypeExtended, TicketTypeExtended } from '../model/tickets'
import { LastUpdatedOn } from './last-change'

/**
 * AllowOneBetPerEvent is false for the simple type alone, and IsToShowTotalOdds true for the
 * combined type alone. A type added to the model would get true and false.
 */
export const ticketTypeRows: TicketTypeExtended[] = ticketTypes.map(({ TicketTypeId, Label, Order }) => ({
  Id: TicketTypeId,
  Label,
  Order,
  Is_Active: true,
  AllowOneBetPerEvent: TicketTypeId !== TicketType.simple,
  IsToShowTotalOdds: TicketTypeId === TicketType.combined,
  LastUpdatedOn,
}))

export const multipleBetTypeRows: MultipleBetTypeExtended[] = multipleBetSystems.map((system) => ({
  Id: system.id,
  Label: system.label,
  Order: system.order,
  Is_Active: true,
  CountSelections: system.n,
  CountCombinations: system.combinations,
  LastUpdatedOn,
}))
