/*
 * Stores and reads what belongs to a ticket's QR code: one picture under the ticket's id, and a
 * row for each line of the bet. Lines are converted on the way in by replaceQRLines and on the way
 * out by qrLinesOf. Writes take the caller's transaction, so they stand or fall with its other
 * work.
 */
import { TicketEvents_Str } from '@/betting/model/ticket-lines'
import type { Reader, Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { LocalTicketQRCodePrognostic, qrCodeTable, qrLineTable, type LocalTicketQRCode } from './qr-code-tables'
import type { LocalTicket } from './ticket-tables'

export function GetLocalTicketQRCode(LocalTicketId: number, from: Reader): Promise<LocalTicketQRCode | undefined> {
  return qrCodeTable.get(LocalTicketId, from)
}

export function LocalTicketQRCode_CreateOrUpdate(picture: LocalTicketQRCode, tx: Tx): Promise<number> {
  return qrCodeTable.save(picture, tx)
}

export function LocalTicketQRCode_Delete(LocalTicketQRCodeId: number, tx: Tx): Promise<void> {
  return qrCodeTable.delete(LocalTicketQRCodeId, tx)
}

/**
 * The key joins both ids, so that two tickets can hold the same outcome: ticket 12 with outcome
 * "A1" gives "12_A1".
 */
export function LocalTicketQRCodePrognostic_GetId(line: {
  LocalTicketId: number
  SelectedOutcome_GlobalId: string
}): string {
  return `${line.LocalTicketId}_${line.SelectedOutcome_GlobalId}`
}

export function LocalTicketQRCodePrognostic_CreateOrUpdate(row: LocalTicketQRCodePrognostic, tx: Tx): Promise<string> {
  return qrLineTable.save(row, tx)
}

export function LocalTicketQRCodePrognostic_CreateOrUpdateAll(
  rows: readonly LocalTicketQRCodePrognostic[],
  tx: Tx,
): Promise<void> {
  return qrLineTable.saveAll(rows, tx)
}

export function LocalTicketQRCodePrognostic_Delete(LocalTicketQRCodePrognosticId: string, tx: Tx): Promise<void> {
  return qrLineTable.delete(LocalTicketQRCodePrognosticId, tx)
}

/** The lines of a ticket's QR code, by start and event code. */
export function qrRowsOf(LocalTicketId: number, from: Reader): Promise<LocalTicketQRCodePrognostic[]> {
  const ofTicket = sql`WHERE "LocalTicketId" = ${LocalTicketId} ORDER BY "Event_StartDateTime", "EventCode"`
  return qrLineTable.select(ofTicket, from)
}

export async function qrLinesOf(ticket: LocalTicket, from: Reader): Promise<TicketEvents_Str[]> {
  const rows = await qrRowsOf(ticket.Id, from)
  // Only the spelling of the description's field differs between the two records. A stored line
  // has no switch of its own, so each comes back as selected, with the program taken from the
  // ticket.
  return rows.map((row) =>
    TicketEvents_Str({ ...row, description: row.Description, IsSelected: true, ActiveProgramId: ticket.ProgramId }),
  )
}

export async function replaceQRLines(LocalTicketId: number, lines: readonly TicketEvents_Str[], tx: Tx): Promise<void> {
  // The ticket's id is set after the spread, so the parameter wins over an id that the line brings
  // along, both in the key and in the row.
  const rows = lines.map((line) =>
    LocalTicketQRCodePrognostic({
      ...line,
      QRcodePrognosticId: LocalTicketQRCodePrognostic_GetId({ ...line, LocalTicketId }),
      LocalTicketId,
      Description: line.description,
    }),
  )
  // The old rows go first, because saving reaches only the ids in the new list and would leave
  // behind lines that are no longer in the bet.
  await deleteQRLines(LocalTicketId, tx)
  await LocalTicketQRCodePrognostic_CreateOrUpdateAll(rows, tx)
}

/**
 * Removes the lines only; the picture has its own delete.
 */
export async function deleteQRLines(LocalTicketId: number, tx: Tx): Promise<void> {
  await tx.run(sql`DELETE FROM ${qrLineTable} WHERE "LocalTicketId" = ${LocalTicketId}`)
}
