/*
 * Joins a ticket to the stored lines of its QR code, repeating the one ticket record in each pair
 * and keeping the order that qrRowsOf gives.
 */
import type { Reader } from '@/platform/database/database'
import { record, type RecordOf } from '@/platform/records/record'
import { qrRowsOf } from './qr-code-rows'
import { LocalTicketQRCodePrognostic } from './qr-code-tables'
import { GetLocalTicketById } from './ticket-queries'
import { LocalTicket } from './ticket-tables'

export const LocalTicketQRCodePrognosticLocalTicket = record({ LocalTicketQRCodePrognostic, LocalTicket })
export type LocalTicketQRCodePrognosticLocalTicket = RecordOf<typeof LocalTicketQRCodePrognosticLocalTicket>

/** Each line of a ticket's QR code with the ticket; none for a ticket without a code. */
export async function paperTicketRows(
  LocalTicketId: number,
  from: Reader,
): Promise<LocalTicketQRCodePrognosticLocalTicket[]> {
  // Neither read needs the other's result, so both are started at once on the same reader.
  const [ticket, lines] = await Promise.all([GetLocalTicketById(LocalTicketId, from), qrRowsOf(LocalTicketId, from)])
  // Lines whose ticket is not found are left out, as a pair needs both halves.
  if (!ticket) return []
  return lines.map((line) =>
    LocalTicketQRCodePrognosticLocalTicket({ LocalTicketQRCodePrognostic: line, LocalTicket: ticket }),
  )
}
