/*
 * Stores tickets in a test database, opens the guide on them and reads which squares are crossed.
 * `storeBet` writes a ticket with its lines, `openGuide` mounts the guide and waits for its first
 * report, and `crosses` collects the crossed squares of one kind of slide. Expected values are the
 * words that a reader sees by a square, so a cross in the wrong place fails too.
 */
import '@/assets/styles.css'
import { enableAutoUnmount, mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { MarketType } from '@/betting/model/market-type'
import type { TicketEvents_Str } from '@/betting/model/ticket-lines'
import { transaction } from '@/platform/database/database'
import type { Instant } from '@/platform/time/instant'
import { useDatabase } from '@/testing/database'
import { replaceQRLines } from '@/tickets/store/qr-code-rows'
import { openLine } from '@/tickets/store/testing/fixtures'
import { LocalTicket, ticketTable } from '@/tickets/store/ticket-tables'
import PhysicalTicket_MB from './PhysicalTicket_MB.vue'

useDatabase()
enableAutoUnmount(afterEach)

/**
 * The guide reads from the database before it draws, so these checks poll, for up to ten seconds.
 */
const eventually = <T>(read: () => T) => expect.poll(read, { timeout: 10_000 })

/**
 * Without `lines` the ticket gets one default line; an empty array stores none. The ticket is
 * saved first because its lines need the id.
 */
function storeBet(ticket: Partial<LocalTicket>, lines: Partial<TicketEvents_Str>[] = [{}]) {
  return transaction(async (tx) => {
    const id = await ticketTable.save(LocalTicket(ticket), tx)
    // Each line gets an outcome id of its own, `O0`, `O1` and so on, which a test may override
    // because its fields are spread last.
    const stored = lines.map((line, index) => openLine({ SelectedOutcome_GlobalId: `O${index}`, ...line }))
    await replaceQRLines(id, stored, tx)
    return id
  })
}

async function openGuide(LocalTicketId: number) {
  const CarousselChanged = vi.fn()
  const guide = mount(PhysicalTicket_MB, { props: { LocalTicketId, CarousselChanged }, attachTo: document.body })
  // The first report of a title shows that the guide has loaded; before it there would be no
  // crosses to read.
  await eventually(() => CarousselChanged).toHaveBeenCalled()
  return { guide, CarousselChanged }
}

const crosses = (guide: VueWrapper, within: string) => guide.findAll(`${within} .crossed`).map(({ element }) => element)
const wordsAround = (square: Element) => square.parentElement?.textContent.replace(/\s+/g, ' ').trim()

/**
 * Finds the heading of a square's column by position: the two must overlap sideways, and merely
 * touching edges do not count.
 */
function headingAbove(square: Element) {
  const { left, right } = square.getBoundingClientRect()
  const headings = [...(square.closest('section')?.querySelectorAll('.betslip-section-title > *') ?? [])]
  return headings.find((heading) => {
    const box = heading.getBoundingClientRect()
    return box.left < right && left < box.right
  })?.textContent
}

// The system matters only for the type `multiple`: `combined` ignores the one it is given, and
// `multiple` without one crosses nothing.
test.each([
  ['simple', '', ['de 1 a 8']],
  ['combined', 'twoOfThree', ['de 2 a 8']],
  ['multiple', 'twoOfThree', ['2 de 3(3 combinações)']],
  ['multiple', 'twoOfFour', ['2 de 4(6 combinações)']],
  ['multiple', 'threeOfFour', ['3 de 4(4 combinações)']],
  ['multiple', 'twoOfFive', ['2 de 5(10 combinações)']],
  ['multiple', 'threeOfFive', ['3 de 5(10 combinações)']],
  ['multiple', 'fourOfFive', ['4 de 5(5 combinações)']],
  ['multiple', '', []],
])('the type %s with the system "%s" crosses %j', async (TicketTypeId, MultipleBetTypeId, crossed) => {
  const { guide } = await openGuide(await storeBet({ TicketTypeId, MultipleBetTypeId }))
  expect(crosses(guide, '.type').map(wordsAround)).toEqual(crossed)
})

// The base amount decides, not the total of 10. There is no square for 3, so nothing is crossed.
test.each([
  [1, ['€ 1']],
  [75, ['€ 75']],
  [100, ['€ 100']],
  [3, []],
])('a stake of %i crosses %j', async (BaseAmountId, crossed) => {
  const { guide } = await openGuide(await storeBet({ BaseAmountId, TotalAmount: 10 }))
  expect(crosses(guide, '.amount').map(wordsAround)).toEqual(crossed)
})

// A zero crosses nothing, so "909" has two crosses. Short and long codes are read from the left,
// and the letter in "A71" costs only the hundreds.
test.each([
  ['245', ['200', '40', '5']],
  ['909', ['900', '9']],
  ['12', ['100', '20']],
  ['1234', ['100', '20', '3']],
  ['A71', ['70', '1']],
])('the event code %s crosses %j', async (EventCode, crossed) => {
  const { guide } = await openGuide(await storeBet({}, [{ EventCode }]))
  expect(crosses(guide, '.nine').map((square) => square.textContent)).toEqual(crossed)
  // The code is still written out in full, also where the squares cannot express it.
  expect(guide.text()).toContain(`Evento: ${EventCode}`)
})

// Outcome 2 is the X and 3 is the 2 of the printed form. Plus and minus have no middle square,
// "1X" is not a number, and the last market has no column.
test.each([
  ['oneXTwo_TR', '1', ['TR 1']],
  ['oneXTwo_INT', '3', ['INT 2']],
  ['oneXTwo_DV', '2', ['DV X']],
  ['plusAndLess', '1', ['+/- +']],
  ['plusAndLess', '3', ['+/- -']],
  ['plusAndLess', '2', []],
  ['oneXTwo_TR', '1X', []],
  ['doubleChoise', '1', []],
] as const)('the market %s with the outcome %s crosses %j', async (market, SelectedOutcome_Code, crossed) => {
  const { guide } = await openGuide(await storeBet({}, [{ MarketTypeId: MarketType[market], SelectedOutcome_Code }]))
  expect(crosses(guide, '.four').map((square) => `${headingAbove(square)} ${square.textContent}`)).toEqual(crossed)
})

test('every line has a slide, by start and then by code', async () => {
  // Codes 201 to 211 are stored backwards, behind a later event with the lowest code. Neither the
  // stored order nor the code alone would give the expected list.
  const codes = Array.from({ length: 11 }, (_, index) => String(201 + index))
  const latest = { EventCode: '101', Event_StartDateTime: '2100-01-01T00:00:00Z' as Instant }
  const { guide } = await openGuide(
    await storeBet({}, [latest, ...codes.map((EventCode) => ({ EventCode })).reverse()]),
  )

  expect(guide.findAll('[data-title^=Evento]').map((slide) => slide.attributes('data-title'))).toEqual(
    [...codes, '101'].map((code, index) => `Evento ${index + 1}/12 - Código do Evento : ${code}`),
  )
})

test('another ticket starts at the first slide; one without a code has no crosses', async () => {
  const { guide, CarousselChanged } = await openGuide(await storeBet({ TicketTypeId: 'simple' }))
  // One line makes five slides, of which the third is the stake.
  await guide.get('[aria-label="3 de 5"]').trigger('click')
  expect(CarousselChanged).toHaveBeenLastCalledWith({ NewTitle: 'Montante Base', NewSteps: '3/5' })

  // Type and stake are both set on this ticket, yet without lines it must show no cross at all.
  await guide.setProps({ LocalTicketId: await storeBet({ TicketTypeId: 'simple', BaseAmountId: 5 }, []) })
  await eventually(() => CarousselChanged).toHaveBeenLastCalledWith({ NewTitle: '', NewSteps: '1/4' })
  // The guide stood at the third slide, so the new ticket must also move it back to the first.
  expect(guide.get('[aria-current]').attributes('aria-label')).toBe('1 de 4')
  expect(crosses(guide, '')).toEqual([])
})

test('a failed read says so and can be tried again', async () => {
  const LocalTicketId = await storeBet({})
  // Only the first read fails; the next one reaches the real table, which lets the second attempt
  // succeed.
  vi.spyOn(ticketTable, 'get').mockRejectedValueOnce(new Error('disk I/O error'))
  const errorHandler = vi.fn()
  const guide = mount(PhysicalTicket_MB, { props: { LocalTicketId }, global: { config: { errorHandler } } })

  await eventually(() => guide.text()).toContain('Não foi possível carregar')
  // Besides the message on the page, the error must reach the app's handler, and just once.
  expect(errorHandler).toHaveBeenCalledOnce()
  await guide.get('.btn').trigger('click')
  await eventually(() => guide.text()).toContain('Evento: 101')
})
