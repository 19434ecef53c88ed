/*
 * Drives the app as a customer would and checks where navigation ends up: which screen shows,
 * which address is set and when the phone is asked to exit. Two helpers frame many of the tests:
 * one enters the football list from the start, the other shows that the history is used up because
 * a back press now yields the first exit call. A single history entry too many or too few
 * therefore makes a test fail. The offline tests switch the network off, expect the offline
 * screen, switch it on again and retry before they count the way back.
 */
import type { Customer } from './support/customer'
import { spotOf, tapsAt, tapsTwice } from './support/double-tap'
import { expect, test } from './support/journey'
import { pullDown } from './support/pull'

/**
 * Serves both as the expected address, which Playwright resolves against the base URL, and as the
 * link handed to the app, so it is a path without an origin.
 */
const FOOTBALL = '/Kestrin/EventList?SelectedModalityId=football'

/**
 * Reaches the list through the bar and not by its address, so home lies beneath it. Callers rely
 * on that when they expect one back press to lead from the list to home.
 */
async function opensFootball(customer: Customer) {
  await customer.returns()
  await customer.taps('Eventos')
  await customer.isOn('EventList')
  await expect(customer.page).toHaveURL(FOOTBALL)
}

async function closesTheAppWithBack(customer: Customer) {
  // Must come before the key press: it proves that no earlier back press has asked to exit
  // already, so the one call found below belongs to this press.
  expect(await customer.phoneCalls('exit')).toEqual([])
  await customer.pressesBack()
  await expect.poll(() => customer.phoneCalls('exit')).toHaveLength(1)
}

test('the bar leads through the sections, the back key retraces them and then closes the app', async ({ customer }) => {
  await opensFootball(customer)
  // The list is open already, so this second tap must add no history entry. The loop below expects
  // EventList just once between AditionalOptions and HomeScreen.
  await customer.taps('Eventos')
  await customer.taps('Mais')
  await customer.isOn('AditionalOptions')
  await customer.taps('Início')
  await customer.isOn('HomeScreen')

  for (const screen of ['AditionalOptions', 'EventList', 'HomeScreen'] as const) {
    await customer.pressesBack()
    await customer.isOn(screen)
  }
  await closesTheAppWithBack(customer)
  // Each recorded call is its list of arguments, and the screen is reported by its path without
  // the query.
  expect(await customer.phoneCalls('analytics.setScreen')).toContainEqual(['/Kestrin/EventList'])
})

test('a double tap on the back arrow goes back one page', async ({ customer, page }) => {
  await opensFootball(customer)
  await customer.taps('Simulador')
  await customer.isOn('Simulator')
  // Both clicks run in one script turn, so no timer and no fresh lookup of the arrow comes between
  // them. If both counted, the way would lead from Simulator past EventList to HomeScreen.
  await page.getByRole('button', { name: 'Voltar', exact: true }).evaluate((arrow: HTMLElement) => {
    arrow.click()
    arrow.click()
  })
  await customer.isOn('EventList')
  await customer.pressesBack()
  await customer.isOn('HomeScreen')
  await closesTheAppWithBack(customer)
})

test.describe('with animations', () => {
  test.use({ reducedMotion: 'no-preference' })

  test('whoever begins to tap while the page still slides in, and taps on and on, is heard', async ({
    customer,
    page,
  }) => {
    const arrow = page.getByRole('button', { name: 'Voltar', exact: true })
    await customer.returns()
    await customer.taps('Simulador')
    await customer.isOn('Simulator')
    // The arrow is measured while the page stands still. On the second visit the taps go to this
    // fixed spot, because the arrow itself is still moving then.
    const spot = await spotOf(arrow)
    await customer.tapsOn(arrow)
    await customer.isOn('HomeScreen')

    await customer.taps('Simulador')
    // Waits for the address alone, so that the taps can begin before the screen has settled.
    await expect(page).toHaveURL(/Simulator/)
    // Twelve offsets, 0, 150, 300 and so on up to 1650, so that tapping starts early and goes on.
    const onAndOn = [...Array(12).keys()].map((tap) => tap * 150)
    await tapsAt(page, spot, onAndOn)
    await customer.isOn('HomeScreen')
  })
})

test('a tap without a network shows the offline screen alone; the retry returns to the page, and back goes on from there', async ({
  customer,
  page,
}) => {
  await opensFootball(customer)
  await customer.setsNetwork(false)
  await customer.taps('Mais')
  await customer.isOn('Offline')

  // The stored codes must open from the offline screen, and back must return to that screen, not
  // to the list behind it.
  await customer.taps('Consultar bilhetes')
  await customer.isOn('QRCodeList')
  await customer.pressesBack()
  await customer.isOn('Offline')

  await customer.setsNetwork(true)
  await customer.taps('Tentar novamente')
  // The retry shows the page on which the tap was made, not the one the tap asked for; the missing
  // analytics entry below confirms that AditionalOptions never opened.
  await customer.isOn('EventList')
  await expect(page).toHaveURL(FOOTBALL)
  expect(await customer.phoneCalls('analytics.setScreen')).not.toContainEqual(['/Kestrin/AditionalOptions'])

  await customer.pressesBack()
  await customer.isOn('HomeScreen')
  await closesTheAppWithBack(customer)
})

