/*
 * Walks a returning customer through the home page: betting from it, following a team, reading
 * suggestions, pulling for new odds and leaving with the back key. The locators and the two checks
 * at the top are shared, so a change in the page's headings or classes is mended there. Failures
 * and delays come from the backend's endpoint modes or from routes in the browser, set up before
 * the page load or the pull they are meant for. The tests expect the calendar to begin on a Monday
 * at noon, and the dates they look for depend on it.
 */
import type { Page } from '@playwright/test'
import { deferred } from '@/testing/deferred'
import { section, startAtMondayNoon } from './support/events'
import { expect, test } from './support/journey'
import { pullDown } from './support/pull'

const FEATURED = 'Kestrin/MainFlow/HomeScreen/DataActionGetFeaturedEvents'
const GENERAL_ERROR = 'Aconteceu um erro ao processar o seu pedido'

const gameOfTheDay = (page: Page) => section(page, 'Destaques').locator('.destaque-activo')
/**
 * The draw is known by its button name beginning with X. The locator is evaluated anew at each
 * use, so it also serves after the page has been left and reopened.
 */
const draw = (page: Page) => gameOfTheDay(page).getByRole('button', { name: /^X/ })
const nextCards = (page: Page) => section(page, 'Próximos Eventos').locator('.custom-carousel')

async function barShows(page: Page, ticket: string, count: number) {
  await expect(page.locator('.bottom-bar .ticket-caption')).toHaveText(ticket)
  await expect(page.locator('.bottom-bar .ticket-badge')).toHaveText(String(count))
}

/**
 * The page counts as whole when its four sections and the sports are there. The sport is matched
 * exactly, because a plain name would also match longer names that contain it.
 */
async function standsWhole(page: Page) {
  for (const name of ['Destaques', 'O Kestrin sugere', 'Favoritos', 'Próximos Eventos']) {
    await expect(page.getByRole('heading', { name })).toBeVisible()
  }
  await expect(page.getByRole('button', { name: 'Futebol', exact: true })).toBeVisible()
}

startAtMondayNoon()

test('from the home page to a bet: the bar always shows my ticket and its count', async ({ customer, page }) => {
  test.slow()
  await customer.returns()
  await customer.isOn('HomeScreen')
  await standsWhole(page)
  await expect(page.locator('.ticket-badge')).toBeHidden()

  await test.step('I bet on the game of the day, and on a next event that I then take back', async () => {
    await draw(page).tap()
    await expect(draw(page)).toHaveAttribute('aria-pressed', 'true')
    await barShows(page, 'Bilhete 1', 1)
    // Index 19 is the twentieth card, so the carousel must reach that far. A second selection
    // turns the single bet into a combined one, which the customer has to confirm.
    await nextCards(page).nth(19).locator('.odd').first().tap()
    await customer.answers('alterada para combinada', 'Continuar')
    await barShows(page, 'Bilhete 1', 2)
    // Finds the selection by its pressed state, not by its place. Exactly one may be pressed among
    // these cards, or the tap fails as ambiguous.
    await nextCards(page).getByRole('button', { pressed: true }).tap()
    await customer.answers('alterada para aposta Simples', 'Continuar')
    await barShows(page, 'Bilhete 1', 1)
  })

  await test.step('I look at tennis, change to football and to Wednesday, and open a match', async () => {
    await customer.taps('Ténis')
    await customer.isOn('EventList')
    await expect(page.getByLabel('Modalidade')).toHaveValue('tennis')
    await barShows(page, 'Bilhete 1', 1)
    await page.getByLabel('Modalidade').selectOption({ label: 'Futebol' })
    await expect(page.locator('.day-events').getByTitle('Futebol').first()).toBeVisible()
    await customer.taps(/^Quarta-feira/)
    // The date keeps the tap from hitting a match of the day shown before: until Wednesday's
    // matches are there, nothing fits and the tap waits.
    await page.locator('.day-events .custom-carousel', { hasText: '16/12' }).first().locator('.teams').tap()
    await customer.isOn('EventDetail')
    await barShows(page, 'Bilhete 1', 1)
  })

  await test.step('I bet on an exact score', async () => {
    const score = section(page, 'Resultado exato').locator('.odd').first()
    await score.tap()
    await customer.answers('alterada para combinada', 'Continuar')
    await expect(score).toHaveAttribute('aria-pressed', 'true')
    await barShows(page, 'Bilhete 1', 2)
  })

  await test.step('at home again, I add a suggested bet: it is a ticket of its own, with the promised winnings', async () => {
    await customer.taps('Início')
    await customer.isOn('HomeScreen')
    await barShows(page, 'Bilhete 1', 2)
    // The page was left and built anew, so the pressed state has to come from the ticket.
    await expect(draw(page)).toHaveAttribute('aria-pressed', 'true')

    // The second of four suggestions is the article with index 1. Its winnings are read before it
    // is added, to be compared with what the simulator shows afterwards.
    await section(page, 'O Kestrin sugere').getByRole('button', { name: '2 de 4' }).tap()
    const suggestion = section(page, 'O Kestrin sugere').getByRole('article').nth(1)
    const winnings = await suggestion.getByText(/^[\d.,]+ €$/).innerText()
    await suggestion.getByRole('button', { name: 'Adicionar ao bilhete' }).tap()
    await customer.sees('A combinada sugerida foi adicionada ao simulador')
    // The three suggested selections form ticket 2 and do not join the two on ticket 1, which
    // would make five. The draw belongs to ticket 1, so it is no longer pressed once ticket 2 is
    // the current one.
    await barShows(page, 'Bilhete 2', 3)
    await expect(draw(page)).toHaveAttribute('aria-pressed', 'false')

    await customer.taps('Bilhete 2, 3 prognósticos')
    await customer.isOn('Simulator')
    await customer.sees(winnings)
  })

  // A fresh start must find the same ticket and count, so both have to outlive the page.
  await customer.returns('/Kestrin/HomeScreen')
  await customer.isOn('HomeScreen')
  await barShows(page, 'Bilhete 2', 3)
})

