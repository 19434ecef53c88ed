/*
 * Plays the start of the app as a customer lives it: splash, onboarding, favourites and home page,
 * and the same road when the network, the service, the database or a script fails. The tests act
 * through taps and visible texts, and steer what lies behind the app with endpoint modes on the
 * backend or with requests held in the browser. Holding a request lets a test place its answer
 * exactly before or after some other event. Such routes, and the waiters for requests, have to
 * stand before the app starts, because a request already sent can no longer be caught.
 */
import type { Page } from '@playwright/test'
import type { SimulatorSetup } from '@/platform/phone/simulated/controls'
import type { Customer } from './support/customer'
import { tapsTwice } from './support/double-tap'
import { expect, test } from './support/journey'

/**
 * These paths must match the addresses the app calls, odd spelling included. They serve as keys
 * for the backend's switches and its request log, and SYNC is also made into a URL pattern for
 * holding requests.
 */
const SPLASH_TEST = 'Kestrin/Common/Splash/ActionTestConnection'
const RETRY_TEST = 'Kestrin/Common/AppUnavalilable/ActionTestConnection'
const SYNC = 'Kstrin_MSync/ActionServer_SyncOnSplash'
const ONBOARDING = 'Kstrin_Communications_MCW/Onboarding/Onboarding_MB/DataActionFetchOnboardingItems'
const NO_ACCESS = 'Neste momento não é possível aceder. Por favor tente mais tarde.'
/**
 * Milliseconds, one second more than the three after which a start without an answer counts as
 * unavailable. A splash still standing after this wait is not bound by that limit.
 */
const THREE_SECONDS_AND_MORE = 4000
// Nothing shows when the answer has been stored. A slower machine takes the ordinary way, to the same end.
const TIME_TO_STORE_MS = 1000

/**
 * `fill` replaces what the field held, so a second search does not add to the first.
 */
const searches = (customer: Customer, term: string) => customer.page.getByRole('searchbox').fill(term)
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })

/**
 * Also used in the middle of a journey to start the app anew, as after closing it. What was stored
 * before must then decide where the customer lands.
 */
async function opensApp(customer: Customer, phone?: SimulatorSetup) {
  await customer.starts('/Kestrin/', phone)
  await customer.waitsOutSplash()
}

/** The next request to such an address hangs until the journey lets it through or cuts it off. */
async function holdNext(page: Page, address: string) {
  // The promise runs its executor at once, so `settle` is assigned before the functions below can
  // be called. A promise settles once: after one of the two functions has been called, the other
  // changes nothing.
  let settle: (passes: boolean) => void
  const passes = new Promise<boolean>((resolve) => (settle = resolve))
  // The first request finds 0 and waits for the decision. The second finds 1 and goes straight on,
  // even while the first still hangs, so a retry can overtake the attempt before it.
  let requests = 0
  // Not by `times`: when the last route expires, Playwright lets go of the requests that others hold.
  await page
    .context()
    .route(address, async (route) => (requests++ > 0 || (await passes) ? route.continue() : route.abort()))
  // If neither is called, the first request hangs for the rest of the test.
  return { letThrough: () => settle(true), cutOff: () => settle(false) }
}

