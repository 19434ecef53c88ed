import { expect, type Locator } from '@playwright/test'
import { STR_SuggestedBet, STR_SuggestedBetEvent } from '@/betting/model/suggested-bets'
import { addDays, NO_INSTANT, type Day } from '@/platform/time/instant'
import { PROGRAMME, scheduleOf } from '../../backend/sample/schedule'
import type { TestSwitches } from '../../backend/test-switches-client'
import type { Customer } from './customer'

const SUGGESTIONS = 'Kstrin_Bets_MCW/SuggestedBet/SuggestedBets_MB/DataActionGetSuggestedBetData'

/** The home win of a football match. */
export interface HomeWin {
  outcome: string
  event: string
  code: string
}

/**
 * Starts the app and puts combined tickets with these odds on the phone, by way of the home page's suggestions.
 * Ends on the home page with the last ticket selected, and gives each ticket's selections, all of different matches.
 */
export async function putTickets(
  { customer, backend }: { customer: Customer; backend: TestSwitches },
  tickets: { odds: number[]; stake?: number }[],
): Promise<HomeWin[][]> {
  const unused = await homeWinsAhead(backend)
  const chosen = tickets.map(({ odds }) => unused.splice(0, odds.length))
  const prices = tickets.flatMap(({ odds }) => odds)
  for (const [index, { outcome }] of chosen.flat().entries())
    await backend.outcome({ id: outcome, price: prices[index] })

  const SuggestedBetList = chosen.map((wins, index) => suggestionOf(wins, tickets[index]?.stake))
  await backend.endpoint({ path: SUGGESTIONS, mode: 'answer', outputs: { SuggestedBetList }, times: 1 })
  await customer.returns()
  for (const index of tickets.keys()) {
    await customer.page.locator('.suggested-bet-addbet').nth(index).dispatchEvent('click')
    await expect(customer.page.locator('.bottom-bar')).toContainText(`Bilhete ${index + 1}`)
  }
  return chosen
}

/** From the home page or any other with the bottom bar; ends when the selected ticket stands open. */
export async function opensSimulator(customer: Customer): Promise<void> {
  await customer.page.locator('.middle-btn').tap()
  await customer.isOn('Simulator')
  await customer.sees('Ganhos possíveis*')
}

export const ticketTitles = ({ page }: Customer): Locator => page.getByRole('heading', { name: /^Bilhete \d/ })

export const openTicket = ({ page }: Customer): Locator =>
  page.locator('.ticket-simulator').filter({ has: page.getByRole('button', { expanded: true }) })

export async function seesSums(customer: Customer, cost: string, winnings: string): Promise<void> {
  await expect(openTicket(customer)).toContainText(`Montante total${cost} €Ganhos possíveis*${winnings} €`)
}

/** Those of four days that begin after tomorrow or later by the back end's clock, so open at any hour. */
async function homeWinsAhead(backend: TestSwitches): Promise<HomeWin[]> {
  const soon = (await backend.cases()).steady.event.replace(/^E(..)(..)(..)..$/, '20$1-$2-$3') as Day
  return [2, 3, 4, 5]
    .flatMap((days) => scheduleOf(addDays(soon, days), NO_INSTANT))
    .filter((event) => event.sport === 'football' && !event.special)
    .map(({ id, externalId, code }) => ({ outcome: `O${externalId}0101`, event: id, code }))
}

function suggestionOf(wins: HomeWin[], BaseAmount = 1) {
  const EventList = wins.map(({ outcome, event, code }) =>
    STR_SuggestedBetEvent({
      OutcomeGlobalId: outcome,
      OutcomeCode: '1',
      EventGlobalId: event,
      EventCode: Number(code),
    }),
  )
  return STR_SuggestedBet({ ActiveProgramId: PROGRAMME, BaseAmount, EventList })
}