// Each entry becomes a test of its own. The double tap must count once: a second step back would
// pass AditionalOptions, and the retry would then show HomeScreen.
for (const [way, goesBack] of Object.entries({
  'the back arrow': (customer: Customer) => customer.taps('Voltar'),
  'a double tap on the back arrow': ({ page }: Customer) => tapsTwice(page.getByRole('button', { name: 'Voltar' })),
  'the back key': (customer: Customer) => customer.pressesBack(),
  "the browser's back": ({ page }: Customer) => page.goBack(),
}))
  test(`${way} without a network leads to the page before, and drops none`, async ({ customer }) => {
    await customer.returns()
    await customer.taps('Mais')
    await customer.isOn('AditionalOptions')
    await customer.taps('FAQs')
    await customer.isOn('FAQs')
    await customer.setsNetwork(false)
    await goesBack(customer)
    await customer.isOn('Offline')

    await customer.setsNetwork(true)
    await customer.taps('Tentar novamente')
    await customer.isOn('AditionalOptions')
    await customer.pressesBack()
    await customer.isOn('HomeScreen')
    await closesTheAppWithBack(customer)
  })

test('an odd tapped just as the network went is on the ticket', async ({ customer, backend, page }) => {
  const { code } = (await backend.cases()).steady
  await customer.returns(`/Kestrin/EventDetail?ModalityId=football&EventCode=${code}`)
  // A locator looks its element up anew at each use, so the same constant serves after the offline
  // screen has replaced the page and the retry has brought it back.
  const odd = page.locator('button.odd').first()
  await expect(odd).toBeVisible()
  await customer.setsNetwork(false)
  await odd.tap()
  await customer.isOn('Offline')

  await customer.setsNetwork(true)
  await customer.taps('Tentar novamente')
  await customer.sees('Bilhete 1')
  await expect(odd).toHaveAttribute('aria-pressed', 'true')
})

test('the paper-ticket guide stays without a network', async ({ customer, page }) => {
  await customer.returns()
  await customer.isOn('HomeScreen')
  await customer.setsNetwork(false)
  await page.evaluate(() => window.simulator.openLink('/Kestrin/PhysicalTicket?LocalTicketId=1'))
  await customer.isOn('PhysicalTicket')
  // A tap elsewhere brings up the offline screen, so the guide is tapped too. The analytics check
  // at the end also catches an offline screen that showed only briefly.
  await page.getByRole('main').tap()
  await customer.setsNetwork(true)
  await customer.pressesBack()
  await customer.isOn('HomeScreen')
  expect(await customer.phoneCalls('analytics.setScreen')).not.toContainEqual(['/Kestrin/Offline'])
})

test('a page that comes without a network gives way to the offline screen, with no error on it', async ({
  customer,
  page,
}) => {
  await customer.returns()
  await customer.isOn('HomeScreen')
  await customer.setsNetwork(false)
  // The wait has to be set up before the link opens, or the message could pass unheard.
  const failed = page.waitForEvent('console', (line) => line.text().includes('There is no network'))
  await page.evaluate((address) => window.simulator.openLink(address), FOOTBALL)
  await failed
  await customer.isOn('Offline')
  expect(await page.locator('.toast').count()).toBe(0)

  await customer.setsNetwork(true)
  await customer.taps('Tentar novamente')
  // The football page never got its data, so the retry falls back to home, and one back press then
  // closes the app.
  await customer.isOn('HomeScreen')
  await closesTheAppWithBack(customer)
})

test('a pull asks again; the ring ends when that fails; without a network it leads to the offline screen', async ({
  customer,
  backend,
  page,
}) => {
  const { code } = (await backend.cases()).steady
  await customer.returns(`/Kestrin/EventDetail?ModalityId=football&EventCode=${code}`)
  await expect(page.locator('.odd').first()).toBeVisible()
  const ring = page.getByRole('status', { name: 'A atualizar' })

  // The minute's delay holds the refresh open long enough for the ring to be seen; after the reset
  // the ring has to go.
  await backend.endpoint({ path: '*', mode: 'late', delay: 60_000 })
  await pullDown(page)
  await expect(ring).toBeVisible()
  await backend.reset()
  await expect(ring).toBeHidden()

  await backend.endpoint({ path: '*', mode: 'fail' })
  await pullDown(page)
  await customer.sees('Aconteceu um erro ao processar o seu pedido')
  await expect(ring).toBeHidden()

  await customer.setsNetwork(false)
  await pullDown(page)
  await customer.isOn('Offline')
})
