/*
 * Binds both kinds of bet type to database tables of their own, with rows keyed by type id.
 */
import { LocalMultipleBetType } from '@/betting/model/multiple-bet-type'
import { LocalTicketType } from '@/betting/model/ticket-type'
import { table } from '@/platform/database/table'

export const ticketTypeTable = table('LocalTicketType', LocalTicketType, { key: 'TicketTypeId' })
export const multipleBetTypeTable = table('LocalMultipleBetType', LocalMultipleBetType, { key: 'MultipleBetTypeId' })
