import { LocalTicket_SyncSingle } from '@/tickets/operations/ticket-refresh'

/** Brings the tickets that an old address lists up to date, side by side. What is no whole number is skipped. */
export async function Sync_LocalTickets(QRCodesIdList: string): Promise<{ Success: boolean }> {
  const ids = QRCodesIdList.split(',').filter((piece) => /^\s*\d+\s*$/.test(piece))
  const refreshed = await Promise.all(ids.map((id) => LocalTicket_SyncSingle(Number(id))))
  return { Success: refreshed.every(({ Success }) => Success) }
}
