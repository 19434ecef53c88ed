/*
 * Mounts the home page's block of sports, suggested bets and events with a test backend and
 * database. mountBlock returns at once, for tests that act while answers are still missing;
 * showBlock also waits until no placeholder or loading sign is left. The tests then tap or set a
 * prop, and judge by the recorded requests, the stored tickets, the toast, the error handler or
 * the host's callbacks.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { sports } from '@/betting/model/modality'
import { GetFilteredTeamsList } from '@/events/preferences/event-filter'
import { setFilterLists } from '@/events/preferences/filter-lists'
import { LocalModality_CreateOrUpdateAll } from '@/events/preferences/modalities'
import { db, transaction } from '@/platform/database/database'
import { shownToast } from '@/platform/toast'
import { useBackend } from '@/testing/backend'
import { useDatabase } from '@/testing/database'
import { Ticket_AddSuggestedBet } from '@/tickets/operations/suggested-bet'
import { agreeToDialogs, odd, suggestion } from '@/tickets/operations/testing/customer'
import { ticketTable } from '@/tickets/store/ticket-tables'
import HomepageEvents_MB from './HomepageEvents_MB.vue'

const backend = useBackend()
const database = useDatabase()
enableAutoUnmount(afterEach)

const PATH = 'Kstrin_Events_MCW/HomePageEvents/HomepageEvents_MB/DataActionGet'
const patiently = { timeout: 10_000 }

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The first sport in order is the last by id, by name and as stored.
  const stored = sports.map(({ id, label, order }) => ({
    Id: id,
    Label: label,
    Order: id === 'volleyball' ? 0 : order,
  }))
  // With order 0 volleyball has to lead the list, which the first test reads as "Voleibol".
  // Sorting by id or name, or not at all, would put another sport there.
  return transaction((tx) => LocalModality_CreateOrUpdateAll(stored, tx))
})

function mountBlock(props: InstanceType<typeof HomepageEvents_MB>['$props'] = {}) {
  const errorHandler = vi.fn()
  const block = mount(HomepageEvents_MB, { props, global: { config: { errorHandler } } })
  const settled = () => vi.waitUntil(() => !block.find('.bone, .loading-kestrel').exists(), patiently)
  return { block, errorHandler, settled }
}

async function showBlock(props?: Parameters<typeof mountBlock>[0]) {
  const mounted = mountBlock(props)
  await mounted.settled()
  return mounted
}

/**
 * Cuts each path down to what follows DataActionGet, so that ".../DataActionGetNextEvents" reads
 * "NextEvents".
 */
const asked = async () => (await backend.requests()).map(({ path }) => path.replace(/.*DataActionGet/, ''))

test.each([
  { when: 'on offer', mode: { mode: 'answer', outputs: { IsToShowJO: true } }, last: 'Jogos Olímpicos' },
  { when: 'not on offer', mode: { mode: 'answer', outputs: { IsToShowJO: false } }, last: 'Motociclismo' },
  { when: 'unknown', mode: { mode: 'fail' }, last: 'Motociclismo' },
] as const)('with the Olympic Games $when the sports end with $last', async ({ mode, last }) => {
  // A failed call leaves the offer unknown, which has to look the same as not on offer.
  await backend.endpoint({ path: `${PATH}IsToShowJO`, ...mode })
  const { block } = await showBlock()
  const labels = block.findAll('.carousel-sport-box').map((box) => box.text())
  expect([labels[0], labels.at(-1)]).toEqual(['Voleibol', last])
})

test('the filter is empty when the host hears of a sport', async () => {
  await transaction((tx) => setFilterLists({ teams: 'T1', competitions: '' }, tx))
  // Returns the filter as it stands during the call. Read afterwards, it would not show whether it
  // was emptied before the host was told or only later.
  const host = vi.fn((sport: string) => [sport, GetFilteredTeamsList()])
  const { block } = await showBlock({ OpenEventList: host })
  await block.get('.carousel-sport-box').trigger('click')
  await vi.waitFor(() => expect(host).toHaveReturnedWith(['volleyball', '']), patiently)
})

