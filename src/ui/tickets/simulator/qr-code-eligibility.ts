/*
 * Allows a QR code only when the caller found no errors and the stored ticket still exists with an
 * active prognostic.
 */
import type { Reader } from '@/platform/database/database'
import { GetLocalTicketById } from '@/tickets/store/ticket-queries'

export async function LocalTicket_CanGenerateQRCode(
  { HasErrors, LocalTicketId }: { HasErrors: boolean; LocalTicketId: number },
  from: Reader,
): Promise<boolean> {
  const ticket = await GetLocalTicketById(LocalTicketId, from)
  return !HasErrors && ticket !== undefined && ticket.CountActivePrognostics > 0
}
