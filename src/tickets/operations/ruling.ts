import type { Reader } from '@/platform/database/database'
import { Ticket_Validate, type SelectionChange, type Verdict } from '@/tickets/store/selection-rules'
import type { LocalTicket } from '@/tickets/store/ticket-tables'
import { Message_Alert } from '@/util/messages'

/**
 * What the rules say to one change of one ticket. It is made twice: to tell the user, and again in the
 * transaction that stores the change, because the ticket may have changed while he was reading.
 */
export interface Ruling {
  ticket: LocalTicket
  isToAdd: boolean
  verdict: Verdict
}

export async function ruleOn(change: SelectionChange, from: Reader): Promise<Ruling> {
  return { ticket: change.LocalTicket_selected, isToAdd: change.IsToAdd, verdict: await Ticket_Validate(change, from) }
}

export async function tellUser({ verdict }: Ruling): Promise<void> {
  if (!verdict.Success) await Message_Alert({ Message: verdict.ErrrorMSG, IsError: true })
  else if (verdict.HasWarnings) await Message_Alert({ Message: verdict.WarningMSG, IsError: false })
}

/** False when the change would now do something that the user wasn't told, such as spoil a QR code made meanwhile. */
export function stillStands(told: Ruling, now: Ruling): boolean {
  return (
    now.ticket.Id === told.ticket.Id &&
    now.isToAdd === told.isToAdd &&
    (told.ticket.IsQRCodeGenerated || !now.ticket.IsQRCodeGenerated) &&
    JSON.stringify(now.verdict) === JSON.stringify(told.verdict)
  )
}

export function withNewType(ticket: LocalTicket, verdict: Verdict): LocalTicket {
  return {
    ...ticket,
    TicketTypeId: verdict.TicketTypeId_New,
    MultipleBetTypeId: verdict.MultipleBetTypeId_New || ticket.MultipleBetTypeId,
  }
}
