/*
 * Follows a customer through the alerts: the list, the bell's count, swipes, bulk actions, pushes,
 * and the switches that subscribe the phone to topics. The backend is told which alerts exist and
 * which endpoints fail, and `window.simulator` stands for the phone, delivering pushes and
 * recording calls. The tests of the switches lose, delay or withhold the server's answer and then
 * compare three places that must agree: server, phone and switch.
 */
import type { Locator, Page } from '@playwright/test'
import type { PushDelivery } from '@/platform/phone/phone'
import { deferred } from '@/testing/deferred'
import type { Customer } from './support/customer'
import { tapsTwice } from './support/double-tap'
import { drag } from './support/drag'
import { expect, test } from './support/journey'
import { pullDown } from './support/pull'

const BODY = 'Kstrin_Communications_MCW/Alerts/AlertDetail_MB/DataActionGetRichtext'
const SYNC = 'Kstrin_MSync/ActionServer_SyncOnNotificationScreen'
const TIMING = 'Kstrin_Event_MCS/ActionGetNotificationValues'
const TOPIC_SWITCH = 'Kstrin_Communications_MCW/ActionDevice_UpdateIsTopicsSubscribed'
const TOPIC_HELD = 'Kstrin_Communications_MCW/NotifConfiguration/NotificationsConfig_MB/DataActionGetNotificationTopics'
/**
 * An alert with these dates is active whenever the tests run.
 */
const ALWAYS = { ActivationDateTime: '2020-01-01T00:00:00Z', DeActivationDateTime: '2099-01-01T00:00:00Z' }

const rows = (page: Page) => page.getByRole('main').getByRole('listitem')
const row = (page: Page, title: string) => rows(page).filter({ hasText: title })
const unread = (page: Page) => rows(page).filter({ hasText: 'Por ler' })
const tick = (page: Page, name: string) => page.getByRole('checkbox', { name }).tap()

/**
 * The count is part of the bell's name, so this also waits until the app knows how many are
 * unread. A test that adds alerts beforehand has to pass its own number.
 */
async function opensAlerts(customer: Customer, count = 4) {
  await customer.returns()
  await customer.taps(`Notificações, ${count} por ler`)
  await customer.isOn('Alerts')
}

/**
 * The finger goes down near the right edge, 30 px below the row's top, and moves left by
 * `distance`, given as a positive number. 120 uncovers the bin, 300 goes all the way.
 */
async function swipeLeft(target: Locator, distance: number) {
  const box = await target.boundingBox()
  await drag(target.page(), { x: 350, y: (box?.y ?? 0) + 30 }, { x: -distance })
}

test('a customer reads an alert, follows its link, and the bell counts one less', async ({ customer, page }) => {
  await opensAlerts(customer)
  await expect(unread(page)).toHaveCount(4)
  await page.getByText('Evento adiado').tap()
  await customer.isOn('AlertDetail')
  await expect(page.getByRole('heading', { name: 'Evento adiado' })).toBeVisible()
  // Set on the context, the route also holds for a new page that the link might open, so nothing
  // goes out to the network.
  await page.context().route('https://example.org/', (route) => route.fulfill({ body: '' }))
  await customer.taps('Ler o comunicado')
  await expect.poll(async () => (await customer.phoneCalls('browser.open'))[0]?.[0]).toBe('https://example.org/')

  await customer.pressesBack()
  await customer.isOn('Alerts')
  await expect(unread(page)).toHaveCount(3)
  await customer.taps('Voltar')
  await customer.isOn('HomeScreen')
  await expect(page.getByRole('img', { name: 'Notificações, 3 por ler' })).toBeVisible()
})

