/*
 * Plays a customer on the page of one match: betting, favourites, alerts, related events,
 * refreshing and failing services. The backend names its special matches in cases(), and pageOf
 * turns one of them into the address where a test starts. Switches on the backend then change a
 * price, the clock or an endpoint's behaviour, and the test checks the page, the device record at
 * the server or the calls made to the phone. A switch meant for the first load has to be set
 * before customer.returns.
 */
import type { Page } from '@playwright/test'
import type { SpecialCase } from '../backend/test-switches-client'
import { tapsTwice } from './support/double-tap'
import { section, startAtMondayNoon } from './support/events'
import { expect, test } from './support/journey'
import { pullDown } from './support/pull'

const DETAIL = 'Kestrin/EventsFlow/EventDetail/DataActionGet'

const pageOf = ({ code }: SpecialCase) => `/Kestrin/EventDetail?ModalityId=football&EventCode=${code}`
/**
 * The label must match a whole text inside the button, so '1' does not also find a score such as
 * '3-1'.
 */
const odd = (page: Page, market: string, label: string) =>
  section(page, market)
    .getByRole('button')
    .filter({ has: page.getByText(label, { exact: true }) })
const relatedCard = (page: Page, { code }: SpecialCase) =>
  section(page, 'Eventos Relacionados')
    .locator('.custom-carousel')
    .filter({ has: page.getByText(code, { exact: true }) })

startAtMondayNoon()

test('I bet on an exact score, and find it marked when I come back', async ({ customer, backend, page }) => {
  await customer.returns(pageOf((await backend.cases()).steady))
  const scores = section(page, 'Resultado exato')

  await scores.getByText('Mostrar mais').tap()
  await odd(page, 'Resultado exato', '3-4').tap()
  await customer.sees('Bilhete 1')
  await expect(page.locator('.showSmallHeaderContent').getByText('Dunas de Mira')).toBeInViewport()

  // Collapsing shortens the page above or around the finger. The toggle is centred first, so the
  // next check tells whether the whole section is still in view after the tap.
  await scores.getByText('Mostrar menos').evaluate((toggle) => toggle.scrollIntoView({ block: 'center' }))
  await scores.getByText('Mostrar menos').tap()
  await expect(scores).toBeInViewport({ ratio: 1 })

  await customer.taps('Mais')
  await customer.isOn('AditionalOptions')
  await page.goBack()
  await tapsTwice(scores.getByText('Mostrar mais'), 100)
  // The assertion accepts a single element, so it also proves that no second score is marked.
  await expect(scores.getByRole('button', { pressed: true })).toHaveText(/^3-4/)
})

test('I follow a team, set an alert and wander through the related events', async ({ customer, backend, page }) => {
  const { steady, startingSoon, nameInName } = await backend.cases()
  // Asks the server again on each call, so that polling sees the record change. It gives undefined
  // until a device is known.
  const phoneAtServer = async () => (await backend.devices())[0]
  await customer.returns(pageOf(steady))

  await customer.taps('Juntar Marés de Aveiro aos favoritos')
  await expect.poll(async () => (await phoneAtServer())?.favouriteTeams).toHaveLength(1)

  await relatedCard(page, startingSoon).getByRole('button', { name: 'Alerta do evento' }).tap()
  // An alert for a match about to start is answered with a notice. The later check for exactly one
  // externalId shows that this tap stored nothing.
  await customer.answers('O evento vai iniciar-se em breve', 'Continuar')
  await relatedCard(page, nameInName).getByRole('button', { name: 'Alerta do evento' }).tap()
  await expect.poll(async () => (await phoneAtServer())?.eventAlerts).toEqual([nameInName.externalId])

  await relatedCard(page, nameInName).getByText('Lagoa Norte').tap()
  await expect(page.getByRole('heading', { level: 1 })).toContainText('Lagoa Norte')
  await customer.isOn('EventDetail')
  await page.locator('.event-details-header').getByRole('button', { name: 'Estatísticas' }).tap()
  // The call to the phone follows the tap with some delay, hence the poll. It reads the first
  // argument of the first call, and the closing $ ties the address to this match.
  await expect
    .poll(async () => (await customer.phoneCalls('browser.open'))[0]?.[0])
    .toMatch(new RegExp(`/sample/statistics/${nameInName.externalId}$`))

  // Leaves the related match for the one before it, where the team starred at the beginning must
  // still be marked.
  await customer.pressesBack()
  await expect(page.getByRole('button', { name: 'Retirar Marés de Aveiro dos favoritos' })).toBeVisible()
  await customer.taps('Eventos Relacionados')
  await customer.isOn('CompetitionEventsList')
  await customer.sees('Taça da Ria')
})

