/*
 * Sends the selected ticket to the server as a bet and stores the QR code that comes back. No
 * transaction is open during the call; afterwards a single one reads the ticket again, compares it
 * with what was sent, and writes columns, lines and picture together. A failure inside the `try`
 * is logged and returned as a `Generation`, so callers look at `Success` instead of catching.
 */
import * as tickets from '@/betting/model/ticket-endpoints'
import { call } from '@/platform/backend/call'
import type { OutputsOf } from '@/platform/backend/endpoint'
import { db, transaction, type Tx } from '@/platform/database/database'
import { CommunicationException, messageOf } from '@/platform/exceptions'
import { log } from '@/platform/log'
import { now } from '@/platform/time/clock'
import type { Instant } from '@/platform/time/instant'
import { Ticket_GetExpirationDateTime } from '@/tickets/store/bet-deadline'
import { LocalTicketQRCode_CreateOrUpdate, replaceQRLines } from '@/tickets/store/qr-code-rows'
import { GetLocalTicketById } from '@/tickets/store/ticket-queries'
import { ticketTable, type LocalTicket } from '@/tickets/store/ticket-tables'
import { SelectedTicketId_Get } from '@/tickets/store/ticket-variables'
import { errorKindOf, type ErrorException } from '@/util/error-texts'
import { nextRequest, noteAnswer } from './answer-order'
import { isSameBet, linesOfBet, winningsOfBet } from './bet-of-ticket'

type Reply = OutputsOf<typeof tickets.Ticket_GenerateQRCode_Mobile>

export interface Generation {
  LocalTicketId: number
  Success: boolean
  /** Why the server refused the bet. */
  TicketErrorList: string[]
  /** These two tell any other failure, and are what `GetGenericErrorMSG` takes. */
  ErrorKind: ErrorException | ''
  ErrorMessage: string
}

/** Has the server check the selected ticket and draw its QR code, and keeps that for use without a network. */
export async function GenerateQRCode(): Promise<Generation> {
  // Taken before the call, so the stored times tell when the server was asked, not when it
  // answered.
  const askedAt = now()
  // Read once: selecting another ticket during the call does not change which one gets the code.
  const LocalTicketId = SelectedTicketId_Get()
  const failed: Generation = { LocalTicketId, Success: false, TicketErrorList: [], ErrorKind: '', ErrorMessage: '' }
  try {
    const sent = await GetLocalTicketById(LocalTicketId, db)
    if (!sent) throw new Error('No ticket is selected')
    const request = nextRequest()
    const reply = await Ticket_GenerateQRCode_Mobile(sent)
    // Blank reasons are no refusal: a list of one empty string goes on to be stored.
    const TicketErrorList = reply.TicketErrorList.filter((reason) => reason.trim() !== '')
    if (TicketErrorList.length > 0) return { ...failed, TicketErrorList }
    // From here on a sync that asked with a lower request number no longer deletes this ticket. A
    // refusal has returned above and notes nothing.
    noteAnswer(sent.Id, request)
    await transaction((tx) => storeQRCode(sent, reply, askedAt, tx))
    return { ...failed, Success: true }
  } catch (error) {
    log.caught('GenerateQRCode', error)
    return { ...failed, ErrorKind: errorKindOf(error), ErrorMessage: messageOf(error) }
  }
}

function Ticket_GenerateQRCode_Mobile(ticket: LocalTicket) {
  return call(tickets.Ticket_GenerateQRCode_Mobile, {
    OutcomesGlobalId_List: ticket.OutcomesGlobalId_List,
    TicketTypeId: ticket.TicketTypeId,
    OutGlobalId_List_Inactive: ticket.OutGlobalId_List_Inactive,
    BaseAmount: ticket.BaseAmountId,
    MultiBetTypeId: ticket.MultipleBetTypeId,
  })
}

async function storeQRCode(sent: LocalTicket, reply: Reply, askedAt: Instant, tx: Tx) {
  // A line missing from the reply and a ticket with all selections switched off both end as an
  // empty list, and so in the exception below, before anything is written.
  const lines = linesOfBet(sent, reply.TicketEvents_Str_List) ?? []
  if (lines.length === 0 || reply.QRCode_Binary.length === 0) {
    throw new CommunicationException('The QR code came without its picture or its lines')
  }
  const ticket = await GetLocalTicketById(sent.Id, tx)
  // Only the fields of the bet are compared, so a ticket that has merely lost the selection
  // meanwhile still gets its code.
  if (!ticket || !isSameBet(ticket, sent)) throw new Error('The ticket changed while its QR code was being made')

  const qrColumns = {
    IsQRCodeGenerated: true,
    QRCodeGenerationDateTime: askedAt,
    LastSyncedDatetime: askedAt,
    PotencialEarnings: await winningsOfBet(ticket, lines, tx),
    ExpirationDateTime: Ticket_GetExpirationDateTime(lines),
    AllowPhysicalTicket: reply.AllowPhysicalTicket,
  }
  await ticketTable.update(ticket.Id, qrColumns, tx)
  await replaceQRLines(ticket.Id, lines, tx)
  await LocalTicketQRCode_CreateOrUpdate({ Id: ticket.Id, QRCodeBinary: reply.QRCode_Binary }, tx)
}
