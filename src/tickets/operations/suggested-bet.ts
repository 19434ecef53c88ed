/*
 * Turns a suggested bet into a new ticket within one transaction: it checks for room, creates an
 * empty ticket, inserts a row for each event and lets `Ticket_UpdateData` store the lists, counts
 * and total. The rules for selections are not consulted.
 */
import { LocalTicket_PrognosticData_Str } from '@/betting/model/selection'
import type { STR_SuggestedBet, STR_SuggestedBetEvent } from '@/betting/model/suggested-bets'
import { TicketType } from '@/betting/model/ticket-type'
import { transaction, type Tx } from '@/platform/database/database'
import { log } from '@/platform/log'
import { joinIds } from '@/util/id-lists'
import { hasRoomForTicket, noRoom, Ticket_CreateNew, type NewTicket } from './new-ticket'
import { insertSelection, Ticket_UpdateData } from './selection-storing'

export { insertSelection as SuggestedBet_AddTicketPrognostic }

/** Puts the suggestion, unchecked, on a combined ticket of its own and selects it. `IsError` is the limit of tickets. */
export async function Ticket_AddSuggestedBet(bet: STR_SuggestedBet): Promise<{ IsError: boolean; Success: boolean }> {
  try {
    const { IsError } = await transaction((tx) => SuggestedBet_AddTicket(bet, tx))
    return { IsError, Success: !IsError }
  } catch (error) {
    // The error has already ended the transaction, so no half-filled ticket remains. `IsError`
    // stays false because the limit of tickets was not the cause.
    log.error('Ticket_AddSuggestedBet', error)
    return { IsError: false, Success: false }
  }
}

/**
 * Errors pass through to the caller, whose transaction must fail with them; the limit comes back
 * as a normal result.
 */
export async function SuggestedBet_AddTicket(bet: STR_SuggestedBet, tx: Tx): Promise<NewTicket> {
  if (!(await hasRoomForTicket(tx))) return noRoom()
  const empty = await Ticket_CreateNew(bet.ActiveProgramId, tx)
  for (const event of bet.EventList) {
    await insertSelection({ LocalTicket_PrognosticData_Str: selectionOf(event), LocalTicketId: empty.Id }, tx)
  }
  const ticket = {
    ...empty,
    TicketTypeId: TicketType.combined,
    BaseAmountId: bet.BaseAmount,
    OutcomesGlobalId_List: joinIds(bet.EventList.map((event) => event.OutcomeGlobalId)),
  }
  return { LocalTicketOut: await Ticket_UpdateData(ticket, tx), IsError: false }
}

function selectionOf(event: STR_SuggestedBetEvent) {
  // Throwing gives up the whole bet, because leaving out one event would store a different bet
  // from the one suggested.
  if (event.OutcomeGlobalId === '') throw new Error(`The suggestion has no outcome for event ${event.EventCode}`)
  return LocalTicket_PrognosticData_Str({
    Event_GlobalId: event.EventGlobalId,
    EventCode: String(event.EventCode),
    SelectedOutcome_GlobalId: event.OutcomeGlobalId,
    SelectedOutCome_Code: event.OutcomeCode,
  })
}