test('an alert is swiped away: by its bin, or all the way', async ({ customer, page }) => {
  await opensAlerts(customer)
  const bin = page.getByRole('button', { name: 'Apagar: Evento adiado' })
  await swipeLeft(row(page, 'Evento adiado'), 120)
  await expect(bin).toBeInViewport({ ratio: 0.99 })
  // On an open row a tap only closes it. The customer must still be on the list afterwards, not in
  // the alert.
  await row(page, 'Evento adiado').tap()
  await expect(bin).not.toBeInViewport({ ratio: 0.05 })
  await customer.isOn('Alerts')

  await swipeLeft(row(page, 'Evento adiado'), 120)
  await bin.tap()
  await customer.answers('Pretende apagar a notificação selecionada?', 'Sim')
  await expect(rows(page)).toHaveCount(3)

  // The long swipe brings the question by itself, with no tap on the bin.
  await swipeLeft(row(page, 'Alteração de horário'), 300)
  await customer.answers('Pretende apagar a notificação selecionada?', 'Sim')
  await expect(rows(page)).toHaveText([/Manutenção programada/, /Novos tipos de aposta/])
})

test('several alerts are marked as read, then all are deleted', async ({ customer, page }) => {
  await opensAlerts(customer)
  await customer.taps('Selecionar')
  await tick(page, 'Evento adiado')
  await tick(page, 'Alteração de horário')
  // The first alert moves up to where the button was.
  await tapsTwice(page.getByRole('button', { name: 'Marcar como lidas' }), 150)
  // Had the second tap reached the alert underneath, the list would be gone or a third alert would
  // be read.
  await expect(page.getByRole('checkbox')).toHaveCount(0)
  await expect(unread(page)).toHaveText([/Manutenção programada/, /Novos tipos de aposta/])

  await customer.taps('Selecionar')
  await tick(page, 'Selecionar todas')
  await customer.taps('Apagar')
  await customer.answers('Pretende apagar as notificações selecionadas?', 'Não')
  // Four alerts and the box for all of them make five: a no keeps the selection.
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(5)
  await customer.taps('Apagar')
  await customer.answers('Pretende apagar as notificações selecionadas?', 'Sim')
  await customer.sees('Não tem notificações')
  // With the last alert gone the list has also left its selecting mode.
  await expect(page.getByRole('button', { name: 'Selecionar', exact: true })).toBeVisible()
})

test('new alerts come by a pull and by push; a pull that fails leaves the list', async ({
  customer,
  backend,
  page,
}) => {
  await opensAlerts(customer)
  await backend.alert({ AlertId: 9000, Title: 'Mudança de estádio', ...ALWAYS })
  // Fails once only, so the second pull gets through.
  await backend.endpoint({ path: SYNC, mode: 'fail', times: 1 })
  await pullDown(page)
  // Until the request has gone out, the next two checks would pass without the pull having done
  // anything.
  await expect.poll(async () => (await backend.requests()).some(({ path }) => path === SYNC)).toBe(true)
  await expect(page.getByRole('status', { name: 'A atualizar' })).toBeHidden()
  await expect(rows(page)).toHaveCount(4)

  await pullDown(page)
  await customer.sees('Mudança de estádio')

  const data = { NotificationTopic: 'EventAlert', AlertId: '9001', ...ALWAYS }
  const goal: PushDelivery = { kind: 'notification', title: 'Golo', body: '1 - 0', image: '', deepLink: '', data }
  await page.evaluate((delivery) => window.simulator.deliver(delivery), goal)
  await expect(page.getByRole('dialog', { name: 'Golo' })).toBeVisible()
  await customer.pressesBack()
  // The pushed alert is in the list once its dialog is closed, with no pull in between.
  await expect(row(page, 'Golo')).toContainText('1 - 0')
})

test('a long list grows, and back from an alert far down finds it again', async ({ customer, backend, page }) => {
  for (let number = 1; number <= 70; number++) {
    // Ids fall from 9099 to 9030, so the last notice has the lowest. The full stop in the title
    // keeps a search for `Aviso 7.` from also finding `Aviso 70.`.
    await backend.alert({ AlertId: 9100 - number, Title: `Aviso ${number}.`, ...ALWAYS })
  }
  await opensAlerts(customer, 74)
  // The list grows by twenty whenever its last row comes into view, and the final step adds the
  // remaining 14.
  for (const count of [20, 40, 60, 74]) {
    await expect(rows(page)).toHaveCount(count)
    await rows(page).last().scrollIntoViewIfNeeded()
  }
  await page.getByText('Aviso 70.').tap()
  await customer.isOn('AlertDetail')
  await customer.taps('Voltar')
  await customer.isOn('Alerts')
  await expect(row(page, 'Aviso 70.')).toBeInViewport()
})

