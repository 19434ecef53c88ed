/*
 * Runs the whole list of tickets against a test database and a simulated betting service. Tickets
 * are stored, the list is mounted and refreshes itself, and the host callbacks tell when a refresh
 * has ended. The tests then move the clock, withdraw outcomes or make endpoints fail, and compare
 * the screen with what the rows should now say. The clock matters throughout: it decides whether a
 * reply may be used again and whether a sale is still open.
 */
import { beforeEach, expect, test } from 'vitest'
import { db } from '@/platform/database/database'
import { setNow } from '@/platform/time/clock'
import type { Instant } from '@/platform/time/instant'
import { useDatabase } from '@/testing/database'
import { deferred } from '@/testing/deferred'
import { simulator } from '@/testing/simulator'
import { useZone } from '@/testing/zone'
import { Ticket_AddNew } from '@/tickets/operations/new-ticket'
import { GenerateQRCode } from '@/tickets/operations/qr-code-generation'
import { agreeToDialogs, selectedTicket } from '@/tickets/operations/testing/customer'
import { duringNextReply, useService } from '@/tickets/operations/testing/service'
import { expectSoundStore } from '@/tickets/operations/testing/sound-store'
import { LocalTicket_SyncSingle } from '@/tickets/operations/ticket-refresh'
import { storeSystems } from '@/tickets/store/testing/fixtures'
import { GetLocalTickets } from '@/tickets/store/ticket-queries'
import { mountList } from './testing/mounted-list'
import { LINES, STAKES, storeTicket, until } from './testing/simulator-page'

const database = useDatabase()
const service = useService()

beforeEach(async () => {
  await storeSystems()
  agreeToDialogs()
})

/**
 * Counts the requests for lines, which is how the tests see whether a refresh used the earlier
 * reply or went to the server.
 */
const linesCalls = async () => (await service.requests()).filter(({ path }) => path === LINES).length
/**
 * Takes two digits, since the number goes into the time as it is.
 */
const secondsLater = (seconds: number) => setNow(`2026-12-26T08:00:${seconds}Z` as Instant)

/**
 * The count runs from the mounting of the list, so a second refresh is awaited with 2, not 1.
 * Without arguments it mounts a new list and waits for its first refresh.
 */
async function synced(list = mountList(), times = 1) {
  await until(() => expect(list.host.OnTicketsSynced).toHaveBeenCalledTimes(times))
  return list
}

/** They would win 6, 12 and 40 €; the last is selected. */
async function threeTickets() {
  // Each sum is twice the product of a pair: 2 × 1.5 × 2 = 6, 2 × 2 × 3 = 12 and 2 × 4 × 5 = 40.
  // The first odd and the last belong to one ticket each, so withdrawing either touches a single
  // ticket.
  const odds = await service.oddsAt(1.5, 2, 3, 4, 5)
  const [a, b, c, d, e] = odds
  return { odds, tickets: [await storeTicket([a, b]), await storeTicket([b, c]), await storeTicket([d, e])] as const }
}

test('without tickets the server is not asked for lines', async () => {
  const list = mountList()
  await list.says('Não existem bilhetes criados')
  // Waits until the list is at rest; a request that was merely late would otherwise slip past the
  // count of zero.
  await list.settle()

  expect(await linesCalls()).toBe(0)
  expect(list.host.OnTicketsSynced).not.toHaveBeenCalled()
  expect(list.canGenerate()).toBe(false)
})

test('a ticket without selections is shown, also when the server leaves it out', async () => {
  await Ticket_AddNew(1001)
  await service.endpoint({ path: LINES, mode: 'empty' })
  const list = await synced()
  expect(list.shown()).toMatchObject({ open: 'Bilhete 1' })
})

