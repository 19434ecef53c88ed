/*
 * Plays a customer on the list of events, its calendar and competition views and the page of one
 * competition. The tests start from the football list on a fixed Monday, 14 December, which is why
 * dates and weekday names can be written out. Backend switches cause failures, empty answers and
 * new prices, while page.route is used where the order of the answers matters. The helpers find
 * cards by code and choose the day or sport, so they need the list to be on screen.
 */
import type { Page } from '@playwright/test'
import { startAtMondayNoon } from './support/events'
import { expect, test } from './support/journey'
import { pullDown } from './support/pull'

const FOOTBALL = '/Kestrin/EventList?SelectedModalityId=football'
const LIST = 'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGet'
const COMPETITION_EVENTS = 'Kstrin_Events_CCW/MobileCompetitions/CompetitionEvents_MB/DataActionGetCompetitionEvents'
const GENERAL_ERROR = 'Aconteceu um erro ao processar o seu pedido'

/**
 * Leaves out the loading placeholders, so counts and first() refer to real events.
 */
const cards = (page: Page) => page.locator('.cards .custom-carousel:not(.card-skeleton)')
const cardOf = (page: Page, code: string) => cards(page).filter({ has: page.getByText(code, { exact: true }) })
const day = (page: Page, name: string) => page.getByRole('group', { name: 'Dia' }).getByRole('button', { name })
const picksSport = (page: Page, label: string) => page.getByLabel('Modalidade').selectOption({ label })

startAtMondayNoon()

test('I bet on the game of the day, set its alert, look at statistics and open a match', async ({
  customer,
  backend,
  page,
}) => {
  await customer.returns(FOOTBALL)
  const featured = page.locator('.destaque-activo')
  // Reads the code of the featured match and finds the same match in the list. A bet made on one
  // must show on the other.
  const listed = cardOf(page, await featured.locator('b').innerText())

  await featured.getByRole('button', { name: /^X/ }).tap()
  await expect(listed.getByRole('button', { pressed: true })).toHaveText(/^X/)
  await customer.sees('Bilhete 1')

  const { steady } = await backend.cases()
  await cardOf(page, steady.code).getByRole('button', { name: 'Alerta do evento' }).tap()
  await expect.poll(async () => (await backend.devices())[0]?.eventAlerts).toEqual([steady.externalId])
  await cardOf(page, steady.code).getByRole('button', { name: '2,10' }).tap()
  // The second pick turns the single bet into a combined one, and the customer has to confirm this
  // before the ticket counts two picks.
  await customer.answers('alterada para combinada', 'Continuar')
  await expect(page.getByRole('button', { name: 'Bilhete 1, 2 prognósticos' })).toBeVisible()

  await customer.taps('Competições')
  await customer.taps('Calendário')
  // Three marks must survive the change of view: the X of the featured match, the bell of the
  // steady match and its 2,10.
  await expect(cards(page).getByRole('button', { pressed: true })).toHaveCount(3)

  await cards(page).getByRole('button', { name: 'Estatísticas' }).first().tap()
  // String flattens the nested list of calls into one text, so the pattern may match in any call.
  await expect.poll(async () => String(await customer.phoneCalls('browser.open'))).toMatch(/statistics\/261214\d\d/)

  await cardOf(page, steady.code).getByText('Dunas de Mira').tap()
  await customer.isOn('EventDetail')
  await expect(page).toHaveURL(new RegExp(`EventCode=${steady.code}`))
})

test('I change sport and day faster than the server answers, and see what I chose last', async ({ customer, page }) => {
  await customer.returns(FOOTBALL)
  await expect(cards(page).first()).toBeVisible()

  const lateAnswers: (() => Promise<void>)[] = []
  // Holds the requests back by storing a function that would let each one go. Nothing reaches the
  // server until the test calls them.
  await page.route('**/DataActionGetFilterEvents', (route) => void lateAnswers.push(() => route.continue()))
  await day(page, 'Terça-feira').tap()
  await picksSport(page, 'Basquetebol')
  // Waits until the football cards are gone, so the next tap falls into the state where the new
  // sport is chosen but its events are still outstanding.
  await expect(page.locator('.custom-carousel').getByTitle('Futebol')).toHaveCount(0)
  await day(page, 'Quarta-feira').tap()
  await picksSport(page, 'Ténis')
  // The featured match appears although the list requests are held, so it has to come from a
  // different request.
  await expect(page.locator('.destaque-activo').getByTitle('Ténis')).toBeAttached()
  await day(page, 'Terça-feira').tap()

  // One request per choice: Tuesday, basketball, Wednesday, tennis and Tuesday again make five.
  await expect.poll(() => lateAnswers.length).toBe(5)
  // Lets the newest go first and the oldest last, so outdated answers tend to arrive after the
  // right one and would overwrite it if the page took them.
  for (const answer of lateAnswers.reverse()) await answer()

  // An array of four patterns demands exactly four cards, each dated 15/12. With the next line
  // they must be Tuesday's tennis, the last choice of both kinds.
  await expect(cards(page)).toHaveText(Array(4).fill(/15\/12/))
  await expect(cards(page).getByTitle('Ténis')).toHaveCount(4)
  await expect(day(page, 'Terça-feira')).toHaveAttribute('aria-pressed', 'true')
  await customer.taps('Filtros')
  await expect(page).toHaveURL(/EventFilter\?ModalityId=tennis/)
})

