/*
 * Drives the app through things that depend on the browser, the address or the build: an offline
 * reload, plain http, the production start, the build's description of itself and a desktop
 * window. The tests share no state. Service workers and desktop settings are set per describe
 * block, so they do not reach the tests outside it.
 */
import { expect, test, testOfMode } from './support/journey'
import { makesQRCode, scan } from './support/qr-codes'
import { opensSimulator, putTickets } from './support/tickets'

test.describe('with the service worker', () => {
  test.use({ serviceWorkers: 'allow' })

  test('I reload without any network and still show my QR code', async ({ customer, backend, page, context }) => {
    const [[win] = []] = await putTickets({ customer, backend }, [{ odds: [2, 3] }])
    await opensSimulator(customer)
    await makesQRCode(customer)
    // The first load can run before the worker controls the page. Going offline before that would
    // leave the reload with nothing to answer it.
    await page.waitForFunction(() => navigator.serviceWorker.controller)

    const livePage = await context.newPage()
    // Even with a worker active in this context, this address must be answered by the network.
    expect((await livePage.goto('/sample/live'))?.fromServiceWorker()).toBe(false)
    await livePage.close()

    await context.setOffline(true)
    expect((await page.reload())?.fromServiceWorker()).toBe(true)
    await customer.isOn('Offline')
    await customer.taps('Consultar bilhetes')
    // Scans a screenshot, so the code must be readable as drawn. Polling allows for the time it
    // takes to appear.
    await expect.poll(async () => scan(await page.screenshot())).toContain(win?.outcome)
  })
})

test('at a plain http address I get through the first start, and the log says that nothing is kept', async ({
  customer,
  page,
  context,
  baseURL,
}) => {
  const PLAIN = 'http://office.test:5173'
  // The browser keeps the plain http address, which is not a secure context, while the content
  // comes from baseURL. The origin header is rewritten too, so the server sees its own address.
  await context.route(`${PLAIN}/**`, async (route, request) => {
    const headers = { ...request.headers(), origin: String(baseURL) }
    await route.fulfill({ response: await route.fetch({ url: request.url().replace(PLAIN, headers.origin), headers }) })
  })
  // Armed before the start, because the line may be logged while the page loads.
  const logged = page.waitForEvent('console', (line) => line.text().includes('no storage'))
  await customer.starts(`${PLAIN}/Kestrin/`)
  await logged
  await customer.skipsFirstRun()
  // Requests may still be inside the handler when the test ends, and their errors must not fail
  // it.
  await context.unrouteAll({ behavior: 'ignoreErrors' })
})

testOfMode('production')('the build for browsers leads a new customer to the home page', async ({ customer, page }) => {
  await page.goto('/')
  await customer.skipsFirstRun()
  await expect(page.locator('.odd').first()).toBeVisible()
  expect(await page.evaluate(() => 'simulator' in window)).toBe(false)
})

test('the build says what it holds', async ({ customer, page }) => {
  await customer.starts()
  const reply = await page.request.get(new URL('/Kestrin/moduleservices/moduleinfo?cached', page.url()).href)
  const script = await page.locator('script[type=module][src]').first().getAttribute('src')
  expect(await reply.json()).toMatchObject({
    fileVersions: { [script ?? '']: expect.stringMatching(/^\?\S+/) },
    addresses: { startPage: expect.arrayContaining(['/Kestrin/Simulator']) },
    data: { localTables: expect.arrayContaining(['LocalTicket']) },
  })
})

test.describe('at a desk', () => {
  test.use({ viewport: { width: 1440, height: 900 }, isMobile: false, hasTouch: false })

  test('the app is a column, and my mouse turns a carousel without betting on the odd it holds', async ({
    customer,
    page,
  }) => {
    await customer.returns()
    await customer.isOn('HomeScreen')
    // Centred column: (1440 - 430) / 2 = 505.
    expect(await page.locator('.page').boundingBox()).toEqual({ x: 505, y: 0, width: 430, height: 900 })

    const featured = page.locator('.carousel').first()
    const odd = featured.getByRole('button', { pressed: false }).filter({ hasText: '3,40' }).first()
    await odd.hover()
    const { x = 0, y = 0 } = (await odd.boundingBox()) ?? {}
    await page.mouse.down()
    // Drags 60 pixels past the odd's left edge in six moves, so the carousel sees a drag and not
    // one jump.
    await page.mouse.move(x - 60, y, { steps: 6 })
    await page.mouse.up()
    await expect(featured.getByRole('button', { name: /^2 de/ })).toHaveAttribute('aria-current', 'true')

    await featured.getByRole('button', { name: /^1 de/ }).click()
    // The locator asks for an unpressed button and is resolved again here, so a bet placed by the
    // drag would stop it from matching this odd.
    await odd.click()
    await expect(featured.locator('.is-active-bet')).toHaveCount(1)
  })
})