describe('a refresh', () => {
  test('asks for the favourite events, then the next ones, and for nothing else', async () => {
    const { block } = await showBlock()
    // Empties the record of requests, so that only those of the refresh are compared.
    await backend.reset()
    await block.setProps({ Refresh: true })
    await expect.poll(asked, patiently).toEqual(['FavoriteEvents', 'NextEvents'])
  })

  test('that fails ends there, and first answers that are still on their way come all the same', async () => {
    await backend.endpoint({ path: '*', mode: 'late', delay: 60_000 })
    // Excepts the favourite events from the delay set for every path, so this answer comes while
    // the other three are held.
    await backend.endpoint({ path: `${PATH}FavoriteEvents`, mode: 'ok' })
    const { block, errorHandler, settled } = mountBlock()
    // All four opening requests must be out before the refresh, because the slice below skips
    // exactly four.
    await expect.poll(asked, patiently).toHaveLength(4)
    await vi.waitUntil(() => block.text().includes('Favoritos'), patiently)

    await backend.endpoint({ path: `${PATH}FavoriteEvents`, mode: 'fail' })
    await block.setProps({ Refresh: true })
    await vi.waitFor(() => expect(errorHandler).toHaveBeenCalled(), patiently)
    // The next events are not asked for once the favourite ones have failed, so the refresh adds a
    // single request.
    expect((await asked()).slice(4)).toEqual(['FavoriteEvents'])

    await backend.reset()
    await settled()
    // The favourites from the first answer are still there beside the three late ones. The s flag
    // lets the dots run across line breaks.
    expect(block.text()).toMatch(/Futebol.*O Kestrin sugere.*Favoritos ?Próximos Eventos/s)
  })
})

describe('adding a suggested bet', () => {
  async function showSuggestions() {
    const OnBetOnMarketOutcome = vi.fn()
    const { block } = await showBlock({ OnBetOnMarketOutcome })
    return { add: () => block.get('.suggested-bet-addbet').trigger('click'), OnBetOnMarketOutcome }
  }
  const tickets = () => ticketTable.all(db)

  test('a second tap meanwhile is dropped', async () => {
    const { add, OnBetOnMarketOutcome } = await showSuggestions()
    // Both taps are made before either is awaited, so the second falls into the work of the first.
    await Promise.all([add(), add()])
    await vi.waitFor(() => expect(OnBetOnMarketOutcome).toHaveBeenCalled(), patiently)
    expect(await tickets()).toHaveLength(1)
    expect(shownToast.value?.kind).toBe('success')
  })

  test('a failure is told as one, and the next tap works', async () => {
    const { add, OnBetOnMarketOutcome } = await showSuggestions()
    // Only writes that match the pattern fail; the call without one, further down, lets them
    // through again.
    database.failWrites(/LocalTicketPrognostic/)
    await add()
    await expect.poll(() => shownToast.value?.kind, patiently).toBe('error')
    expect(OnBetOnMarketOutcome).not.toHaveBeenCalled()

    database.failWrites()
    await add()
    await expect.poll(tickets, patiently).toHaveLength(1)
  })

  test('an eleventh ticket is refused each time it is asked for', async () => {
    // Fills the store up to the ten tickets that the dialog names as the limit.
    for (let made = 0; made < 10; made++) await Ticket_AddSuggestedBet(suggestion([odd('A1'), odd('B1')]))
    const dialogs = agreeToDialogs()
    const { add, OnBetOnMarketOutcome } = await showSuggestions()
    // Each round of the poll taps again, since a tap during the work of an earlier one is dropped.
    // A second dialog proves that the refusal is repeated and that the button doesn't stay blocked
    // after the first.
    await expect.poll(() => add().then(() => dialogs.length), patiently).toBeGreaterThan(1)

    expect(dialogs[0]).toMatch(/^Atenção: Atenção! Só é possível criar 10 bilhetes\./)
    expect(await tickets()).toHaveLength(10)
    expect(shownToast.value).toBeUndefined()
    expect(OnBetOnMarketOutcome).not.toHaveBeenCalled()
  })
})
