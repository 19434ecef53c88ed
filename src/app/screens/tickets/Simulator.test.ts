/*
 * Drives the mounted simulator page by taps and compares what it shows with the requests that
 * reached the service and with the ticket in the store. Tickets are stored before the page is
 * mounted, and a delay, a failure or a callback for the next reply is set up before the tap that
 * sends the request. Taps are not awaited, so the tests poll for their effects. Navigation is
 * replaced by a spy that resolves at once, which leaves the page in place after a QR code.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openScreen } from '@/app/core/navigation'
import { transaction } from '@/platform/database/database'
import { takeStep } from '@/platform/steps'
import { shownToast } from '@/platform/toast'
import { useDatabase } from '@/testing/database'
import { deferred } from '@/testing/deferred'
import { simulator } from '@/testing/simulator'
import { GenerateQRCode } from '@/tickets/operations/qr-code-generation'
import { agreeToDialogs, selectedTicket, usageEvents } from '@/tickets/operations/testing/customer'
import { duringNextReply, paths, useService } from '@/tickets/operations/testing/service'
import { deleteTickets } from '@/tickets/operations/ticket-deletion'
import { LocalMultipleBetType_DeleteById } from '@/tickets/store/bet-types'
import { storeSystems } from '@/tickets/store/testing/fixtures'
import { QRCode_LocalTicketId } from '@/ui/tickets/qrcode/remembered-ticket'
import { LINES, simulatorPage, storeTicket, until } from '@/ui/tickets/simulator/testing/simulator-page'
import TicketSimulator_MB from '@/ui/tickets/simulator/TicketSimulator_MB.vue'
import Simulator from './Simulator.vue'

vi.mock('@/app/core/navigation', { spy: true })

const database = useDatabase()
const service = useService()

beforeEach(async () => {
  // With `spy: true` the real navigation would still run. The reset also drops the calls counted
  // in the test before.
  vi.mocked(openScreen).mockReset().mockResolvedValue()
  await storeSystems()
  agreeToDialogs()
})

const requestsTo = async (path: string) => (await service.requests()).filter((request) => request.path === path)

/**
 * Stores the tickets one after the other, so `second` is the later one and the one the page opens
 * with. At the initial stake of 2 the first wins 1.5 × 2 × 2 = 6 and the second 1.5 × 2 × 3 × 2 =
 * 18. The button lights up only when the open ticket is ready, so a tap before that would be lost.
 */
async function withTwoTickets() {
  const [a, b, c] = await service.oddsAt(1.5, 2, 3)
  const [first, second] = [await storeTicket([a, b]), await storeTicket([a, b, c])]
  const page = simulatorPage(Simulator)
  await until(() => expect(page.button('Gerar QR Code')?.disabled).toBe(false))
  return { page, first, second }
}

test('"Gerar QR Code" right after other taps is for the ticket as they leave it, and is made once', async () => {
  const { page, first } = await withTwoTickets()

  // None of these taps waits for the writes of the one before. One render is let through, so that
  // the stake and the type are chosen on ticket 1.
  page.tapTitle(1)
  await page.wrapper.vm.$nextTick()
  page.chooseStake(20)
  page.tap('Simples')
  page.tap('Gerar QR Code')
  page.tap('Gerar QR Code')
  await until(() => expect(openScreen).toHaveBeenCalledExactlyOnceWith('QRCodeList'))

  // `toMatchObject` also compares the length of the arrays, so a second request from the double
  // tap would fail here.
  expect((await requestsTo(paths.qrCode)).map(({ inputs }) => inputs)).toMatchObject([
    { OutcomesGlobalId_List: first.OutcomesGlobalId_List, TicketTypeId: 'simple', BaseAmount: 20 },
  ])
  expect(QRCode_LocalTicketId.get()).toBe(first.Id)
  expect(usageEvents()).toEqual(['QR_code_generated'])
})

test('no QR code is made for the ticket that takes the place of the one shown', async () => {
  const { page, second } = await withTwoTickets()

  // The deletion is started but not awaited, so the tap falls while the ticket is still on show.
  const deletion = transaction((tx) => deleteTickets([second.Id], tx))
  page.tap('Gerar QR Code')
  await deletion
  await page.shows({ titles: ['Bilhete 1'], winnings: '6,00 €' })
  // Another change that goes through the page, to 1.5 × 2 × 5 = 15, gives a wrongly sent request
  // time to arrive before the list is checked to be empty.
  page.chooseStake(5)
  await page.shows({ winnings: '15,00 €' })

  expect(await requestsTo(paths.qrCode)).toEqual([])
})