test('a pull brings new odds; one that fails leaves what I had', async ({ customer, backend, page }) => {
  const { steady } = await backend.cases()
  const homeWin = odd(page, 'Resultado final (TR)', '1')
  await customer.returns(pageOf(steady))
  await expect(homeWin).toContainText('2,10')

  // The price changes before the pull that fails. Seeing 2,10 afterwards therefore means that the
  // old odds were kept, and 2,45 can come only from the second pull.
  await backend.outcome({ id: steady.outcomes[0]!, price: 2.45 })
  await backend.endpoint({ path: `${DETAIL}Event`, mode: 'fail', times: 1 })
  await pullDown(page)
  await customer.sees('Aconteceu um erro ao processar o seu pedido')
  // The refresh must have ended before the next pull starts, or the two would overlap.
  await expect(page.getByRole('status', { name: 'A atualizar' })).toBeHidden()
  await expect(homeWin).toContainText('2,10')

  await pullDown(page)
  await expect(homeWin).toContainText('2,45')
  await expect(page.getByRole('status', { name: 'A atualizar' })).toBeHidden()

  await backend.event({ code: steady.code, state: 'closed' })
  await pullDown(page)
  await customer.sees('O evento está indisponível para apostar')
})

test('a match that is over keeps its page when its code is given to another', async ({ customer, backend, page }) => {
  await customer.returns(pageOf((await backend.cases()).steady))
  // Moves the server's clock two days past the Monday of the start, so the match is over. The
  // heading must still name the first team, not the match that now has the code.
  await backend.clock({ now: '2026-12-16T08:00:00Z' })
  await pullDown(page)
  await customer.sees('O evento está indisponível para apostar')
  await expect(page.getByRole('heading', { level: 1 })).toContainText('Marés de Aveiro')
})

// Makes one test for each of the two requests, with paths ending in GetEvent and
// GetEventPrognostics. Either failure must give the same message and the same way out.
for (const part of ['Event', 'EventPrognostics'] as const) {
  test(`when Get${part} fails I am told, and can try again`, async ({ customer, backend, page }) => {
    await backend.endpoint({ path: `${DETAIL}${part}`, mode: 'fail', times: 1 })
    await customer.returns(pageOf((await backend.cases()).steady))

    await customer.sees('Não foi possível carregar.')
    // A failed load must not be presented as a match closed for betting.
    await expect(page.getByText('indisponível para apostar')).toBeHidden()
    await customer.taps('Tentar novamente')

    await expect(odd(page, 'Resultado final (TR)', '1')).toContainText('2,10')
    await expect(section(page, 'Eventos Relacionados')).toBeAttached()
  })
}

// No times limit is given, so the trouble lasts for the whole test. In the late case the answer is
// still pending while the bet is placed, which shows that the odds do not wait for it.
for (const trouble of [{ mode: 'fail' }, { mode: 'late', delay: 60_000 }] as const) {
  test(`I can bet without the related events (${trouble.mode})`, async ({ customer, backend, page }) => {
    await backend.endpoint({ path: `${DETAIL}RelatedEvents`, ...trouble })
    await customer.returns(pageOf((await backend.cases()).steady))

    await odd(page, 'Resultado final (TR)', 'X').tap()

    await customer.sees('Bilhete 1')
    await expect(section(page, 'Eventos Relacionados')).toBeHidden()
  })
}

test('statistics whose address the service never sent say so and open nothing', async ({ customer, backend, page }) => {
  const outputs = { BetradarEventStatisticsURL: '' }
  await backend.endpoint({ path: 'Kstrin_MSync/ActionServer_SyncOnSplash', mode: 'answer', outputs })
  await customer.returns(pageOf((await backend.cases()).alone))

  await customer.taps('Estatísticas')

  await customer.answers('as estatísticas não estão disponíveis', 'Continuar')
  // Read once and without polling, which works because the notice has already been answered by
  // then.
  expect(await customer.phoneCalls('browser.open')).toEqual([])
  await expect(section(page, 'Eventos Relacionados')).toBeHidden()
})
