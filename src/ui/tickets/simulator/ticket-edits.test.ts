/*
 * Works the mounted list against a test database and a test service, and compares what is shown
 * with what is stored. Edits run in the list's queue, so settle, which queues up behind them, ends
 * after they are stored and read. Tests that go on without settle poll with shows. Dialogs are
 * agreed to by default; calling agreeToDialogs again gives a test its own record of the questions
 * asked from then on.
 */
import { beforeEach, expect, test } from 'vitest'
import { transaction } from '@/platform/database/database'
import { useDatabase } from '@/testing/database'
import { simulator } from '@/testing/simulator'
import { GenerateQRCode } from '@/tickets/operations/qr-code-generation'
import { agreeToDialogs, duringNextDialog, flip, selectedTicket, type Odd } from '@/tickets/operations/testing/customer'
import { useService } from '@/tickets/operations/testing/service'
import { expectSoundStore } from '@/tickets/operations/testing/sound-store'
import { deleteTickets } from '@/tickets/operations/ticket-deletion'
import { storeSystems } from '@/tickets/store/testing/fixtures'
import type { LocalTicket } from '@/tickets/store/ticket-tables'
import { mountList } from './testing/mounted-list'
import { storeTicket } from './testing/simulator-page'

const database = useDatabase()
const service = useService()

beforeEach(async () => {
  await storeSystems()
  agreeToDialogs()
})

type List = ReturnType<typeof mountList>

/**
 * Waits for the label of the winnings, so that no tap comes before the sums are drawn.
 */
async function opened() {
  const list = mountList()
  await list.says('Ganhos possíveis*')
  return list
}

/**
 * Changes only the last character of the id: a 2 becomes a 1, anything else a 2. The tests use the
 * result as another outcome of the same event.
 */
const otherOutcome = (odd: Odd) => ({ ...odd, id: odd.id.replace(/.$/, (code) => (code === '2' ? '1' : '2')) })

const simple = { TicketTypeId: 'simple' }
const multiple = (MultipleBetTypeId: string) => ({ TicketTypeId: 'multiple', MultipleBetTypeId })

// Stake 2 on the first `lines` of the odds 1.50, 2.00, 3.00, 1.15.
test.each<[string, number, Partial<LocalTicket>, (list: List) => unknown, string, string, string]>([
  ['to simple', 3, {}, (list) => list.tap('Simples'), 'Simples', '6,00 €', '13,00 €'],
  ['to multiple', 3, {}, (list) => list.tap('Múltipla'), 'Múltipla2 de 3', '6,00 €', '27,00 €'],
  ['another stake', 4, {}, (list) => list.chooseStake(75), 'Combinada', '75,00 €', '776,25 €'],
  [
    'another system',
    4,
    multiple('twoOfFour'),
    (list) => list.tap('3 de 4 (4 combinações)'),
    'Múltipla3 de 4',
    '8,00 €',
    '49,06 €',
  ],
  [
    'a stake keeps the system',
    4,
    multiple('threeOfFour'),
    (l) => l.chooseStake(1),
    'Múltipla3 de 4',
    '4,00 €',
    '24,53 €',
  ],
  ['a tick makes simple combined', 3, simple, (list) => list.tick(0), 'Combinada', '2,00 €', '12,00 €'],
  ['the bin leaves simple simple', 3, simple, (list) => list.bin(0), 'Simples', '4,00 €', '10,00 €'],
  ['one line left', 2, {}, (list) => list.tick(1), 'Simples', '2,00 €', '3,00 €'],
  ['a smaller system', 4, multiple('threeOfFour'), (list) => list.bin(3), 'Múltipla2 de 3', '6,00 €', '27,00 €'],
  ['no system left', 3, multiple('twoOfThree'), (list) => list.tick(0), 'Combinada', '2,00 €', '12,00 €'],
  ['the bin twice', 3, {}, (list) => [list.bin(0), list.bin(0)], 'Combinada', '2,00 €', '12,00 €'],
  ['a type that no longer fits', 3, {}, (l) => [l.tick(0), l.tap('Múltipla')], 'Combinada', '2,00 €', '12,00 €'],
])('%s', async (_, lines, settings, edit, kind, cost, winnings) => {
  // Two of three lines make 3 pairs, so 2 € cost 6 € and win 2 × (1.5 × 2 + 1.5 × 3 + 2 × 3) = 27
  // €. Simple adds the odds instead: 2 × (1.5 + 2 + 3) = 13 €. For three of four the products add
  // up to 24.525, and the expected 49,06 € is 2 × 24.53, so rounding comes before the stake.
  await storeTicket((await service.oddsAt(1.5, 2, 3, 1.15)).slice(0, lines), settings)
  const list = await opened()

  // Some rows tap twice without a pause. The second edit then has to cope with what the first one
  // left, as it would with a quick customer.
  edit(list)
  await list.settle()

  const shown = list.shown()
  // The first six characters of the system, such as "2 de 3", are enough to tell the systems
  // apart. For other types nothing is added.
  expect({ ...shown, kind: shown.type + shown.system.slice(0, 6) }).toMatchObject({ kind, cost, winnings })
  const { tickets } = await expectSoundStore()
  // parseInt stops at the decimal comma, which does no harm as these costs are whole euros: "75,00
  // €" gives 75.
  expect(tickets[0]?.TotalAmount).toBe(parseInt(cost))
  expect(list.canGenerate()).toBe(true)
})

