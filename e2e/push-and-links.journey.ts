/*
 * Hands simulated push messages and links to the app at different moments and checks which page
 * opens and what lies behind it. Messages reach an open app through the simulator in the page, or
 * are given along at the start. Where the splash must last, the back end's first sync is held up
 * until it is reset.
 */
import type { PushDelivery } from '@/platform/phone/phone'
import type { Customer } from './support/customer'
import { skipFirstRun } from './support/first-run'
import { expect, test } from './support/journey'

const TENNIS = '/Kestrin/EventList?SelectedModalityId=tennis'
/**
 * Screen and data together must lead to the same page as the TENNIS address.
 */
const tapOnTennis: PushDelivery = { kind: 'tap', screen: 'EventList', data: { SelectedModalityId: 'tennis' } }

/**
 * The message goes in as an argument because the function runs in the page, where the test's own
 * variables do not exist.
 */
const gets = ({ page }: Customer, delivery: PushDelivery) =>
  page.evaluate((message) => window.simulator.deliver(message), delivery)

test('an alert that reaches the open app is shown, counted on the bell and leads to its page', async ({
  customer,
  page,
}) => {
  await customer.returns(TENNIS)
  await customer.sees('Calendário')
  const badge = page.locator('.header .badge')
  await expect(badge).toBeHidden()
  // The wide dates keep the alert active whenever the test runs. Of the data only AlertId may end
  // up in the address, as the check further down shows.
  const goal: PushDelivery = {
    kind: 'notification',
    title: 'Golo do Vitória',
    body: '1 - 0, aos 23 minutos',
    image: '',
    deepLink: '/Kestrin/AlertDetail',
    data: {
      NotificationTopic: 'EventAlert',
      AlertId: '9001',
      ActivationDateTime: '2020-01-01T00:00:00Z',
      DeActivationDateTime: '2099-01-01T00:00:00Z',
    },
  }

  await gets(customer, goal)
  await expect(page.getByRole('dialog', { name: goal.title })).toContainText(goal.body)
  await expect(badge).toHaveText('1')
  // With the dialog open, back closes just that; the unchanged address shows that the page beneath
  // was not left.
  await customer.pressesBack()
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(page).toHaveURL(TENNIS)

  // The first dialog is gone, so the alert is delivered again to test its button.
  await gets(customer, goal)
  await customer.taps('Open screen')
  await expect(page).toHaveURL('/Kestrin/AlertDetail?AlertId=9001')
  await expect(page.getByRole('dialog')).toBeHidden()
})

test("a tapped notification opens none but the app's own screens, with none but their own inputs", async ({
  customer,
  page,
}) => {
  await customer.returns()
  await customer.isOn('HomeScreen')
  // None of these may open: no screen, an unknown one, two foreign addresses, and the splash. The
  // loop checks nothing itself; the single back press to home at the end shows that none of them
  // left a page behind.
  for (const screen of ['', 'Nowhere', 'https://example.org/Kestrin/Alerts', '//example.org', 'Splash']) {
    await gets(customer, { kind: 'action', screen, data: { AlertId: '1' } })
  }
  // The "&" and "#" must arrive encoded, or they would cut the value short in the address. "Other"
  // is dropped because the screen has no such input.
  await gets(customer, { kind: 'tap', screen: 'EventFilter', data: { ModalityId: 'a&b#c', Other: '1' } })
  await expect(page).toHaveURL('/Kestrin/EventFilter?ModalityId=a%26b%23c')
  await customer.pressesBack()
  await customer.isOn('HomeScreen')
})

test('a notification tapped at a cold start waits for the splash, then opens its page', async ({
  customer,
  backend,
  context,
  page,
}) => {
  await skipFirstRun(context)
  await backend.endpoint({ path: 'Kstrin_MSync/ActionServer_SyncOnSplash', mode: 'late', delay: 60_000 })
  await customer.starts('/Kestrin/', { deliveries: [tapOnTennis] })
  // Waits until the sync has really been asked for, so the splash is known to be held by it when
  // it is checked.
  await expect.poll(async () => (await backend.requests()).map(({ path }) => path).join()).toContain('SyncOnSplash')
  await customer.isOn('Splash')

  await backend.reset()
  await expect(page).toHaveURL(TENNIS)
  await customer.sees('Calendário')
})

test('a notification that came during the splash is closed by the back key, and the app stays', async ({
  customer,
  backend,
  context,
  page,
}) => {
  await skipFirstRun(context)
  await backend.endpoint({ path: 'Kstrin_MSync/ActionServer_SyncOnSplash', mode: 'late', delay: 60_000 })
  await customer.starts()
  await gets(customer, { kind: 'notification', title: 'Golo', body: '1 - 0', image: '', deepLink: '', data: {} })
  await expect(page.getByRole('dialog')).toBeVisible()
  await backend.reset()
  await customer.waitsOutSplash()
  await customer.isOn('HomeScreen')

  await customer.pressesBack()
  await expect(page.getByRole('dialog')).toBeHidden()
  // Home has nothing behind it, so a back press that missed the dialog would have closed the app.
  expect(await customer.phoneCalls('exit')).toEqual([])
})

test('a link that comes during the first run opens when that is over, with home behind it', async ({
  customer,
  page,
}) => {
  await customer.starts()
  await customer.isOn('Onboarding')
  // The link arrives before the two first-run pages are done. It must wait for both, and home must
  // be put beneath it.
  await page.evaluate((address) => window.simulator.openLink(address), TENNIS)
  await customer.taps('Saltar')
  await customer.isOn('FavoriteTeams')
  await customer.taps('Saltar')
  await expect(page).toHaveURL(TENNIS)
  await customer.pressesBack()
  await customer.isOn('HomeScreen')
})

test('a tap outlasts a start that fails, and a look at the stored tickets', async ({ customer, backend, page }) => {
  // With every answer failing the app cannot start. The tapped notification must be kept through
  // the visit to the tickets and open after the retry succeeds.
  await backend.endpoint({ path: '*', mode: 'fail' })
  await customer.returns('/Kestrin/', { deliveries: [tapOnTennis] })
  await customer.taps('Consultar bilhetes')
  await customer.isOn('QRCodeList')
  await customer.pressesBack()
  await customer.isOn('AppUnavalilable')

  await backend.reset()
  await customer.taps('Tentar novamente')
  await expect(page).toHaveURL(TENNIS)
})
