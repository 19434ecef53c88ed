import type { TicketEvents_Str } from '@/betting/model/ticket-lines'
import { NO_INSTANT, type Instant } from '@/platform/time/instant'

/** When the first sale of a switched-on line closes; the empty date without one. */
export function Ticket_GetExpirationDateTime(TicketEvents_Str_List: readonly TicketEvents_Str[]): Instant {
  const lines = TicketEvents_Str_List.filter((line) => line.IsSelected)
  return lines.map((line) => line.Event_RetailSaleCloseDateTime).sort()[0] ?? NO_INSTANT
}
