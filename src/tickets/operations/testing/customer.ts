import { LocalTicket_PrognosticData_Str } from '@/betting/model/selection'
import { STR_SuggestedBet, STR_SuggestedBetEvent } from '@/betting/model/suggested-bets'
import { db, transaction } from '@/platform/database/database'
import { simulator } from '@/testing/simulator'
import { Ticket_AddOrRemovePrognostic } from '@/tickets/operations/selection-toggle'
import { TicketPrognostic_ToggleSelected } from '@/tickets/operations/selection-switch'
import { LocalTicket_UpdateData } from '@/tickets/operations/ticket-settings'
import { Ticket_Calc_TotalAmount } from '@/tickets/store/ticket-amounts'
import { GetSelectedTicket } from '@/tickets/store/ticket-queries'
import type { LocalTicket } from '@/tickets/store/ticket-tables'
import { SelectedTicketId_Get } from '@/tickets/store/ticket-variables'

export interface Odd {
  id: string
  event: string
}

/** For tests without a back end: "A1" is an outcome of the event "A". */
export const odd = (id: string): Odd => ({ id, event: id.charAt(0) })

export function tap({ id, event }: Odd, PrefixMessage?: string) {
  const selection = LocalTicket_PrognosticData_Str({
    SelectedOutcome_GlobalId: id,
    SelectedOutCome_Code: '1',
    Event_GlobalId: event,
    EventCode: '101',
    ActiveProgramId: 7,
  })
  return Ticket_AddOrRemovePrognostic({ LocalTicket_PrognosticData_Str: selection, PrefixMessage })
}

export async function tapAll(odds: readonly Odd[]): Promise<void> {
  for (const each of odds) await tap(each)
}

export function flip({ id }: Pick<Odd, 'id'>, LocalTicketId = SelectedTicketId_Get()) {
  return TicketPrognostic_ToggleSelected({ LocalTicketId, SelectedOutcome_GlobalId: id })
}

export function suggestion(odds: readonly Odd[], BaseAmount = 5): STR_SuggestedBet {
  const EventList = odds.map(({ id, event }) =>
    STR_SuggestedBetEvent({ OutcomeGlobalId: id, OutcomeCode: '2', EventGlobalId: event, EventCode: 802 }),
  )
  return STR_SuggestedBet({ ActiveProgramId: 8, BaseAmount, EventList })
}

/** Stores settings as the simulator does, from its own copy of the ticket. */
export async function choose(shown: LocalTicket, settings: Partial<LocalTicket>): Promise<boolean> {
  const ticket = { ...shown, ...settings }
  const stake = { ...ticket, BaseAmount: ticket.BaseAmountId, CountSelections: ticket.CountActivePrognostics }
  const inputs = {
    ...stake,
    LocalTicketId: ticket.Id,
    MultiBetTypeId: ticket.MultipleBetTypeId,
    NewSelectedOutcomesList: ticket.OutcomesGlobalId_List,
    TotalAmount: await Ticket_Calc_TotalAmount(stake, db),
  }
  return transaction((tx) => LocalTicket_UpdateData(inputs, tx))
}

export async function selectedTicket(): Promise<LocalTicket> {
  const ticket = await GetSelectedTicket(db)
  if (!ticket) throw new Error('No ticket is selected')
  return ticket
}

/** The customer closes every dialog with "Sim". Gives the list to which each is added as "title: message". */
export function agreeToDialogs(): string[] {
  const shown: string[] = []
  simulator.answerDialogs(({ title, message }) => shown.push(`${title}: ${message}`) > 0)
  return shown
}

/** The next dialog stays open until `meanwhile` has run; it and all after it are closed with "Sim". */
export function duringNextDialog(meanwhile: () => Promise<unknown>): void {
  simulator.answerDialogs(async () => {
    agreeToDialogs()
    await meanwhile()
    return true
  })
}

export const usageEvents = () => simulator.callsOf('analytics.logEvent').map(([name]) => name)