test.describe('the first run', () => {
  test('a new customer reads the onboarding, chooses favourites and is home; the next start goes straight there', async ({
    customer,
    page,
    backend,
  }) => {
    await opensApp(customer)
    await customer.sees('Todos os eventos, na palma da mão')
    // The way on to the favourites appears with the last of the four slides, where the button to
    // skip goes away. Going back to the third slide must bring that button back.
    await expect(button(page, 'Avançar para favoritos')).toBeHidden()
    await customer.taps('4 de 4')
    await expect(button(page, 'Saltar')).toBeHidden()
    await customer.taps('3 de 4')
    await expect(button(page, 'Saltar')).toBeVisible()
    await customer.taps('4 de 4')
    await expect(page.locator('.onb img').last()).toBeInViewport()
    await customer.taps('Avançar para favoritos')

    await customer.sees('Pesquise pelas suas equipas favoritas')
    await searches(customer, 'torres de evora')
    await customer.taps('Juntar Torres de Évora aos favoritos')
    // The favourite reaches the backend some time after the tap, so this polls. While no device is
    // known the value is undefined, which fails the length check and is tried again.
    await expect.poll(async () => (await backend.devices())[0]?.favouriteTeams).toHaveLength(1)
    await customer.taps('Avançar para competições')

    await customer.sees('Pesquise pelas suas competições favoritas')
    await searches(customer, 'guadiana')
    await customer.taps('Juntar Aberto do Guadiana aos favoritos')
    // Going back and forward again must lose neither choice. Each page counts its own kind: one
    // team and one competition show as 1 and 1, not as 2.
    await customer.pressesBack()
    await customer.isOn('FavoriteTeams')
    await customer.taps('Favoritos: 1')
    await customer.sees('Torres de Évora')
    await customer.taps('Fechar')
    await customer.taps('Avançar para competições')
    await customer.isOn('FavoriteCompetitions')
    await expect(button(page, 'Favoritos: 1')).toBeVisible()
    await customer.taps('Começar a usar o Kestrin')
    await customer.isOn('HomeScreen')

    // The finished first run must leave nothing behind the home page, so the back key closes the
    // app instead of returning to the favourites.
    await customer.pressesBack()
    await expect.poll(() => customer.phoneCalls('exit')).toHaveLength(1)
    await opensApp(customer)
    await customer.isOn('HomeScreen')
  })

  test('closed halfway, it goes on at the step that was not finished', async ({ customer, page }) => {
    await opensApp(customer)
    await customer.isOn('Onboarding')
    await opensApp(customer)
    // The page of favourite teams has a button of the same name. If the second tap reached it, the
    // customer would skip the teams as well and never see them.
    await tapsTwice(button(page, 'Saltar'), 150)
    await customer.isOn('FavoriteTeams')
    await searches(customer, 'torres de evora')
    await customer.taps('Juntar Torres de Évora aos favoritos')
    await customer.taps('Avançar para competições')
    await customer.isOn('FavoriteCompetitions')

    // Moving on to the competitions does not finish the favourites. A new start goes back to the
    // teams, with the team chosen before still counted, and skipping there ends the whole first
    // run.
    await opensApp(customer)
    await customer.isOn('FavoriteTeams')
    await expect(button(page, 'Favoritos: 1')).toBeVisible()
    await customer.taps('Saltar')
    await customer.isOn('HomeScreen')
  })

  test('a notification tapped before it is over waits for its end', async ({ customer }) => {
    // The tap is delivered together with the start. Its screen must not cut the onboarding short,
    // yet must not be forgotten either: it takes the place of the home page at the end.
    await opensApp(customer, { deliveries: [{ kind: 'tap', screen: 'Simulator', data: {} }] })
    await customer.isOn('Onboarding')
    await customer.taps('Saltar')
    await customer.isOn('FavoriteTeams')
    await customer.taps('Saltar')
    await customer.isOn('Simulator')
  })

  test.describe('with animations', () => {
    test.use({ reducedMotion: 'no-preference' })

    test('a tap misses the page that still slides in', async ({ customer, page }) => {
      await opensApp(customer)
      await customer.taps('Saltar')
      await customer.isOn('FavoriteTeams')
      // Measured before the page changes, because the tap below needs the place where this button
      // was, not the button itself.
      const { x = 0, y = 0, width = 0 } = (await button(page, 'Avançar para competições').boundingBox()) ?? {}
      // `step-start` jumps to the end state at once, while the animation goes on running for 60
      // seconds. The new page thus stands fully in view but still counts as sliding in, which
      // gives the tap below plenty of time.
      await page.addStyleTag({ content: ':root { --calm: 60s; --ease: step-start }' })

      await customer.taps('Avançar para competições')
      await expect(button(page, 'Começar a usar o Kestrin')).toBeInViewport({ ratio: 1 })
      // A raw tap on coordinates, since a locator's tap would wait until its target is stable and
      // ready. It lands 10 pixels below the upper edge of the former button.
      await page.touchscreen.tap(x + width / 2, y + 10)

      // Had it been pressed, the first run would be over.
      await opensApp(customer)
      await customer.isOn('FavoriteTeams')
    })
  })

  test('an onboarding that did not come can be asked for again', async ({ customer, backend }) => {
    // Fails once, so the retry already gets the real answer.
    await backend.endpoint({ path: ONBOARDING, mode: 'fail', times: 1 })
    await opensApp(customer)
    await customer.taps('Tentar novamente')
    await customer.sees('Todos os eventos, na palma da mão')
  })

  test('scrolling a long list of teams brings more', async ({ customer, page }) => {
    await opensApp(customer)
    await customer.taps('Saltar')
    // A term that fits many teams. The first 25 come at once, and bringing the last of them into
    // view loads 20 more, which makes 45.
    await searches(customer, 's de')
    await expect(page.getByRole('listitem')).toHaveCount(25)
    await page.getByRole('listitem').last().scrollIntoViewIfNeeded()
    await expect(page.getByRole('listitem')).toHaveCount(45)
  })
})