test('a reply serves for 30 seconds, with the edits made since', async () => {
  await storeTicket(await service.oddsAt(1.5, 2, 3, 4))
  const list = await synced()
  list.bin(0)
  list.tick(1)
  await Ticket_AddNew(1001)

  // At 29 seconds the count of requests stays at 1, and at 30 it becomes 2. The refresh in between
  // must not bring back the line removed, the tick taken off or the list as it was before ticket
  // 2.
  secondsLater(29)
  await list.refresh()
  await synced(list, 2)
  expect(await linesCalls()).toBe(1)
  expect(list.shown()).toMatchObject({ open: 'Bilhete 2', ticks: [] })
  expect(list.canGenerate()).toBe(false)

  secondsLater(30)
  await list.refresh()
  await synced(list, 3)
  expect(await linesCalls()).toBe(2)
  await expectSoundStore()
})

test('a reply to an older state of the ticket brings its odds, not its ticks and lines', async () => {
  const odds = await service.oddsAt(1.5, 2, 3, 4)
  await storeTicket(odds)
  const list = await synced()
  await service.outcome({ id: odds[3].id, price: 5 })

  secondsLater(31)
  // The edits fall while the server is answering for the ticket with four lines. Afterwards three
  // lines remain, with odds 2, 3 and the new 5, and the first of them is unticked: 2 × 3 × 5 = 30.
  // With the old odd of 4 it would be 24.
  duringNextReply(() => {
    list.tick(1)
    list.bin(0)
    return list.settle()
  })
  await list.refresh()
  await synced(list, 2)

  expect(list.shown()).toMatchObject({ ticks: [false, true, true], winnings: '30,00 €' })
})

test('a ticket with a withdrawn outcome never appears, and the one selected in its place is open', async () => {
  const { odds } = await threeTickets()
  await service.outcome({ id: odds[4].id, state: 'withdrawn' })
  const list = mountList()
  let sawGhost = false
  // Looks at the text after every change to the page, because a ticket that appeared and vanished
  // again would escape a check made at the end.
  const watcher = new MutationObserver(() => (sawGhost ||= list.text().includes('Bilhete 3')))
  watcher.observe(document.body, { childList: true, subtree: true })

  await synced(list)
  watcher.disconnect()

  expect(sawGhost).toBe(false)
  expect(list.shown()).toMatchObject({ titles: ['Bilhete 1', 'Bilhete 2'], open: 'Bilhete 2', winnings: '12,00 €' })
  // False while tickets are left; the test below gets true when the last one has gone.
  expect(list.host.OnTicketsSynced).toHaveBeenCalledWith(false)
  expect(list.canGenerate()).toBe(true)
})

test('when the refresh finds the last ticket gone, the host hears it', async () => {
  const [odd] = await service.oddsAt(2)
  await storeTicket([odd])
  await service.outcome({ id: odd.id, state: 'withdrawn' })

  const list = await synced()

  expect(list.text()).toBe('Não existem bilhetes criados')
  expect(list.host.OnTicketsSynced).toHaveBeenCalledWith(true)
  expect(list.host.OnTicket_CanGenerateQRCode).not.toHaveBeenCalledWith(true)
})

test("a ticket that another page's late refresh deletes leaves the list", async () => {
  const { odds, tickets } = await threeTickets()
  const list = await synced()

  await service.outcome({ id: odds[0].id, state: 'withdrawn' })
  // Deletes the ticket without going through the list, which has to notice by itself. The others
  // move up, so the open ticket of 40 € changes its title from 3 to 2.
  await LocalTicket_SyncSingle(tickets[0].Id)

  await list.shows({ titles: ['Bilhete 1', 'Bilhete 2'], open: 'Bilhete 2', winnings: '40,00 €' })
})

test.each([
  ['lines fail', { path: LINES, mode: 'fail' }],
  ['no ticket is answered', { path: LINES, mode: 'empty' }],
  ['stakes fail', { path: STAKES, mode: 'fail' }],
  ['the ticket is left out', { path: LINES, mode: 'answer', outputs: { TicketsEventsList: [{ LocalTicketId: 99 }] } }],
] as const)('%s: nothing is lost, no sum is shown, and a second try mends it', async (_, fault) => {
  const { tickets } = await threeTickets()
  // The fault strikes once, so the retry meets a healthy service.
  await service.endpoint({ ...fault, times: 1 })
  const list = mountList()

  await list.says('Não foi possível carregar')
  await list.settle()
  expect(list.text()).not.toContain('€')
  expect(list.canGenerate()).toBe(false)
  // A reply that leaves tickets out is a failed load, not news that they are gone; deleting on
  // such a reply would lose the customer's bets.
  expect(await GetLocalTickets(db)).toHaveLength(tickets.length)

  list.tap('Tentar novamente')
  await list.shows({ open: 'Bilhete 3', winnings: '40,00 €' })
  await until(() => expect(list.canGenerate()).toBe(true))
})

