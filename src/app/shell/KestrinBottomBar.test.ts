/*
 * Mounts the bottom bar and checks its ticket counter, its results button and its events entry.
 * Tickets are changed through the real operations and the test database, so the counter is seen to
 * follow the store and not a prop. Service replies are delayed or altered to tell a local change
 * from the refresh that the bar asks for. Navigation is a bare mock whose calls outlive a test
 * unless they are cleared.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import '@/app/core/all-tables'
import { openScreen } from '@/app/core/navigation'
import {
  GetFilteredTeamsList,
  LocalTeamFiltered_CreateOrUpdate,
  TeamFilter_ConfirmChanges,
} from '@/events/preferences/event-filter'
import { LocalTeamFilter } from '@/events/preferences/filter-tables'
import { transaction } from '@/platform/database/database'
import { useDatabase } from '@/testing/database'
import { simulator } from '@/testing/simulator'
import { Ticket_AddSuggestedBet } from '@/tickets/operations/suggested-bet'
import { agreeToDialogs, suggestion, tap, usageEvents } from '@/tickets/operations/testing/customer'
import { paths, useService } from '@/tickets/operations/testing/service'
import { LocalProperty_CreateOrUpdate } from '@/util/configuration'
import KestrinBottomBar from './KestrinBottomBar.vue'

vi.mock('@/app/core/navigation', () => ({ openScreen: vi.fn() }))

useDatabase()
const backend = useService()
enableAutoUnmount(afterEach)

function showBar() {
  const bar = mount(KestrinBottomBar)
  return {
    ticket: () => [bar.get('.ticket-caption').text(), bar.get('.disc').text()],
    // Without a button of that text the click is skipped silently, and the expectation that
    // follows is what fails.
    tapResults: () =>
      bar
        .findAll('button')
        .find((button) => button.text() === 'Resultados')
        ?.trigger('click'),
  }
}

test('counts at once, and follows the ticket while the back end is silent', async () => {
  agreeToDialogs()
  const [first, second] = await backend.oddsAt(1.5, 2)
  await tap(first)
  // The delay is far longer than the test runs, so the count of 2 can only come from the local
  // store. The second tap waits until the refresh is really under way.
  await backend.endpoint({ path: paths.oneTicket, mode: 'late', delay: 60_000 })

  const bar = showBar()
  expect(bar.ticket()).toEqual(['Bilhete 1', '1'])

  await vi.waitUntil(async () => (await backend.requests()).some(({ path }) => path === paths.oneTicket), 5000)
  await tap(second)
  await expect.poll(bar.ticket).toEqual(['Bilhete 1', '2'])
})

test('when its refresh deletes the selected ticket it shows the one selected in its place', async () => {
  const [kept, withdrawn, other] = await backend.oddsAt(1.5, 2, 3)
  await tap(kept)
  // The suggestion becomes a second, selected ticket with two selections. One of them is then
  // withdrawn, the refresh deletes that ticket, and the selection falls back to ticket 1 with its
  // single bet.
  await Ticket_AddSuggestedBet(suggestion([withdrawn, other]))
  await backend.outcome({ id: withdrawn.id, state: 'withdrawn' })

  const bar = showBar()
  expect(bar.ticket()).toEqual(['Bilhete 2', '2'])
  await expect.poll(bar.ticket, { timeout: 5000 }).toEqual(['Bilhete 1', '1'])
})

test('"Resultados" opens the stored page, also when the usage event fails', async () => {
  const PropertyValue = 'https://example.org/live'
  await transaction((tx) =>
    LocalProperty_CreateOrUpdate({ PropertyDefinitionId: 'BetradarLiveScoreURL', PropertyValue }, tx),
  )
  // The event is still listed as attempted, but its failure must not keep the browser from
  // opening.
  simulator.fail('analytics.logEvent')
  await showBar().tapResults()
  await expect.poll(() => simulator.callsOf('browser.open').map(([url]) => url)).toEqual([PropertyValue])
  expect(usageEvents()).toEqual(['Open_SportsRadar_Results'])
})

test('without a stored page "Resultados" says so and opens nothing', async () => {
  const dialogs = agreeToDialogs()
  await showBar().tapResults()
  await expect.poll(() => dialogs).toEqual(['Informação: Neste momento não é possível ver os resultados.'])
  expect(simulator.callsOf('browser.open')).toEqual([])
})

// On the page it already stands for, the entry does nothing and the filter stays. With
// `AlwaysAllowRedirect` it empties the filter and opens the list.
test.each([
  [{ ActiveMenuItem: 'eventos' }, 'T1', []],
  [{ ActiveMenuItem: 'eventos', AlwaysAllowRedirect: true }, '', [['EventList', { SelectedModalityId: 'football' }]]],
] as const)('"Eventos" on a bar with %j leaves the filter "%s"', async (props, filter, opened) => {
  // The mock is shared by both rows, so calls of an earlier test would be counted here.
  vi.mocked(openScreen).mockClear()
  await transaction(async (tx) => {
    await LocalTeamFiltered_CreateOrUpdate(LocalTeamFilter({ GlobalId: 'T1' }), tx)
    await TeamFilter_ConfirmChanges(tx)
  })
  await mount(KestrinBottomBar, { props }).get('[aria-current]').trigger('click')
  // An empty transaction is awaited so that the one started by the click can end before the filter
  // is read.
  await transaction(async () => {})
  expect(GetFilteredTeamsList()).toBe(filter)
  expect(vi.mocked(openScreen).mock.calls).toEqual(opened)
})
