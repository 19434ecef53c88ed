/*
 * Takes the QR code from a ticket inside the caller's transaction, so that columns, lines and
 * picture go together or not at all.
 */
import type { Tx } from '@/platform/database/database'
import { NO_INSTANT } from '@/platform/time/instant'
import { deleteQRLines, LocalTicketQRCode_Delete } from '@/tickets/store/qr-code-rows'
import { ticketTable } from '@/tickets/store/ticket-tables'

/**
 * `AllowPhysicalTicket` is not among these columns and keeps its value when the code goes.
 */
export const WITHOUT_QR_CODE = {
  IsQRCodeGenerated: false,
  QRCodeGenerationDateTime: NO_INSTANT,
  LastSyncedDatetime: NO_INSTANT,
  ExpirationDateTime: NO_INSTANT,
  PotencialEarnings: 0,
}

/** The ticket stays, its QR code goes. */
export async function InvalidateQRCode(LocalTicketId: number, tx: Tx): Promise<void> {
  // Lines and picture are deleted only if the update returns a truthy result.
  if (await ticketTable.update(LocalTicketId, WITHOUT_QR_CODE, tx)) await DeleteQRCodeAndPrognostics(LocalTicketId, tx)
}

/** Picture and lines alone, for a ticket that goes too. */
export async function DeleteQRCodeAndPrognostics(LocalTicketId: number, tx: Tx): Promise<void> {
  await deleteQRLines(LocalTicketId, tx)
  await LocalTicketQRCode_Delete(LocalTicketId, tx)
}