test.describe('without a network', () => {
  test('a new phone offers the tickets, and goes through the whole start once the network is back', async ({
    customer,
  }) => {
    await opensApp(customer, { isOnline: false })
    await customer.sees('Sem ligação à internet')
    // A retry that still finds no network ends in a message and leaves the customer on the offline
    // page, from where the tickets can be opened.
    await customer.taps('Tentar novamente')
    await customer.answers(NO_ACCESS, 'Continuar')

    await customer.taps('Consultar bilhetes')
    await customer.isOn('QRCodeList')
    await customer.pressesBack()
    await customer.isOn('Offline')

    await customer.setsNetwork(true)
    // With the network back, the back key leaves the offline page too, and the start then runs in
    // full up to the onboarding.
    await customer.pressesBack()
    await customer.isOn('Onboarding')
  })

  test('the first run goes on at the step where the network went', async ({ customer, page }) => {
    await opensApp(customer)
    await customer.taps('Saltar')
    await customer.taps('Avançar para competições')
    await customer.isOn('FavoriteCompetitions')
    await customer.setsNetwork(false)
    // Losing the network does not change the page by itself here. The next touch does, and the
    // retry then returns to the step that was open.
    await page.getByRole('searchbox').tap()
    await customer.isOn('Offline')
    await customer.setsNetwork(true)
    await customer.taps('Tentar novamente')
    await customer.isOn('FavoriteCompetitions')

    // Without a tap no address is stored.
    await customer.setsNetwork(false)
    await customer.pressesBack()
    await customer.isOn('Offline')
    await customer.setsNetwork(true)
    await customer.taps('Tentar novamente')
    // Back was pressed on the competitions, so the retry must lead to the teams, where that key
    // was going, and not to the page that was left.
    await expect(page.getByText('Escolha as suas equipas')).toBeVisible()

    await customer.setsNetwork(false)
    // A skip made without a network still counts: the retry ends on the home page instead of
    // asking for the teams again.
    await customer.taps('Saltar')
    await customer.isOn('Offline')
    await customer.setsNetwork(true)
    await customer.taps('Tentar novamente')
    await customer.isOn('HomeScreen')
  })

  // Three ways to start while the event list is the page remembered from a lost network. Starting
  // plainly and offline, the retry returns to that list. A link to a screen of its own wins over
  // it, and a start with a network goes home. The last part of the test then starts offline once
  // more and must end at home, which shows that the remembered page is gone in all three cases.
  for (const { link, isOnline, endsAt } of [
    { link: '/Kestrin/', isOnline: false, endsAt: 'EventList' },
    { link: '/Kestrin/Simulator', isOnline: false, endsAt: 'Simulator' },
    { link: '/Kestrin/', isOnline: true, endsAt: 'HomeScreen' },
  ] as const) {
    test(`a new start at ${link} (online: ${isOnline}) ends at ${endsAt}, and the old page is forgotten`, async ({
      customer,
    }) => {
      async function retries() {
        await customer.isOn('Offline')
        await customer.setsNetwork(true)
        await customer.taps('Tentar novamente')
      }

      await customer.returns('/Kestrin/EventList?SelectedModalityId=tennis')
      await customer.setsNetwork(false)
      await customer.taps('Competições')
      await customer.isOn('Offline')
      // The page left behind must be stored before the next start, or there would be nothing to
      // restore.
      await customer.page.waitForTimeout(TIME_TO_STORE_MS)

      await customer.returns(link, { isOnline })
      if (!isOnline) await retries()
      await customer.isOn(endsAt)
      await customer.page.waitForTimeout(TIME_TO_STORE_MS)

      await customer.returns('/Kestrin/', { isOnline: false })
      await retries()
      await customer.isOn('HomeScreen')
    })
  }

  test('a synchronisation that broke off earlier does not spoil the second attempt', async ({ customer, page }) => {
    const firstRun = await holdNext(page, `**/${SYNC}`)
    // Set up before the start, because the request may go out before a later line could listen for
    // it.
    const asked = page.waitForRequest(`**/${SYNC}`)
    await customer.starts()
    await asked
    await customer.setsNetwork(false)
    // The first synchronisation still hangs. This touch without a network leads away from the
    // splash, and the retry then starts a second attempt that the route lets pass.
    await page.getByText('A carregar...').tap()
    await customer.isOn('Offline')
    await customer.setsNetwork(true)
    await customer.taps('Tentar novamente')
    await customer.isOn('Splash')

    // Collected from before the first attempt is cut off. Checking the last page alone would miss
    // a short visit to the unavailable screen on the way to the onboarding.
    const addresses: string[] = []
    page.on('framenavigated', (frame) => addresses.push(frame.url()))
    firstRun.cutOff()
    await customer.isOn('Onboarding')
    expect(addresses.join()).not.toContain('AppUnavalilable')
  })
})

