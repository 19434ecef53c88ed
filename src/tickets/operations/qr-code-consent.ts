import type { LocalTicket } from '@/tickets/store/ticket-tables'
import { Message_Confirm } from '@/util/messages'

/** A change costs a ticket its QR code, so the user is asked first. `change` is how the question begins. */
export async function mayChange(ticket: LocalTicket, change: string): Promise<boolean> {
  if (!ticket.IsQRCodeGenerated) return true
  return Message_Confirm({ Message: `${change}, invalida o QRCode existente. Pretende prosseguir?` })
}
