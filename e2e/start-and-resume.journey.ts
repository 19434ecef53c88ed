/*
 * Checks what the app asks of its back end and of the phone while it starts and when it returns to
 * the foreground. Where a journey needs special answers at the start, it sets them by path before
 * the app opens, since the calls in question go out during the splash. Afterwards it compares the
 * screen reached with the requests that the back end listed and the calls that the simulated phone
 * recorded.
 */
import type { SimulatorSetup } from '@/platform/phone/simulated/controls'
import type { TestSwitches } from '../backend/test-switches-client'
import type { Customer } from './support/customer'
import { skipFirstRun } from './support/first-run'
import { expect, test } from './support/journey'

const resumes = ({ page }: Customer) => page.evaluate(() => window.simulator.resume())

test('the start holds the screen upright, registers the phone and switches analytics on', async ({
  customer,
  backend,
}) => {
  await customer.returns('/Kestrin/', { platform: 'iOS' })
  await customer.isOn('HomeScreen')
  // The result is a list of calls, each a list of inputs, so `[[true]]` means one call with
  // `true`. It is polled because nothing on the screen tells when the call is made.
  await expect.poll(() => customer.phoneCalls('analytics.setEnabled')).toEqual([[true]])
  expect(await customer.phoneCalls('orientation.lock')).toEqual([['portrait']])
  expect(await backend.devices()).toMatchObject([{ platform: 2 }])
})

test.describe("the home page's calls", () => {
  const START_UP = 'Kstrin_MSync/ActionServer_SyncOnSplash'
  const askedForEvents = async (backend: TestSwitches) =>
    (await backend.requests()).filter(({ path }) => path.endsWith('GetNextEvents')).map(({ inputs }) => inputs)
  const seesEvents = ({ page }: Customer) =>
    expect(page.getByLabel('Próximos Eventos').locator('.odd').first()).toBeVisible()

  test('go out while the splash waits, and only once', async ({ customer, backend, context }) => {
    await skipFirstRun(context)
    // The delay holds the splash up long enough to look at it. The first run is skipped by hand
    // and `starts` is used, because `returns` would wait until the splash has gone.
    await backend.endpoint({ path: START_UP, mode: 'late', delay: 4000 })
    await customer.starts()
    await expect.poll(() => askedForEvents(backend)).toHaveLength(1)
    await customer.isOn('Splash')
    await seesEvents(customer)
    // As Android does.
    await resumes(customer)
    expect(await askedForEvents(backend)).toHaveLength(1)
  })

  test('go out again for favourite teams that the start has brought', async ({ customer, backend }) => {
    const LocalTeamFavoriteList = [{ GlobalId: 'T1', Label: 'Lagoa', ModalityId: 'football' }]
    const outputs = { SyncFavoriteTeams: { LocalTeamFavoriteList } }
    await backend.endpoint({ path: START_UP, mode: 'answer', outputs })
    await customer.returns()
    await seesEvents(customer)
    // Only the last request counts: an earlier one may have gone out before the start brought T1.
    expect((await askedForEvents(backend)).at(-1)?.FavoriteTeamsList).toContain('T1')
  })

  test('go out again after a start that failed: its odds are old', async ({ customer, backend }) => {
    // Longer than the 45 seconds that `returns` waits for the splash to go, so this call is still
    // open when the failed connection test ends the start.
    await backend.endpoint({ path: START_UP, mode: 'late', delay: 60_000 })
    await backend.endpoint({ path: 'Kestrin/Common/Splash/ActionTestConnection', mode: 'fail' })
    await customer.returns()
    await customer.isOn('AppUnavalilable')
    expect(await askedForEvents(backend)).toHaveLength(1)
    // Lets the start's call go, and empties the list of requests.
    await backend.reset()
    await seesEvents(customer)
    // One since the reset, and so the second of this journey.
    expect(await askedForEvents(backend)).toHaveLength(1)
  })

  test('are not made when the start leads elsewhere', async ({ customer, backend }) => {
    await customer.returns('/Kestrin/Simulator')
    await customer.isOn('Simulator')
    expect(await askedForEvents(backend)).toEqual([])
  })
})

/**
 * Each key completes a test's title, and each value is the phone that the test starts with.
 */
const poorPhones: Record<string, SimulatorSetup> = {
  'Play services': { hasPlayServices: false },
  'push messages': { missing: ['push'] },
  analytics: { missing: ['analytics'] },
  'a working push service': { failing: ['push.token', 'analytics.setScreen'] },
  'any facility': { missing: ['bridge'] },
}
for (const [lacking, phone] of Object.entries(poorPhones)) {
  test(`without ${lacking} the app still starts`, async ({ customer }) => {
    await customer.returns('/Kestrin/', phone)
    await customer.isOn('HomeScreen')
    await customer.taps('Eventos')
    await customer.isOn('EventList')
  })
}

test('without a back end the app starts as far as the stored tickets', async ({ customer, backend }) => {
  await backend.endpoint({ path: '*', mode: 'fail' })
  // The failing back end does not stop the skipping of the first run, whose window answers its own
  // calls.
  await customer.returns()
  await customer.isOn('AppUnavalilable')
  await customer.taps('Consultar bilhetes')
  await customer.isOn('QRCodeList')
})

test('back in the foreground, a ticket whose event was withdrawn is gone; without a network nothing happens', async ({
  customer,
  backend,
  page,
}) => {
  const { code } = (await backend.cases()).steady
  await customer.returns(`/Kestrin/EventDetail?ModalityId=football&EventCode=${code}`)
  await page.locator('.odd').first().tap()
  await customer.sees('Bilhete 1')
  await backend.event({ code, state: 'withdrawn' })

  await customer.setsNetwork(false)
  // Listens before the resume, or the line could pass unheard. With nothing to see on the screen,
  // this line is the sign that the resume was dealt with.
  const logged = page.waitForEvent('console', (line) => line.text().includes('OnApplicationResume'))
  await resumes(customer)
  await logged
  await customer.isOn('EventDetail')
  await customer.sees('Bilhete 1')
  // `count` looks once, whereas `toHaveCount(0)` would also pass after a toast had come and gone.
  expect(await page.locator('.toast').count()).toBe(0)

  await customer.setsNetwork(true)
  await resumes(customer)
  await expect(page.getByText('Bilhete 1')).toBeHidden()
  await customer.isOn('EventDetail')
})
