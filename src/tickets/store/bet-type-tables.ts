import { table } from '@/platform/database/table'
import { Integer, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const LocalTicketType = record({ TicketTypeId: Text, Label: Text, Order: Integer })
export type LocalTicketType = RecordOf<typeof LocalTicketType>

/** A system such as "2 de 3": it needs `CountSelections` selections and makes `CountCombinations` bets of them. */
export const LocalMultipleBetType = record({
  MultipleBetTypeId: Text,
  Label: Text,
  Order: Integer,
  CountSelections: Integer,
  CountCombinations: Integer,
})
export type LocalMultipleBetType = RecordOf<typeof LocalMultipleBetType>

export const ticketTypeTable = table('LocalTicketType', LocalTicketType, { key: 'TicketTypeId' })
export const multipleBetTypeTable = table('LocalMultipleBetType', LocalMultipleBetType, { key: 'MultipleBetTypeId' })
