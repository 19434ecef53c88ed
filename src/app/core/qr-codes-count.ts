/*
 * Counts by loading the tickets, so an empty list gives 0.
 */
import type { Reader } from '@/platform/database/database'
import { ticketsWithQRCode } from '@/tickets/store/ticket-queries'

export async function GetQRCodesCount(from: Reader): Promise<number> {
  return (await ticketsWithQRCode(from)).length
}