async function withSystemWithdrawn(lines: number, MultipleBetTypeId: string) {
  const odds = await service.oddsAt(1.5, 2, 3, 1.15)
  await storeTicket(odds.slice(0, lines), { TicketTypeId: 'multiple', MultipleBetTypeId })
  // Removed after the ticket was stored and before the page is mounted, so the page meets a ticket
  // whose system is already gone.
  await transaction((tx) => LocalMultipleBetType_DeleteById(MultipleBetTypeId, tx))
  return simulatorPage(Simulator)
}

test('a system that is no longer offered gives way to one that fits, and the QR code is for that one', async () => {
  const page = await withSystemWithdrawn(4, 'twoOfFour')
  // Three of four gives 4 combinations at a stake of 2, hence 8,00 €. Their odds are 9, 3.45,
  // 5.175 and 6.9, together 24.525. The winnings come to 49.06 instead of 49.05 because the odds
  // are rounded to 24.53 before the stake is applied.
  await page.shows({ system: '3 de 4 (4 combinações)', cost: '8,00 €', winnings: '49,06 €' })
  await until(() => expect(page.button('Gerar QR Code')?.disabled).toBe(false))

  page.tap('Gerar QR Code')
  await until(() => expect(openScreen).toHaveBeenCalled())

  expect((await requestsTo(paths.qrCode)).map(({ inputs }) => inputs.MultiBetTypeId)).toEqual(['threeOfFour'])
  expect(await selectedTicket()).toMatchObject({ TotalAmount: 8, PotencialEarnings: 49.06 })
})

test('without any system that fits there is no QR code until another type is chosen', async () => {
  const page = await withSystemWithdrawn(3, 'twoOfThree')
  await page.shows({ type: 'Múltipla', cost: '0,00 €' })
  page.chooseStake(5)
  // Once the stake is in the store, the button can only be off for want of a system. The combined
  // type needs none: 1.5 × 2 × 3 × 5 = 45.
  await until(async () => expect((await selectedTicket()).BaseAmountId).toBe(5))
  expect(page.button('Gerar QR Code')?.disabled).toBe(true)

  page.tap('Combinada')
  await page.shows({ cost: '5,00 €', winnings: '45,00 €' })
  await until(() => expect(page.button('Gerar QR Code')?.disabled).toBe(false))
})

test('the two buttons wait for each other', async () => {
  const { page } = await withTwoTickets()
  const reply = deferred()

  await service.endpoint({ path: paths.programme, mode: 'late' })
  page.tap('Adicionar Bilhete')
  await until(() => expect(page.button('Gerar QR Code')?.disabled).toBe(true))
  // The reset lifts the delay, so the third ticket arrives. It has no selections to make a QR code
  // of, which is why the test goes back to ticket 1 for the other half.
  await service.reset()
  await page.shows({ open: 'Bilhete 3' })

  page.tapTitle(1)
  await until(() => expect(page.button('Gerar QR Code')?.disabled).toBe(false))
  duringNextReply(() => reply.promise)
  page.tap('Gerar QR Code')
  await until(() => expect(page.button('Adicionar Bilhete')?.disabled).toBe(true))
  reply.resolve()
  await until(() => expect(openScreen).toHaveBeenCalled())
})

test.each([
  ['has tapped another ticket', (page) => page.tapTitle(1)],
  ['has changed the stake', (page) => page.chooseStake(20)],
  ['is on the way to another page', () => takeStep()],
] satisfies [string, (page: ReturnType<typeof simulatorPage>) => unknown][])(
  'a late "Adicionar Bilhete" adds nothing when the customer %s',
  async (_, goOn) => {
    const { page } = await withTwoTickets()
    // `void` drops the result of the action, so the reply waits for nothing that the action
    // starts.
    duringNextReply(async () => void goOn(page))
    page.tap('Adicionar Bilhete')
    // The button going off shows that the adding has begun. Without this wait the next one would
    // pass at once, before the late reply had been dealt with.
    await until(() => expect(page.button('Gerar QR Code')?.disabled).toBe(true))
    await until(() => expect(page.button('Gerar QR Code')?.disabled).toBe(false))
    expect(page.shown().titles).toEqual(['Bilhete 1', 'Bilhete 2'])
  },
)

