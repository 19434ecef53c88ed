import type { TicketEvents_Str } from '@/betting/model/ticket-lines'
import { transaction, type Tx } from '@/platform/database/database'
import { log } from '@/platform/log'
import { replaceQRLines } from '@/tickets/store/qr-code-rows'
import { Ticket_ValidateErrors } from '@/tickets/store/ticket-errors'
import { GetLocalTicketById } from '@/tickets/store/ticket-queries'
import type { LocalTicket } from '@/tickets/store/ticket-tables'
import { isOverruled, noteAnswer } from './answer-order'
import { isSameBet, linesOfBet, winningsOfBet } from './bet-of-ticket'
import { outcomesOf } from './outcome-lists'
import { InvalidateQRCode } from './qr-code-removal'
import { deleteTickets } from './ticket-deletion'

interface Answered {
  /** The row from which the request was made. */
  LocalTicket: LocalTicket
  request: number
  TicketEvents_Str_List: readonly TicketEvents_Str[]
}

export interface Refreshed {
  Success: boolean
  /** Selection and numbers of the others are already put right. */
  WasTicketDeleted: boolean
  /** It was the selected ticket when the server was asked. */
  IsSelected: boolean
}

/** A ticket goes when one of its outcomes is gone for good; a QR code goes when its bet can't be made any more. */
export async function LocalTicket_SyncCore({
  LocalTicket: asked,
  request,
  TicketEvents_Str_List,
}: Answered): Promise<Refreshed> {
  noteAnswer(asked.Id, request)
  const kept = { Success: true, WasTicketDeleted: false, IsSelected: asked.IsSelected }
  const answered = TicketEvents_Str_List.map((line) => line.SelectedOutcome_GlobalId)
  const withdrawn = outcomesOf(asked).filter((id) => !answered.includes(id))
  if (withdrawn.length === 0 && !asked.IsQRCodeGenerated) return kept

  try {
    return await transaction(async (tx) => {
      const ticket = await GetLocalTicketById(asked.Id, tx)
      if (!ticket) return { ...kept, Success: false }
      if (isOverruled(ticket.Id, request)) return kept
      if (outcomesOf(ticket).some((id) => withdrawn.includes(id))) {
        await deleteTickets([ticket.Id], tx)
        return { ...kept, WasTicketDeleted: true }
      }
      if (ticket.IsQRCodeGenerated && isSameBet(ticket, asked)) await refreshQRCode(ticket, TicketEvents_Str_List, tx)
      return kept
    })
  } catch (error) {
    log.error('LocalTicket_SyncCore', error)
    return { ...kept, Success: false }
  }
}

async function refreshQRCode(ticket: LocalTicket, reply: readonly TicketEvents_Str[], tx: Tx) {
  const lines = linesOfBet(ticket, reply)
  if (!lines) return
  const TotalWins = await winningsOfBet(ticket, lines, tx)
  const { TicketErrorList } = Ticket_ValidateErrors({ ...ticket, TicketEvents_Str_List: lines, TotalWins })
  if (TicketErrorList.length > 0) await InvalidateQRCode(ticket.Id, tx)
  else await replaceQRLines(ticket.Id, lines, tx)
}
