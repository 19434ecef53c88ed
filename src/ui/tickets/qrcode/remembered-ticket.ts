import type { Tx } from '@/platform/database/database'
import { variable } from '@/platform/database/variables'
import { LongInteger } from '@/platform/records/kinds'

/** The ticket at whose page the QR codes open; 0 for the first page. */
export const QRCode_LocalTicketId = variable('QRCode_LocalTicketId', LongInteger)

export function Set_QRCode_LocalTicketId(LocalTicketId: number, tx: Tx): Promise<void> {
  return QRCode_LocalTicketId.set(LocalTicketId, tx)
}
