/*
 * Follows a bet from the simulator to a QR code and on to the slides that show how to mark it on
 * paper. The longest test ties the ends together by scanning the code from a screenshot, picking
 * the bet's events out of its text and comparing them with the crosses on the slides. The other
 * tests check the slides themselves: that a fling passes none over, that nothing overflows, and
 * that a guide without a usable ticket still closes to home.
 */
import type { Locator } from '@playwright/test'
import type { Customer } from './support/customer'
import { expect, test } from './support/journey'
import { makesQRCode, qrPageOf, scan } from './support/qr-codes'
import { flingsToNextPage, swipesToNextPage } from './support/swipe'
import { opensSimulator, openTicket, putTickets, seesSums } from './support/tickets'

/**
 * The app's orientation lock is only recorded as a phone call here, so the tests change the
 * viewport themselves to turn the phone.
 */
const UPRIGHT = { width: 390, height: 844 }
const LANDSCAPE = { width: 844, height: 390 }

test.describe.configure({ timeout: 120_000 })

/**
 * The attribute holds the same "2/7" text that the banner shows, so one counter finds both.
 */
const slideAt = ({ page }: Customer, counter: string) => page.locator(`[data-steps="${counter}"]`)

/**
 * Gives the labels in document order without their "Marque " prefix, so "Marque € 5" becomes "€
 * 5".
 */
const crossesOn = (slide: Locator) =>
  slide.getByRole('img').evaluateAll((squares) => squares.map((square) => square.ariaLabel?.replace('Marque ', '')))

/**
 * Counter and title are joined without a space because they must follow each other directly in the
 * banner's text. The slide is returned so that its crosses can be read once it has come to rest.
 */
async function swipesTo(customer: Customer, counter: string, title = '') {
  await swipesToNextPage(customer)
  await expect(customer.page.getByRole('banner')).toContainText(counter + title)
  await expect(slideAt(customer, counter)).toBeInViewport({ ratio: 0.99 })
  return slideAt(customer, counter)
}

async function opensGuide(customer: Customer, order: number) {
  await qrPageOf(customer, order).getByRole('button', { name: 'Simular bilhete físico' }).tap()
  await customer.isOn('PhysicalTicket')
}

test('without a network I copy my code onto paper, and am back at that code', async ({ customer, backend, page }) => {
  const [, wins = []] = await putTickets({ customer, backend }, [{ odds: [1.5] }, { odds: [2, 3, 1.5, 4], stake: 5 }])
  const orientation = async () => (await customer.phoneCalls('orientation.lock')).at(-1)
  const codeOnScreen = async () => scan(await page.screenshot())

  await test.step('I make two codes, the second for "2 de 3" with a line taken out', async () => {
    await opensSimulator(customer)
    await page.getByText('Bilhete 1', { exact: true }).tap()
    await seesSums(customer, '1,00', '1,50')
    await makesQRCode(customer)
    await customer.taps('Voltar')
    await customer.isOn('Simulator')
    await page.getByText('Bilhete 2', { exact: true }).tap()
    // 2 × 3 × 1.5 × 4 is 36, and at a stake of 5 that makes 180. Without the last line it is 9 × 5
    // = 45.
    await seesSums(customer, '5,00', '180,00')
    await openTicket(customer).getByRole('checkbox').last().tap()
    await seesSums(customer, '5,00', '45,00')
    // Three lines in pairs give 6, 3 and 4.5, together 13.5. Three bets of 5 cost 15 and can win
    // 67.50.
    await customer.taps('Múltipla')
    await seesSums(customer, '15,00', '67,50')
    await makesQRCode(customer)
    await expect.poll(codeOnScreen).toContain('multiple|5|twoOfThree')
  })
  const bet = await codeOnScreen()
  // Keeps the events whose outcome stands in the scanned text. Three of the four must be left, as
  // the line taken out does not belong to the bet.
  const codes = wins.filter(({ outcome }) => bet?.includes(outcome)).map(({ code }) => code)
  expect(codes).toHaveLength(3)

  await customer.setsNetwork(false)
  await opensGuide(customer, 2)
  expect(await orientation()).toEqual(['landscape'])
  await page.setViewportSize(LANDSCAPE)
  await expect(page.getByRole('banner')).toContainText('1/7')

  expect(await crossesOn(await swipesTo(customer, '2/7', 'Modalidade da Aposta'))).toEqual(['2 de 3'])
  expect(await crossesOn(await swipesTo(customer, '3/7', 'Montante Base'))).toEqual(['€ 5'])
  // Events fill slides 4 to 6, between the opening, type and stake slides and the closing one.
  for (const [index, code] of codes.entries()) {
    const slide = await swipesTo(customer, `${index + 4}/7`, `Evento ${index + 1}/3 - Código do Evento : ${code}`)
    const crosses = await crossesOn(slide)
    // The last cross is taken off first because it is no number and would turn the sum into NaN.
    // The numbers that remain must add up to the event code.
    expect(crosses.pop()).toBe('1 em TR')
    expect(crosses.reduce((sum, square) => sum + Number(square), 0)).toBe(Number(code))
  }
  await expect(await swipesTo(customer, '7/7')).toContainText('Boa sorte!')

  await customer.taps('Fechar')
  await customer.isOn('QRCodeList')
  expect(await orientation()).toEqual(['portrait'])
  await page.setViewportSize(UPRIGHT)
  // The same text as before shows that the guide closed to the second code and not to the first.
  await expect.poll(codeOnScreen).toBe(bet)
})