test("an alert tapped in the phone's tray counts as read without its body; back leads to the list, home and out", async ({
  customer,
  backend,
  page,
}) => {
  await customer.returns()
  await expect(page.getByRole('img', { name: 'Notificações, 4 por ler' })).toBeVisible()
  // Added once the bell shows its count, so the app meets this alert first through the tap in the
  // tray.
  await backend.alert({ AlertId: 9000, Title: 'Mudança de estádio', ...ALWAYS })
  // Without `times` the failure lasts for the whole test.
  await backend.endpoint({ path: BODY, mode: 'fail' })
  const tap: PushDelivery = { kind: 'tap', screen: 'AlertDetail', data: { AlertId: '9000' } }
  await page.evaluate((delivery) => window.simulator.deliver(delivery), tap)
  await customer.sees('Aconteceu um erro ao processar o seu pedido')
  await expect(page.getByRole('heading', { name: 'Mudança de estádio' })).toBeVisible()

  await customer.pressesBack()
  await customer.isOn('Alerts')
  await expect(rows(page)).toHaveCount(5)
  // Five alerts, four unread: the tapped one counts as read although its body never came.
  await expect(unread(page)).toHaveCount(4)
  // The tap opened the alert directly, yet back goes through the list and home before the app asks
  // the phone to exit.
  await customer.pressesBack()
  await customer.isOn('HomeScreen')
  await customer.pressesBack()
  await expect.poll(() => customer.phoneCalls('exit')).toHaveLength(1)
})

test('both switches are as they were left at the next visit', async ({ customer, backend, page }) => {
  const eventAlerts = page.getByRole('switch', { name: 'Alertas de eventos' })
  const favouriteTeams = page.getByRole('switch', { name: 'Equipa Favorita' })
  // One pair for each device the server knows, event alerts first, then favourite teams.
  const atServer = async () => (await backend.devices()).map((kept) => [kept.eventAlertsOn, kept.favouriteTeamsOn])

  await customer.returns('/Kestrin/NotificationConfiguration')
  await eventAlerts.tap()
  // The tap lands on the words beside the switch, which must turn it just as well.
  await page.getByText('Equipa Favorita').tap()
  // The next visit may only begin once the server has both changes, or it could read the old
  // state.
  await expect.poll(atServer).toEqual([[true, true]])

  await customer.returns('/Kestrin/NotificationConfiguration')
  await expect(eventAlerts).toBeChecked()
  await expect(favouriteTeams).toBeChecked()
  await eventAlerts.press('Space')
  await expect.poll(atServer).toEqual([[false, true]])

  await customer.returns('/Kestrin/NotificationConfiguration')
  await expect(eventAlerts).not.toBeChecked()
  await expect(favouriteTeams).toBeChecked()
})

/**
 * The pattern fits `push.subscribe` and `push.unsubscribe` alike, so the result tells which state
 * the phone was left in.
 */
const lastTopicCall = (page: Page) =>
  page.evaluate(() => window.simulator.calls.findLast(({ name }) => /subscribe$/.test(name)))

