import type { Tx } from '@/platform/database/database'
import { GetLocalTicketById } from '@/tickets/store/ticket-queries'
import { LocalTicket_CreateOrUpdate } from '@/tickets/store/ticket-writes'
import { isSameBet } from './bet-of-ticket'
import { InvalidateQRCode } from './qr-code-removal'

interface Settings {
  LocalTicketId: number
  TicketTypeId: string
  BaseAmount: number
  MultiBetTypeId: string
  /** The outcomes for which the rest was worked out. */
  NewSelectedOutcomesList: string
  TotalAmount: number
}

/** Stores what the user chose in the simulator. False when the ticket is gone or holds other outcomes by now. */
export async function LocalTicket_UpdateData(settings: Settings, tx: Tx): Promise<boolean> {
  const stored = await GetLocalTicketById(settings.LocalTicketId, tx)
  if (stored?.OutcomesGlobalId_List !== settings.NewSelectedOutcomesList) return false

  const { TicketTypeId, BaseAmount: BaseAmountId, MultiBetTypeId: MultipleBetTypeId, TotalAmount } = settings
  const changed = { ...stored, TicketTypeId, BaseAmountId, MultipleBetTypeId, TotalAmount }
  await LocalTicket_CreateOrUpdate(changed, tx)
  if (stored.IsQRCodeGenerated && !isSameBet(stored, changed)) await InvalidateQRCode(stored.Id, tx)
  return true
}