test('a multiple ticket with two lines of one event becomes simple, not combined', async () => {
  const [a, b, c] = await service.oddsAt(1.5, 2, 3)
  await storeTicket([a, otherOutcome(a), b, c], multiple('twoOfFour'))
  const list = await opened()

  // Three lines stay, two of them from one event. Neither multiple nor combined is selectable
  // then, so fitTypeToLines ends at simple: 3 × 2 € = 6 €.
  list.bin(3)

  await list.shows({ type: 'Simples', cost: '6,00 €' })
  expect(await selectedTicket()).toMatchObject({ TicketTypeId: 'simple', MultipleBetTypeId: '', TotalAmount: 6 })
})

test('a line that is ticked again doesn’t clash with an unticked one of its event', async () => {
  const [a, b, c] = await service.oddsAt(1.5, 2, 3)
  const otherOfA = otherOutcome(a)
  await storeTicket([a, otherOfA, b, c])
  // With both outcomes of the event switched off, ticking the first leaves one active line for
  // each event, and 2 € × 1.5 × 2 × 3 gives 18 €.
  await flip(a)
  await flip(otherOfA)
  const list = await opened()
  const dialogs = agreeToDialogs()

  list.tick(0)
  await list.settle()

  expect(dialogs).toEqual([])
  expect(list.shown()).toMatchObject({ type: 'Combinada', cost: '2,00 €', winnings: '18,00 €' })
})

test('a system whose winnings cannot be worked out is not offered', async () => {
  await storeTicket(await service.oddsAt(2, 2, 2, 2, 2, 2))

  expect((await opened()).button('Múltipla')?.disabled).toBe(true)
})

test('the second system stays chosen at a load and when a switched-off line goes', async () => {
  const odds = await service.oddsAt(1.5, 2, 3, 1.15, 4)
  await storeTicket(odds)
  // Five lines with one switched off count as four, so the systems for four lines are the ones on
  // offer.
  await flip(odds[4])
  const list = await opened()
  list.tap('Múltipla')
  await list.shows({ system: '2 de 4 (6 combinações)' })
  list.tap('3 de 4 (4 combinações)')
  await list.settle()
  // A newly opened list knows only what was stored. Had the choice been lost, it would show the
  // first fitting system, 2 de 4.
  list.wrapper.unmount()

  const again = await opened()
  // The line that goes was not active, so the count stays at four and the stored system still
  // fits.
  again.bin(4)

  await again.shows({ ticks: [true, true, true, true], system: '3 de 4 (4 combinações)', winnings: '49,06 €' })
})

test('a change of system is checked against the highest prize', async () => {
  // Two of four wins 6 × 100 × 100 € = 60.000 €, which is under the limit of 100.000 €. Three of
  // four wins 4 × 1.000 × 100 € = 400.000 €, so only the change of system brings the error.
  await storeTicket(await service.oddsAt(10, 10, 10, 10), { ...multiple('twoOfFour'), BaseAmountId: 100 })
  const list = await opened()

  list.tap('3 de 4 (4 combinações)')
  await list.settle()

  expect(list.shown()).toMatchObject({ winnings: '400.000,00 €', errors: [expect.stringContaining('€100.000,00')] })
  expect(list.canGenerate()).toBe(false)
})

