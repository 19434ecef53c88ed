/*
 * Names the three ticket types and lists them as rows with a label and an order.
 */
import { Integer, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const TicketType = { simple: 'simple', combined: 'combined', multiple: 'multiple' } as const

export const LocalTicketType = record({ TicketTypeId: Text, Label: Text, Order: Integer })
export type LocalTicketType = RecordOf<typeof LocalTicketType>

/**
 * The row type accepts any text as TicketTypeId, so take ids from TicketType to have a misspelling
 * caught.
 */
export const ticketTypes: readonly LocalTicketType[] = [
  { TicketTypeId: TicketType.simple, Label: 'Simples', Order: 1 },
  { TicketTypeId: TicketType.combined, Label: 'Combinada', Order: 2 },
  { TicketTypeId: TicketType.multiple, Label: 'Múltipla', Order: 3 },
]