test('my team comes onto the home page, where I set an alert and look at statistics', async ({
  customer,
  backend,
  page,
}) => {
  await customer.returns()
  await expect(page.getByRole('button', { name: /^Notificações, \d por ler/ })).toBeVisible()
  await gameOfTheDay(page).getByText('Dunas de Mira').tap()
  await customer.taps('Juntar Dunas de Mira aos favoritos')
  await expect(page.getByRole('button', { name: 'Retirar Dunas de Mira dos favoritos' })).toBeVisible()
  await customer.pressesBack()
  await customer.isOn('HomeScreen')
  await expect(section(page, 'Favoritos')).toContainText('Dunas de Mira')
  // One star, not two: the opponent in the same match must not be marked.
  await expect(gameOfTheDay(page).locator('.icon-color-favorite')).toHaveCount(1)

  const bell = nextCards(page).nth(19).getByRole('button', { name: 'Alerta do evento' })
  await bell.tap()
  await expect(bell).toHaveAttribute('aria-pressed', 'true')
  await expect.poll(async () => (await backend.devices())[0]?.eventAlerts).toHaveLength(1)

  await nextCards(page).getByRole('button', { name: 'Estatísticas' }).first().tap()
  // `String` joins the recorded calls into one text, so that a part of the address can be looked
  // for.
  await expect.poll(async () => String(await customer.phoneCalls('browser.open'))).toContain('/statistics/')

  await customer.taps('Favoritos')
  await customer.isOn('FavoriteEvents')
})

test('nothing moves while the parts arrive, the lowest first', async ({ customer, page }) => {
  // The order is that of arrival, from the lowest part of the page to the highest. Each part has
  // its own turn, and its request waits until that is resolved.
  const parts = [
    { action: 'NextEvents', text: 'Próximos Eventos' },
    { action: 'FavoriteEvents', text: 'Favoritos' },
    { action: 'SuggestedBetData', text: 'O Kestrin sugere' },
    { action: 'IsToShowJO', text: 'Basquetebol' },
    { action: 'FeaturedEvents', text: 'Destaques' },
  ].map((part) => ({ ...part, turn: deferred() }))
  for (const { action, turn } of parts) {
    await page.route(`**/DataActionGet${action}`, (route) => turn.promise.then(() => route.continue()))
  }
  await customer.returns()
  await customer.isOn('HomeScreen')

  // Takes the upper edge of the lowest section after each arrival. A set keeps equal values once,
  // so five measurements at the same height leave one entry, and a shift by a single pixel would
  // leave two.
  const places = new Set<number | undefined>()
  for (const { text, turn } of parts) {
    turn.resolve()
    await customer.sees(text)
    places.add((await section(page, 'Próximos Eventos').boundingBox())?.y)
  }
  expect([...places]).toHaveLength(1)
})