test('a ninth line is refused, and its box shows it', async () => {
  const odds = await service.oddsAt(...Array<number>(9).fill(1.5))
  await storeTicket(odds)
  const list = await opened()
  // Brings the ticket down to eight active lines, so that the next tap on the same box is the one
  // refused.
  list.tick(8)
  await list.settle()
  const before = await selectedTicket()
  const dialogs = agreeToDialogs()

  list.tick(8)
  await list.settle()

  expect(dialogs).toEqual([expect.stringContaining('Atingiu o número máximo')])
  // Eight odds of 1.5 multiply to about 25.63, which gives 51,26 € for 2 €. The ninth box has to
  // be off again although it was tapped.
  await list.shows({ ticks: odds.map((_, line) => line < 8), winnings: '51,26 €' })
  expect(await selectedTicket()).toEqual(before)
})

/**
 * Each edit stands beside the opening words of its question. Type and system share the same words,
 * hence the index in the test titles.
 */
const edits: [string, (list: List) => unknown][] = [
  ['Ao alterar o tipo de aposta', (list) => list.tap('Simples')],
  ['Ao alterar o tipo de aposta', (list) => list.tap('3 de 4 (4 combinações)')],
  ['Ao alterar o montante base', (list) => list.chooseStake(50)],
  ['Ao alterar um prognóstico', (list) => list.tick(1)],
  ['Ao remover um prognóstico', (list) => list.bin(1)],
]

async function ticketWithQRCode() {
  await storeTicket(await service.oddsAt(1.5, 2, 3, 1.15), multiple('twoOfFour'))
  await GenerateQRCode()
  return selectedTicket()
}

test.each(edits)('"%s": a QR code goes only with consent (%#)', async (change, edit) => {
  const ticket = await ticketWithQRCode()
  const list = await opened()
  const before = list.shown()

  // A refusal has to leave everything as it was, the QR code included, so the whole row is
  // compared.
  simulator.answerDialogs(() => false)
  edit(list)
  await list.settle()
  await list.shows(before)
  expect(await selectedTicket()).toEqual(ticket)

  const dialogs = agreeToDialogs()
  edit(list)
  await list.settle()
  expect(dialogs).toEqual([`Confirmar Operação: ${change}, invalida o QRCode existente. Pretende prosseguir?`])
  expect(list.shown().winnings).not.toBe(before.winnings)
  expect((await expectSoundStore()).pictures).toEqual([])
})

test('the chosen system, tapped again, costs the QR code to which the question refers', async () => {
  const { Id } = await ticketWithQRCode()
  const list = await opened()
  const before = list.shown()

  // The bet is the same after the tap, so only the QR code goes: id, type, system and shown sums
  // have to stay.
  const dialogs = agreeToDialogs()
  list.tap('2 de 4 (6 combinações)')
  await list.settle()

  expect(dialogs).toHaveLength(1)
  expect(await selectedTicket()).toMatchObject({ Id, ...multiple('twoOfFour'), IsQRCodeGenerated: false })
  await list.shows(before)
})

test.each(edits)('"%s": a ticket that goes during the question leaves its neighbour alone (%#)', async (_, edit) => {
  const neighbour = await storeTicket(await service.oddsAt(1.5))
  const { Id } = await ticketWithQRCode()
  const list = await opened()

  // The ticket vanishes while its own question stands open. The edit goes on afterwards and must
  // neither fail on the missing row nor write to the ticket that is selected next.
  duringNextDialog(() => transaction((tx) => deleteTickets([Id], tx)))
  edit(list)

  await list.shows({ titles: ['Bilhete 1'], open: 'Bilhete 1', winnings: '3,00 €' })
  expect((await expectSoundStore()).tickets).toEqual([neighbour])
})

test('what cannot be stored is taken back: the stake, a tick and the open ticket', async () => {
  const odds = await service.oddsAt(1.5, 2, 3)
  await storeTicket(odds.slice(0, 2))
  await storeTicket(odds)
  const list = await opened()
  const before = list.shown()

  // From here on writes fail while reads still work, so the list can go back to what the store
  // holds.
  database.failWrites(/UPDATE|INSERT/)
  list.chooseStake(50)
  list.tick(0)
  list.tapTitle(1)
  await list.settle()

  await list.shows(before)
  // One failure for each of the three actions: a turn that fails doesn't keep the next from
  // running.
  expect(list.failures).toHaveLength(3)
})