test('back from a match I find the sport that I had picked; "Eventos" starts at football again', async ({
  customer,
  page,
}) => {
  await customer.returns(FOOTBALL)
  await picksSport(page, 'Ténis')
  await page
    .locator('.destaque-activo', { has: page.getByTitle('Ténis') })
    .locator('.teams')
    .tap()
  await customer.isOn('EventDetail')

  await customer.pressesBack()
  await customer.isOn('EventList')
  // Going back restores the chosen sport, whereas the menu entry further down opens the list
  // afresh with football.
  await expect(page.getByLabel('Modalidade')).toHaveValue('tennis')
  await expect(cards(page).first().getByTitle('Ténis')).toBeAttached()

  await customer.taps('Início')
  await customer.isOn('HomeScreen')
  await customer.taps('Eventos')
  await customer.isOn('EventList')
  await expect(page.getByLabel('Modalidade')).toHaveValue('football')
})

test('a pull brings the new odds, and nothing moves', async ({ customer, backend, page }) => {
  const { steady } = await backend.cases()
  await customer.returns(FOOTBALL)
  await expect(cardOf(page, steady.code)).toContainText('2,10')
  await expect(page.locator('.destaque-activo')).toBeVisible()
  await customer.isOn('EventList')
  const first = cards(page).first()
  const code = await first.locator('b').innerText()
  // Records position and size of each button on the first card as text, so two readings can be
  // compared as plain lists.
  const places = () =>
    first.getByRole('button').evaluateAll((all) => all.map((one) => JSON.stringify(one.getBoundingClientRect())))
  const before = await places()

  // Builds the outcome's id from the card's code without its first character: a code ending in 07
  // after one letter gives O261214070101. The price has more digits than 2,10, which puts the
  // layout to the test.
  await backend.outcome({ id: `O261214${code.slice(1)}0101`, price: 123.45 })
  await pullDown(page)
  await expect(first).toContainText('123,45')
  await expect.poll(places).toEqual(before)
})

test('when the server fails I am told, keep what I had, and can try again', async ({ customer, backend, page }) => {
  await backend.endpoint({ path: `${LIST}FilterEvents`, mode: 'fail', times: 1 })
  await customer.returns(FOOTBALL)
  await customer.sees(GENERAL_ERROR)
  await customer.taps('Tentar novamente')
  await expect(cards(page).first()).toContainText('14/12')

  await backend.endpoint({ path: `${LIST}FilterEvents`, mode: 'fail', times: 1 })
  // Armed before the tap, since the failing response could otherwise pass unseen. Only after it
  // does an unchanged day mean anything.
  const failure = page.waitForResponse((response) => response.status() === 500)
  await customer.tapsOn(day(page, 'Terça-feira'))
  await failure
  // The failed change of day is undone: today stays pressed, and its events stay listed.
  await expect(day(page, 'Hoje')).toHaveAttribute('aria-pressed', 'true')
  await expect(cards(page).first()).toContainText('14/12')

  // An empty answer is a success, so it replaces the cards with a message of its own instead of
  // keeping them.
  await backend.endpoint({ path: `${LIST}FilterEvents`, mode: 'empty' })
  await customer.tapsOn(day(page, 'Terça-feira'))
  await customer.sees('Não existem eventos disponíveis')
})

test('my favourite competition keeps its star through a pull, another sport and a new start', async ({
  customer,
  page,
}) => {
  const starred = page.getByRole('button', { name: 'Retirar Liga do Sol dos favoritos' })
  await customer.returns(FOOTBALL)
  await customer.taps('Competições')
  await customer.taps('Juntar Liga do Sol aos favoritos')
  await expect(starred).toBeVisible()

  // The star is already visible before the pull. Without waiting for this response, the check
  // after it could pass on the old list.
  const refreshed = page.waitForResponse('**/DataActionGetCompetitionsList')
  await pullDown(page)
  await refreshed
  await expect(starred).toBeVisible()

  await picksSport(page, 'Ténis')
  // Tennis competitions must be showing before the switch back, so that the football list is
  // really built again.
  await customer.sees('Aberto do Guadiana')
  await picksSport(page, 'Futebol')
  await expect(starred).toBeVisible()

  // Starts the app anew; the star must come from what was kept. Removing it at the end also shows
  // that the restored star still works.
  await customer.returns(FOOTBALL)
  await customer.taps('Competições')
  await starred.tap()
  await expect(page.getByRole('button', { name: 'Juntar Liga do Sol aos favoritos' })).toBeVisible()
})

test('I open a competition on a bad network, bet there and come back', async ({ customer, backend, page }) => {
  await backend.endpoint({ path: COMPETITION_EVENTS, mode: 'fail', times: 1 })
  await customer.returns(FOOTBALL)
  await customer.taps('Competições')
  await customer.taps('Liga do Sol')
  await customer.isOn('CompetitionEventsList')
  // The request for the events has been made to fail, so the title cannot depend on its answer.
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Liga do Sol')

  await customer.taps('Tentar novamente')
  await customer.sees('15 de dezembro - Terça-feira')
  await customer.tapsOn(cards(page).first().getByRole('button', { name: /^X/ }))
  await customer.sees('Bilhete 1')

  // Set after the bet, so the first load had events and the pull is what empties the page.
  await backend.endpoint({ path: COMPETITION_EVENTS, mode: 'empty' })
  await pullDown(page)
  await customer.sees('Sem resultados')

  await customer.pressesBack()
  await customer.isOn('EventList')
})