test('I can read every selection of a long suggestion', async ({ customer, page }) => {
  await customer.returns()
  await section(page, 'O Kestrin sugere').getByRole('button', { name: '4 de 4' }).tap()
  const card = section(page, 'O Kestrin sugere').getByRole('article').last()
  await expect(card.getByRole('listitem')).toHaveCount(9)
  // The difference is what the card hides. Content 420 pixels high in a card of 400 would give 20,
  // and 0 means that nothing has to be scrolled.
  await expect.poll(() => card.evaluate((shown) => shown.scrollHeight - shown.clientHeight)).toBe(0)
})

test('when the server fails I am told, keep the sports, and one retry brings the whole page', async ({
  customer,
  page,
}) => {
  await page.route('**/DataActionGet*', (route) => route.fulfill({ status: 500 }))
  await customer.returns()
  await customer.sees('Não foi possível carregar.')
  await customer.sees('Futebol')
  // The placeholders must go as well, or the page would seem to be loading still beside its
  // message.
  await expect(page.locator('.bone, .loading-kestrel')).toHaveCount(0)

  await page.unrouteAll()
  await customer.taps('Tentar novamente')
  await standsWhole(page)
  await expect(page.getByText('Não foi possível carregar.')).toBeHidden()
})

test('without featured events their place closes, and the sports stand at the top', async ({
  customer,
  backend,
  page,
}) => {
  await backend.endpoint({ path: FEATURED, mode: 'empty' })
  await customer.returns()
  await customer.sees('Futebol')
  // Polled, because the empty place closes after the sports are already visible.
  await expect.poll(async () => (await page.getByLabel('Modalidades').boundingBox())?.y).toBeLessThan(80)
  await expect(page.getByText('Destaques')).toBeHidden()
})

test('a pull brings new odds; one that fails ends its ring and leaves the page as it was', async ({
  customer,
  backend,
  page,
}) => {
  await customer.returns()
  await standsWhole(page)
  const askedForNextEvents = async () => (await backend.requests()).filter(({ path }) => path.endsWith('NextEvents'))

  // Only the featured events fail, and only once. The count of one below is the request of the
  // first load, so a pull that fails here must not go on to ask for the next events.
  await backend.endpoint({ path: FEATURED, mode: 'fail', times: 1 })
  await pullDown(page)
  await customer.sees(GENERAL_ERROR)
  await expect(page.getByRole('status', { name: 'A atualizar' })).toBeHidden()
  await standsWhole(page)
  expect(await askedForNextEvents()).toHaveLength(1)

  // The second outcome of this match is the draw of the game of the day, where the new price must
  // appear.
  await backend.outcome({ id: (await backend.cases()).steady.outcomes[1] ?? '', price: 7.77 })
  await pullDown(page)
  await expect(draw(page)).toContainText('7,77')
  // One request from the first load and one from the pull that succeeded.
  await expect.poll(askedForNextEvents).toHaveLength(2)
})

test('on a home page with nothing before it the back key closes the app, whatever I saw earlier', async ({
  customer,
  page,
}) => {
  await customer.returns('/Kestrin/EventList?SelectedModalityId=football')
  await customer.isOn('EventList')
  // The link says that nothing comes before the home page. That must outweigh the event list that
  // was really open before, so back closes the app.
  await page.evaluate(() => window.simulator.openLink('/Kestrin/HomeScreen?HasPreviousScreen=False'))
  await customer.isOn('HomeScreen')
  await customer.pressesBack()
  await expect.poll(() => customer.phoneCalls('exit')).toHaveLength(1)
})