test('the deadline is that of the first line that counts, and a closed sale bars the QR code', async () => {
  await useZone('Europe/Lisbon')
  const { steady, saleClosed } = await service.cases()
  // One line from each event, with its first outcome. The event whose sale has closed has the
  // earlier deadline and governs for as long as its line is ticked.
  await storeTicket([steady, saleClosed].map(({ outcomes: [id = ''], event }) => ({ id, event })))
  const list = await synced()

  expect(list.text()).toContain('Aposte até 26/12 às 00:00')
  expect(list.shown().errors).toEqual([`O evento ${saleClosed.code} já não está disponível para apostar.`])
  expect(list.canGenerate()).toBe(false)

  list.tick(1)
  await list.settle()
  expect(list.text()).toContain('Aposte até 26/12 às 20:00')
  expect(list.canGenerate()).toBe(true)

  // With both lines unticked nothing counts, so there is no deadline to show and nothing to make a
  // code from.
  list.tick(0)
  await list.settle()
  expect(list.text()).not.toContain('Aposte até')
  expect(list.canGenerate()).toBe(false)
})

test('a ticket that is opened after its sale has closed loses its QR code', async () => {
  const odds = await service.oddsAt(1.5, 2)
  await storeTicket(odds)
  await GenerateQRCode()
  // A second ticket takes over the selection, so ticket 1, which has the code, is shut when the
  // clock jumps and is opened only by the tap.
  await storeTicket(odds)
  const list = await synced()

  setNow('2027-01-20T08:00:00Z' as Instant)
  list.tapTitle(1)

  await until(async () => expect(await selectedTicket()).toMatchObject({ Order: 1, IsQRCodeGenerated: false }))
})

test('deleting asks once, survives a no and a failure, and opens the neighbour', async () => {
  await threeTickets()
  const list = await synced()
  const answer = deferred<boolean>()
  const questions: string[] = []
  // Records the question and leaves it open, so the second tap comes while the first question is
  // unanswered and must not add another.
  simulator.answerDialogs(({ title, message }) => (questions.push(`${title}: ${message}`), answer.promise))

  list.tap('Eliminar bilhete 3')
  list.tap('Eliminar bilhete 1')
  answer.resolve(false)
  await list.settle()
  expect(questions).toEqual(['Apagar Bilhete: Pretende eliminar este bilhete?'])

  agreeToDialogs()
  // Only deletions fail from here until the call without a pattern. All three titles must still be
  // there after the error, for the row was not removed.
  database.failWrites(/DELETE/)
  list.tap('Eliminar bilhete 3')
  await until(() => expect(list.failures).toHaveLength(1))
  expect(list.shown().titles).toHaveLength(3)

  database.failWrites()
  list.tap('Eliminar bilhete 3')
  await list.shows({ titles: ['Bilhete 1', 'Bilhete 2'], open: 'Bilhete 2', winnings: '12,00 €' })
  await until(() => expect(list.host.OnTicketDeleted).toHaveBeenCalledExactlyOnceWith(false))
})

test('lines that a return to the app brings take no tap at first: they may have moved', async () => {
  await storeTicket(await service.oddsAt(1.5, 2))
  const list = await synced()
  // Ten minutes is well past the 30 seconds that a reply serves, so the return to the app fetches
  // new lines.
  setNow('2026-12-26T08:10:00Z' as Instant)
  simulator.resume()
  await until(() => expect(list.wrapper.find('.ticket-list').classes()).toContain('is-just-in'))
})