test.describe('without the service', () => {
  test('each retry says so until the service is back, and a new customer then gets the onboarding', async ({
    customer,
    page,
    backend,
  }) => {
    await backend.endpoint({ path: SYNC, mode: 'fail' })
    await opensApp(customer)
    await customer.sees('O kestrin neste momento não está disponivel.')

    await customer.taps('Tentar novamente')
    // The back key, pressed while the retry is running, must not start another one. The log below
    // therefore holds exactly one connection test.
    await customer.pressesBack()
    await customer.answers(NO_ACCESS, 'Continuar')
    expect((await backend.requests()).filter(({ path }) => path === RETRY_TEST)).toHaveLength(1)

    // The yes of the retry before counts no more.
    await backend.endpoint({ path: SYNC, mode: 'ok' })
    // The synchronisation works again, but this one test answers late, so the retry must still end
    // in refusal. The delay is used up by then, and the last retry gets through.
    await backend.endpoint({ path: RETRY_TEST, mode: 'late', times: 1 })
    await customer.taps('Tentar novamente')
    // While a retry runs, the way to the tickets is not offered.
    await expect(button(page, 'Consultar bilhetes')).toBeHidden()
    await customer.answers(NO_ACCESS, 'Continuar')

    await customer.taps('Consultar bilhetes')
    await customer.isOn('QRCodeList')
    await customer.pressesBack()
    await customer.isOn('AppUnavalilable')

    await customer.taps('Tentar novamente')
    await customer.isOn('Onboarding')
  })

  test('a server slower than three seconds reads as unavailable, until its answer comes after all', async ({
    customer,
    page,
    backend,
  }) => {
    await customer.returns()
    await backend.endpoint({ path: SPLASH_TEST, mode: 'late' })
    const sync = await holdNext(page, `**/${SYNC}`)
    await opensApp(customer)
    await customer.isOn('AppUnavalilable')
    // The late answer alone moves the app on. No tap follows, and the customer gets from the
    // unavailable screen to the home page.
    sync.letThrough()
    await customer.isOn('HomeScreen')
  })

  test('an answer that comes just while the splash gives up needs no retry', async ({ customer, page, backend }) => {
    await customer.returns()
    await backend.endpoint({ path: SPLASH_TEST, mode: 'late' })
    const sync = await holdNext(page, `**/${SYNC}`)
    // Holding the script of the unavailable screen stretches a very short moment: the splash has
    // already given up, but the next screen cannot show yet. The answer is let through within it
    // and given time to be stored before the screen may load.
    const nextScreen = await holdNext(page, '**/AppUnavalilable-*.js')
    const givesUp = page.waitForRequest('**/AppUnavalilable-*.js')
    await customer.starts()
    await givesUp
    sync.letThrough()
    await page.waitForTimeout(TIME_TO_STORE_MS)
    nextScreen.letThrough()
    await customer.isOn('HomeScreen')
  })

  test('a page reloaded on the unavailable screen goes home when the service is back', async ({ customer }) => {
    await customer.returns('/Kestrin/AppUnavalilable')
    await customer.isOn('HomeScreen')
  })
})

test('a slow database keeps the splash up for as long as it takes', async ({ customer, page }) => {
  // The worker's script is held, so the database cannot open. The progress must stay at 0 and the
  // limit of three seconds must not apply, since the wait has nothing to do with the server.
  const database = await holdNext(page, '**/browser-worker*')
  await customer.starts()
  await customer.sees('A carregar...')
  await page.waitForTimeout(THREE_SECONDS_AND_MORE)
  await customer.isOn('Splash')
  await expect(page.getByRole('progressbar')).toHaveAttribute('aria-valuenow', '0')
  database.letThrough()
  await customer.waitsOutSplash()
  await customer.isOn('Onboarding')
})

for (const [what, file, advice] of [
  ['a database that will not open', 'browser-worker', /poderá reinstalar a aplicação/],
  ["a file of the app's that does not load", 'services', /reinicie a aplicação\.$/],
] as const)
  test(`${what} is told, and the next attempt starts the app`, async ({ customer, page }) => {
    const request = await holdNext(page, `**/${file}*`)
    // Decided before the start, so the first request fails as soon as it is made. The one after
    // the retry is let through.
    request.cutOff()
    await customer.starts()
    await expect(page.getByRole('alert').getByRole('paragraph')).toHaveText(advice)
    await customer.taps('Tentar novamente')
    await customer.waitsOutSplash()
    await customer.isOn('Onboarding')
  })