test('a change whose answer was lost stands: phone and switch follow the server', async ({
  customer,
  backend,
  page,
}) => {
  const eventAlerts = page.getByRole('switch', { name: 'Alertas de eventos' })
  // `fetch` lets the server carry out the change and `abort` then loses its answer. The app sees
  // an error although the switch has turned at the server.
  await page.route(`**/${TOPIC_SWITCH}`, async (route) => {
    await route.fetch()
    await route.abort()
  })

  await customer.returns('/Kestrin/NotificationConfiguration')
  await customer.tapsOn(eventAlerts)
  await expect(eventAlerts).toHaveAttribute('aria-busy', 'false')
  await expect(eventAlerts).toBeChecked()
  expect(await lastTopicCall(page)).toMatchObject({ name: 'push.subscribe' })

  await test.step('even if the server can only be asked at the next visit', async () => {
    // The route above still loses the answers, so the server now holds off. As the question about
    // its state fails too, the app can't know, and switch and phone stay on until the next visit.
    await backend.endpoint({ path: TOPIC_HELD, mode: 'fail', times: 1 })
    await customer.tapsOn(eventAlerts)
    await customer.sees('Aconteceu um erro ao processar o seu pedido')
    await expect(eventAlerts).toBeChecked()
    expect(await lastTopicCall(page)).toMatchObject({ name: 'push.subscribe' })

    await customer.returns('/Kestrin/NotificationConfiguration')
    await expect(eventAlerts).not.toBeChecked()
    await expect.poll(() => lastTopicCall(page)).toMatchObject({ name: 'push.unsubscribe' })
  })
})

test('a slow second try stands, though the customer leaves the switches and comes back', async ({
  customer,
  backend,
  page,
}) => {
  const eventAlerts = page.getByRole('switch', { name: 'Alertas de eventos' })
  await customer.returns('/Kestrin/AditionalOptions')
  await customer.taps('Notificações')
  await backend.endpoint({ path: TOPIC_SWITCH, mode: 'fail', times: 1 })
  await customer.tapsOn(eventAlerts)
  await customer.sees('Aconteceu um erro ao processar o seu pedido')

  // Holds the second try back until the test lets it go. The first one fails at the backend before
  // this route exists.
  const turn = deferred()
  await page.route(`**/${TOPIC_SWITCH}`, (route) => turn.promise.then(() => route.continue()))
  await customer.tapsOn(eventAlerts)
  // The phone subscribes before the server has answered, so the customer leaves in the middle of
  // the change.
  await expect.poll(() => lastTopicCall(page)).toMatchObject({ name: 'push.subscribe' })
  await customer.taps('Voltar')
  await customer.taps('Notificações')
  // The server hasn't heard of the change yet, so the screen rightly shows off on the return.
  await expect(eventAlerts).not.toBeChecked()
  turn.resolve()
  await expect.poll(async () => (await backend.devices())[0]?.eventAlertsOn).toBe(true)
  // Reading off in the meantime must not have made the phone unsubscribe, or it would miss the
  // alerts the server now sends.
  expect(await lastTopicCall(page)).toMatchObject({ name: 'push.subscribe' })
})

test('when the app is closed while the switch turns, the phone follows the server at the next visit', async ({
  customer,
  page,
}) => {
  const eventAlerts = page.getByRole('switch', { name: 'Alertas de eventos' })
  // Never answered nor passed on: the server doesn't learn of the change, while the phone has
  // already subscribed.
  await page.route(`**/${TOPIC_SWITCH}`, () => {})
  await customer.returns('/Kestrin/NotificationConfiguration')
  await customer.tapsOn(eventAlerts)
  await expect.poll(() => lastTopicCall(page)).toMatchObject({ name: 'push.subscribe' })

  await customer.returns('/Kestrin/NotificationConfiguration')
  await expect(eventAlerts).not.toBeChecked()
  // The new visit finds the topic off at the server and takes the phone's subscription back.
  await expect.poll(() => lastTopicCall(page)).toMatchObject({ name: 'push.unsubscribe' })
})

test('an event alert can be switched on, whichever way the server writes a time of day', async ({
  customer,
  backend,
  page,
}) => {
  const next = page.getByRole('region', { name: 'Próximos Eventos' })
  const bell = next.getByRole('button', { name: 'Alerta do evento' }).nth(19)
  // Here the time of day comes with a date in 1900 in front. The bell must still turn on.
  const outputs = { NotificationNotSend_MinTime: '1900-01-01T08:00:00', NotificationNotSend_Duration: 1 }
  await backend.endpoint({ path: TIMING, mode: 'answer', outputs })
  await customer.returns()
  await bell.tap()
  await expect(bell).toHaveAttribute('aria-pressed', 'true')
})
