/*
 * Gives tests a customer's view of the simulator: it stores tickets, mounts a component into the
 * real document, reads what stands there and taps on it. What is read comes from the DOM and not
 * from the component's state. The actions return at once, so a test has to wait with shows, says
 * or until before it relies on their outcome.
 */
import { mount } from '@vue/test-utils'
import { expect, onTestFinished, vi } from 'vitest'
import type { Component } from 'vue'
import { Ticket_AddSuggestedBet } from '@/tickets/operations/suggested-bet'
import { choose, selectedTicket, suggestion, type Odd } from '@/tickets/operations/testing/customer'
import type { LocalTicket } from '@/tickets/store/ticket-tables'

export const LINES = 'Kstrin_Bets_MCW/TicketFlow/TicketSimulator_MB/ActionGetMultipleTicketEvents_byPrognostics'
export const STAKES = 'Kstrin_Bets_MCW/TicketFlow/TicketSimulator_MB/ScreenDataSetGetBetAmounts'

/** A combined ticket of 2 € unless the settings say otherwise. It becomes the selected one. */
export async function storeTicket(odds: readonly Odd[], settings: Partial<LocalTicket> = {}): Promise<LocalTicket> {
  await Ticket_AddSuggestedBet(suggestion(odds, 2))
  await choose(await selectedTicket(), settings)
  return selectedTicket()
}

/**
 * A check passes as soon as it doesn't throw, whatever it returns, so it has to assert something.
 */
export const until = <T>(check: () => T | Promise<T>) => vi.waitFor(check, { timeout: 10_000, interval: 10 })

/** The simulator as a customer reads and works it. Taps don't wait for what they start. */
export function simulatorPage(component: Component, props: Record<string, unknown> = {}) {
  // Errors that reach Vue's handler are collected here and don't fail the test by themselves; a
  // test that expects them counts them.
  const failures: unknown[] = []
  const root = document.body.appendChild(document.createElement('div'))
  const config = { errorHandler: (error: unknown) => void failures.push(error) }
  const wrapper = mount(component, { props, attachTo: root, global: { config } })
  // A test may have unmounted the page itself in order to open it again.
  onTestFinished(() => {
    if (wrapper.exists()) wrapper.unmount()
    root.remove()
  })

  const all = (selector: string) => [...root.querySelectorAll<HTMLElement>(selector)]
  const texts = (selector: string) => all(selector).map((each) => each.textContent.replace(/\s+/g, ' ').trim())
  // Buttons in the closed part of a ticket are in the DOM but out of a customer's reach, so they
  // are left out. An aria-label goes before the text.
  const named = (name: string) =>
    all('button:not(.is--closed .section-expandable-content *)').filter(
      (button) => (button.ariaLabel ?? button.textContent).trim() === name,
    ) as HTMLButtonElement[]
  const stakeList = () => root.querySelector<HTMLSelectElement>('.is--open select')
  const titles = (within = '') => texts(`${within} .ticket-title`).map((title) => /^Bilhete \d+/.exec(title)?.[0])
  const sumBeside = (label: string) =>
    texts('.is--open .sums > *')
      .find((row) => row.startsWith(label))
      ?.slice(label.length)
      .trim()

  // Apart from the titles, this describes the open ticket. With none open the joined texts are
  // empty, the sums undefined and the stake NaN.
  const shown = () => ({
    titles: titles(),
    open: titles('.is--open').join(),
    type: texts('.is--open .types .btn-primary').join(),
    system: texts('.is--open .sums > [aria-pressed="true"]').join(),
    ticks: all('.is--open [role="checkbox"]').map((box) => box.ariaChecked === 'true'),
    stake: Number(stakeList()?.value),
    cost: sumBeside('Montante total'),
    winnings: sumBeside('Ganhos possíveis*'),
    errors: texts('.is--open .notice'),
  })

  return {
    wrapper,
    failures,
    shown,
    text: () => root.textContent,
    button: (name: string) => named(name)[0],
    shows: (expected: Partial<ReturnType<typeof shown>>) => until(() => expect(shown()).toMatchObject(expected)),
    says: (text: string) => until(() => expect(root.textContent).toContain(text)),
    // A name that isn't found is passed over silently, so the test has to notice that nothing
    // happened.
    tap: (name: string) => named(name)[0]?.click(),
    // Titles count from 1, whereas tick and bin count lines from 0.
    tapTitle: (order: number) => all('.ticket-title')[order - 1]?.click(),
    tick: (line: number) => all('.is--open .ticket-line [role="checkbox"]')[line]?.click(),
    bin: (line: number) => all('.is--open .ticket-line .bin')[line]?.click(),
    chooseStake(amount: number) {
      const list = stakeList()
      if (list) list.value = String(amount)
      // Setting the value in code fires no event, so the change is announced by hand.
      list?.dispatchEvent(new Event('change'))
    },
  }
}