test.each([
  ['to delete one', (page) => page.tap('Eliminar bilhete 1')],
  ['to change one with a QR code', (page) => page.chooseStake(20)],
] satisfies [string, (page: ReturnType<typeof simulatorPage>) => unknown][])(
  'a late "Adicionar Bilhete" still adds a ticket when the customer was asked whether %s, and said no',
  async (_, goOn) => {
    const { page } = await withTwoTickets()
    await GenerateQRCode()
    await until(async () => expect((await selectedTicket()).IsQRCodeGenerated).toBe(true))
    simulator.answerDialogs(() => false)

    // The reply is held until the question has been put, so the refusal falls within the wait for
    // the new ticket. As a refused change leaves everything as it was, it must not count as the
    // customer moving on.
    duringNextReply(async () => {
      goOn(page)
      await until(() => expect(simulator.callsOf('dialogs.confirm')).toHaveLength(1))
    })
    page.tap('Adicionar Bilhete')
    await page.shows({ titles: ['Bilhete 1', 'Bilhete 2', 'Bilhete 3'], open: 'Bilhete 3' })
  },
)

test('"Gerar QR Code" never lights up on a new ticket', async () => {
  const { page } = await withTwoTickets()
  const button = page.button('Gerar QR Code')!
  const lights: boolean[] = []
  // Polling could miss a short flash. The observer notes the state after each batch of attribute
  // changes on this one element.
  new MutationObserver(() => lights.push(!button.disabled)).observe(button, { attributes: true })

  page.tap('Adicionar Bilhete')
  await page.shows({ open: 'Bilhete 3' })
  await until(() => expect(page.button('Adicionar Bilhete')?.disabled).toBe(false))

  expect(lights).not.toContain(true)
})

test('no ticket can be added from a failure of the list until the list stands', async () => {
  await storeTicket(await service.oddsAt(1.5))
  // Only the first request fails, so the retry gets through. Its reply is held below to look at
  // the button between the error's disappearance and the list's arrival.
  await service.endpoint({ path: LINES, mode: 'fail', times: 1 })
  const page = simulatorPage(Simulator)
  const isOff = () => page.button('Adicionar Bilhete')?.disabled
  await page.says('Não foi possível carregar')
  expect(isOff()).toBe(true)

  const reply = deferred()
  duringNextReply(() => reply.promise)
  page.tap('Tentar novamente')
  await until(() => expect(page.text()).not.toContain('Não foi possível carregar'))
  expect(isOff()).toBe(true)

  reply.resolve()
  await page.shows({ open: 'Bilhete 1' })
  expect(isOff()).toBe(false)
})

test('a QR code that cannot be stored is told, and neither logged nor remembered', async () => {
  const { page } = await withTwoTickets()
  database.failWrites(/LocalTicketQRCode/)

  page.tap('Gerar QR Code')
  await until(() => expect(shownToast.value?.text).toMatch(/^Erro 04 : /))

  // The winnings of ticket 2 are unchanged at 18,00 €, so the failed write has left the page
  // usable.
  await page.shows({ open: 'Bilhete 2', winnings: '18,00 €' })
  expect([usageEvents(), QRCode_LocalTicketId.get()]).toEqual([[], 0])
  expect(openScreen).not.toHaveBeenCalled()
})

test('"Gerar QR Code" is given up when the customer leaves before the ticket is settled', async () => {
  const { page } = await withTwoTickets()
  page.tap('Gerar QR Code')
  takeStep()
  // Waits for the same settling that the tap depends on, then for one render. The button for
  // adding must be free again, or the abandoned tap would block the page.
  await page.wrapper.getComponent(TicketSimulator_MB).vm.settle()
  await page.wrapper.vm.$nextTick()
  expect(page.button('Adicionar Bilhete')?.disabled).toBe(false)
})

test('a QR code that comes as another page is on its way is kept, but opens nothing', async () => {
  const { page, second } = await withTwoTickets()

  // The step is taken while the reply is under way: too late to stop the QR code, but in time to
  // stop the navigation.
  duringNextReply(async () => void takeStep())
  page.tap('Gerar QR Code')
  await until(() => expect(QRCode_LocalTicketId.get()).toBe(second.Id))

  expect((await selectedTicket()).IsQRCodeGenerated).toBe(true)
  expect(openScreen).not.toHaveBeenCalled()
})