test('a hard fling skips no slide', async ({ customer, page }) => {
  await customer.returns('/Kestrin/PhysicalTicket')
  await customer.isOn('PhysicalTicket')
  await expect(page.getByRole('banner')).toContainText('1/4')

  for (const counter of ['2/4', '3/4', '4/4']) {
    await flingsToNextPage(customer)
    // A slide that is only passed is in sight for a moment too.
    await page.waitForTimeout(1000)
    await expect(slideAt(customer, counter)).toBeInViewport({ ratio: 0.99 })
  }
})

test('every slide is whole, however the phone is held', async ({ customer, backend, page }) => {
  await putTickets({ customer, backend }, [{ odds: [1.5] }])
  await opensSimulator(customer)
  await makesQRCode(customer)
  await opensGuide(customer, 1)
  // One event makes five slides: the four that a guide without a ticket has, and one for the
  // event, which is the fourth.
  await page.getByRole('button', { name: '4 de 5', exact: true }).tap()
  await expect(page.getByRole('heading', { level: 1 })).toContainText('Código do Evento')

  // Names each box whose content is larger than the box, with its slide, so a failure says where
  // to look. One pixel is allowed because these sizes are rounded.
  const overflowing = () =>
    page
      .locator('header, main, .pt-slide, .pt-slide :is(div, section, h2)')
      .evaluateAll((boxes) =>
        boxes
          .filter((box) => box.scrollWidth > box.clientWidth + 1 || box.scrollHeight > box.clientHeight + 1)
          .map((box) => `${box.className} in ${box.closest('[data-steps]')?.getAttribute('data-steps')}`),
      )

  // Otherwise a new text size reaches the slides some frames after they are measured.
  await page.addStyleTag({ content: '* { transition-property: none !important }' })
  for (const screen of [LANDSCAPE, { width: 640, height: 360 }, UPRIGHT]) {
    for (const textSize of ['100%', '130%']) {
      await page.setViewportSize(screen)
      await page.locator('html').evaluate((html, size) => (html.style.fontSize = size), textSize)
      await expect.poll(overflowing, `${screen.width} px, text at ${textSize}`).toEqual([])
      // A resize changes the slides' width, so the guide must also keep its place and not stop
      // between two slides.
      await expect(slideAt(customer, '4/5')).toBeInViewport({ ratio: 0.99 })
    }
  }
})

for (const query of ['', '?LocalTicketId=abc']) {
  test(`"PhysicalTicket${query}" shows a guide without crosses, which closes to the home page`, async ({
    customer,
    page,
  }) => {
    await customer.returns(`/Kestrin/PhysicalTicket${query}`)
    await expect(page.getByRole('banner')).toContainText('1/4')
    expect(await crossesOn(page.getByRole('main'))).toEqual([])

    // The two cases also share out the ways to close: the back key with the useless id, the button
    // without one.
    await (query ? customer.pressesBack() : customer.taps('Fechar'))
    await customer.isOn('HomeScreen')
  })
}
