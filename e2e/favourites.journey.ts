/*
 * Plays a customer who stars teams and leagues, views their events and narrows them with a filter.
 * Stars are set in the editor and checked at the server in the device record; the events page and
 * its filter then work from them. Most of the tests guard the borders between pages: going back,
 * double taps and a lost network must not mix the choice made here with the filter of the general
 * event list. The helpers check the screen they arrive at, so steps can be chained.
 */
import type { Page } from '@playwright/test'
import { deferred } from '@/testing/deferred'
import { teams } from '../backend/sample/competitions'
import type { TestSwitches } from '../backend/test-switches-client'
import type { Customer } from './support/customer'
import { tapsTwice } from './support/double-tap'
import { startAtMondayNoon } from './support/events'
import { expect, test } from './support/journey'
import { pullDown } from './support/pull'

const EVENTS = 'Kstrin_Events_MCW/Favorites/FavoriteEvents_MB/DataActionGetFavoriteEvents'
const SEARCH = 'Kstrin_Events_MCW/Favorites/FavoritesConfig_MB/DataActionGetData'
const TEAM = 'Dunas de Mira'
const OTHER_TEAM = 'Náufragos da Berlenga'
const LEAGUE = 'Liga do Sol'

const idOf = (name: string) => teams.find(({ label }) => label === name)?.id
const cards = (page: Page) => page.locator('.custom-carousel')
const rows = (page: Page) => page.getByRole('listitem')
/**
 * Exact, because a plain name also matches parts of longer ones: 'Favoritos' would find the stars
 * labelled 'Juntar ... aos favoritos' as well.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

async function opensEditor(customer: Customer) {
  await customer.taps('Mais')
  await customer.isOn('AditionalOptions')
  await customer.taps('Favoritos')
  await customer.isOn('FavouritesConfig')
}

/**
 * Expects the editor to be open. Each name replaces the last search, and the wait for the changed
 * label makes sure one star is set before the next search removes its row.
 */
async function stars(customer: Customer, ...names: string[]) {
  for (const name of names) {
    await customer.page.getByRole('searchbox').fill(name)
    await customer.taps(`Juntar ${name} aos favoritos`)
    await expect(button(customer.page, `Retirar ${name} dos favoritos`)).toBeVisible()
  }
  // The title is hidden while searching. 'Voltar' therefore ends the search here and leaves the
  // customer in the editor, where the title shows again.
  await expect(customer.page.getByText('Gestão de favoritos')).toBeHidden()
  await customer.taps('Voltar')
  await customer.sees('Gestão de favoritos')
}

/**
 * Goes through the home page on purpose: it becomes the page before the favourites, and the tests
 * about going back count on it.
 */
async function opensTheirEvents(customer: Customer) {
  await customer.taps('Início')
  await customer.isOn('HomeScreen')
  await customer.taps('Favoritos')
  await customer.isOn('FavoriteEvents')
}

async function opensFilter(customer: Customer) {
  await customer.taps('Filtros')
  await customer.isOn('FavoriteEventsFilter')
}

startAtMondayNoon()

test('I star a team and a league, bet on their events, switch the team off and then remove it', async ({
  customer,
  backend,
  page,
}) => {
  // Triples the time limit, as this one journey goes through all the steps below.
  test.slow()
  const device = async () => (await backend.devices())[0]
  const matchesOfTeam = cards(page).filter({ hasText: TEAM })
  await customer.returns()
  await opensEditor(customer)
  await stars(customer, OTHER_TEAM, TEAM, LEAGUE)
  // The rows do not follow the order of starring: the team starred second stands first, and the
  // league comes after both teams.
  await expect(rows(page)).toContainText([TEAM, OTHER_TEAM, LEAGUE])
  await expect.poll(async () => (await device())?.favouriteTeams).toHaveLength(2)

  await test.step('their events stand by day, and I tap an odd and a bell', async () => {
    await opensTheirEvents(customer)
    await customer.sees('14 de dezembro - Segunda-feira')
    await expect(matchesOfTeam.first().locator('.icon-color-favorite')).toBeVisible()
    // Chooses a match without the team that is switched off later, so its marked odd and bell can
    // still be found after filtering.
    const match = cards(page).filter({ hasText: '15/12', hasNotText: TEAM }).first()
    await match.getByRole('button', { name: /^X/ }).tap()
    await expect(button(page, 'Bilhete 1, 1 prognóstico')).toBeVisible()
    await match.getByRole('button', { name: 'Alerta do evento' }).tap()
    await expect(match.getByRole('button', { pressed: true })).toHaveCount(2)
    await expect.poll(async () => (await device())?.eventAlerts).toHaveLength(1)
  })

  await test.step('a switch counts only after "Filtrar"', async () => {
    await opensFilter(customer)
    await page.getByRole('switch', { name: TEAM }).tap()
    // Leaves without 'Filtrar', so the switch must have no effect. The next visit has to find it
    // on again, or pressing Space there would turn it on instead of off.
    await customer.pressesBack()
    await customer.isOn('FavoriteEvents')
    await expect(matchesOfTeam).not.toHaveCount(0)

    await opensFilter(customer)
    await page.getByRole('switch', { name: TEAM }).press('Space')
    // The second tap must not act on the page that opens after the first.
    await tapsTwice(button(page, 'Filtrar'))
    await customer.isOn('FavoriteEvents')
    // Checked before the absence of the team: two marked buttons prove that the events have
    // loaded, while an empty page would also have no matches of the team.
    await expect(cards(page).getByRole('button', { pressed: true })).toHaveCount(2)
    await expect(matchesOfTeam).toHaveCount(0)
  })

  await test.step('a double tap on its star removes the team, and not the next one', async () => {
    await opensEditor(customer)
    // When the first tap removes the row, the next team may move up under the finger. The server
    // must still hold exactly that other team.
    await tapsTwice(button(page, `Retirar ${TEAM} dos favoritos`))
    await expect.poll(async () => (await device())?.favouriteTeams).toEqual([idOf(OTHER_TEAM)])
    await customer.returns('/Kestrin/FavouritesConfig')
    // Opens the editor anew to see what was kept. The league is given as a pattern because its row
    // may hold more text than the name.
    await expect(rows(page)).toHaveText([OTHER_TEAM, new RegExp(LEAGUE)])
  })
})

test('without favourites there are no events, and nothing to switch', async ({ customer, page }) => {
  await customer.returns()
  await opensTheirEvents(customer)
  await customer.sees('Sem resultados')
  await opensFilter(customer)
  // Both headings stay although there is nothing below them to switch.
  await expect(page.getByRole('heading', { level: 2 })).toHaveText(['Equipas', 'Competições'])
  await expect(page.getByRole('switch')).toHaveCount(0)
  await customer.taps('Filtrar')
  await customer.isOn('FavoriteEvents')
})

/** For which teams it asked, each time. */
async function teamsOfEventList(backend: TestSwitches) {
  // Reads the backend's log in order and keeps the requests of the general list. Those for
  // favourites end in GetFavoriteEvents and are left out.
  const requests = await backend.requests()
  return requests.filter(({ path }) => path.endsWith('GetFilterEvents')).map(({ inputs }) => inputs.SelectedTeams)
}

async function findsNetworkAgain(customer: Customer) {
  // Expects the offline page. The network must be back before the retry, or the customer would
  // stay there.
  await customer.isOn('Offline')
  await customer.setsNetwork(true)
  await customer.taps('Tentar novamente')
}

// Each entry begins on the event list, passes through the home page to the favourites and must
// finish on the home page. The test made from it checks that end, then goes back once more to the
// list.
for (const [way, goesThereAndBack] of Object.entries({
  'a tap on a sport right before': async (customer: Customer) => {
    await customer.taps('Início')
    await customer.isOn('HomeScreen')
    // Fetched beforehand so that both clicks run in one script inside the page. Two separate taps
    // would leave time for the first to finish navigating.
    const favourites = await button(customer.page, 'Favoritos').elementHandle()
    await button(customer.page, 'Futebol').evaluate((sport: HTMLElement, next) => {
      sport.click()
      ;(next as HTMLElement).click()
    }, favourites)
    await customer.isOn('FavoriteEvents')
    await customer.pressesBack()
  },
  'a double tap on the back arrow': async (customer: Customer) => {
    await opensTheirEvents(customer)
    // The two taps count as one step back. A second step would end on the event list and not on
    // the home page.
    await tapsTwice(button(customer.page, 'Voltar'))
  },
  "the browser's back": async (customer: Customer) => {
    await opensTheirEvents(customer)
    await customer.page.goBack()
  },
  'the back key without a network': async (customer: Customer) => {
    await opensTheirEvents(customer)
    // The network goes after the favourites are open, so it is the step back that meets the
    // offline page. Retrying must complete that step.
    await customer.setsNetwork(false)
    await customer.pressesBack()
    await findsNetworkAgain(customer)
  },
  'a way there without a network': async (customer: Customer) => {
    await customer.taps('Início')
    await customer.isOn('HomeScreen')
    await customer.setsNetwork(false)
    await customer.taps('Favoritos')
    await findsNetworkAgain(customer)
  },
}))
  test(`after ${way} I am on the page before, and the event list is whole again`, async ({ customer, backend }) => {
    await customer.returns('/Kestrin/FavouritesConfig')
    await stars(customer, TEAM)
    // Visiting the list first puts it below the home page in the history and makes its first
    // request.
    await customer.taps('Eventos')
    await customer.isOn('EventList')
    await goesThereAndBack(customer)
    await customer.isOn('HomeScreen')
    await customer.sees('Próximos Eventos')

    await customer.pressesBack()
    await customer.isOn('EventList')
    // Two visits, two requests, and both must ask alike. A favourite team left behind in the
    // list's filter would show in the second.
    await expect.poll(() => teamsOfEventList(backend)).toEqual(['', ''])
  })

test('back to my events finds those that I chose, whatever the event list did meanwhile', async ({
  customer,
  page,
}) => {
  const unchosen = 'Baleeiros do Faial'
  const theirMatches = (name: string) => cards(page).filter({ hasText: name })
  // Waits for a match of the chosen team first. Without that, the absence of the other team could
  // be met by a page that is still empty.
  async function seesMyChoice() {
    await customer.isOn('FavoriteEvents')
    await expect(theirMatches(TEAM)).not.toHaveCount(0)
    await expect(theirMatches(unchosen)).toHaveCount(0)
  }
  await customer.returns('/Kestrin/FavouritesConfig')
  await stars(customer, unchosen, TEAM)
  await opensTheirEvents(customer)
  // Shows that the other team does have matches, so their absence later is the work of the filter.
  await expect(theirMatches(unchosen)).not.toHaveCount(0)
  await opensFilter(customer)
  await page.getByRole('switch', { name: unchosen }).tap()
  await customer.taps('Filtrar')
  await seesMyChoice()

  // Goes forward into the filter page again, which must show the applied choice and not all
  // switches on.
  await page.goForward()
  await expect(page.getByRole('switch', { name: unchosen })).not.toBeChecked()
  await expect(page.getByRole('switch', { name: TEAM })).toBeChecked()
  await customer.pressesBack()
  await seesMyChoice()

  // The general list loads with a filter of its own in between. Coming back must bring this page's
  // choice, and the same holds after a visit to a match.
  await customer.taps('Eventos')
  await customer.isOn('EventList')
  await customer.pressesBack()
  await seesMyChoice()
  await theirMatches(TEAM).first().locator('.info-1').tap()
  await customer.isOn('EventDetail')
  await customer.pressesBack()
  await seesMyChoice()
})

test('while I look at my events, the event list keeps its own filter', async ({ customer, backend, page }) => {
  await customer.returns()
  await customer.taps('Eventos')
  await customer.taps('Filtros')
  await page.getByRole('searchbox').tap()
  await page.keyboard.type(TEAM)
  await customer.taps(`Juntar ${TEAM} ao filtro`)
  await customer.taps('Guardar')
  await customer.isOn('EventList')
  await opensTheirEvents(customer)

  // Retraces the history one page at a time, from the favourites over the home page to the list.
  for (const screen of ['HomeScreen', 'EventList'] as const) {
    await page.goBack()
    await customer.isOn(screen)
  }
  // Three requests: one on opening the list, one after 'Guardar' with the team, and one on coming
  // back, which must still carry the team.
  await expect.poll(() => teamsOfEventList(backend)).toEqual(['', idOf(TEAM), idOf(TEAM)])
})

test('my events outlast a failed pull and a lost network', async ({ customer, backend, page }) => {
  await customer.returns('/Kestrin/FavouritesConfig')
  await stars(customer, TEAM)
  await opensTheirEvents(customer)
  await customer.sees(TEAM)
  await backend.endpoint({ path: EVENTS, mode: 'fail', times: 1 })
  await pullDown(page)
  await customer.sees('Aconteceu um erro ao processar o seu pedido')
  await expect(cards(page).first()).toContainText(TEAM)

  // Without a network both ways out end on the offline page, and the retry returns to the
  // favourites with their events. The network is switched off anew in each round because
  // findsNetworkAgain restores it.
  for (const way of ['Eventos', 'Filtros']) {
    await customer.setsNetwork(false)
    await customer.taps(way)
    await findsNetworkAgain(customer)
    await customer.isOn('FavoriteEvents')
    await expect(cards(page).first()).toContainText(TEAM)
  }
})

test('after "Filtrar" without a network the filter still leads back to my events', async ({ customer, page }) => {
  await customer.returns('/Kestrin/FavouritesConfig')
  await stars(customer, TEAM)
  await opensTheirEvents(customer)
  await opensFilter(customer)
  await page.getByRole('switch', { name: TEAM }).tap()
  // Cut after the switch is changed and before it is applied, so the attempt to apply it is what
  // fails.
  await customer.setsNetwork(false)
  await customer.taps('Filtrar')
  await customer.isOn('Offline')
  await customer.setsNetwork(true)
  await customer.taps('Tentar novamente')
  // The retry leads back to the filter with the unsaved change kept, and applying it now works.
  await expect(page.getByRole('switch', { name: TEAM })).not.toBeChecked()
  await customer.taps('Filtrar')
  await customer.isOn('FavoriteEvents')
})

test('a slow search is not "no results", its late answer is dropped, and a failed one keeps the rows', async ({
  customer,
  backend,
  page,
}) => {
  const turn = deferred()
  // Holds back one search until turn is resolved. With times: 1 the route is used up by the first
  // request, so later searches pass freely.
  await page.route(`**/${SEARCH}`, (route) => turn.promise.then(() => route.continue()), { times: 1 })
  await customer.returns('/Kestrin/FavouritesConfig')
  // Three characters but two without the blank, and the page still shows its prompt.
  await page.getByRole('searchbox').fill('li ')
  await customer.sees('Pesquise por nome da competição ou da equipa')
  await page.getByRole('searchbox').fill('liga')
  await expect(page.locator('.loading-kestrel')).toBeVisible()
  // While the answer is outstanding the page must show that it is loading, not that nothing was
  // found.
  await expect(page.getByText('Sem Resultados')).toBeHidden()

  await page.getByRole('searchbox').fill('dunas')
  await expect(rows(page)).toHaveText([TEAM])
  // Armed before the held request is let go, or its end could be missed. The answer for 'liga'
  // thus arrives after the rows for 'dunas' are on screen.
  const lateAnswer = page.waitForEvent('requestfinished', (request) => request.url().endsWith(SEARCH))
  turn.resolve()
  await lateAnswer

  await backend.endpoint({ path: SEARCH, mode: 'fail', times: 1 })
  await page.getByRole('searchbox').fill('xyz')
  await customer.sees('Não foi possível carregar.')
  // Covers two rules at once: the late answer has not replaced the rows, and neither has the
  // failed search for 'xyz'.
  await expect(rows(page)).toHaveText([TEAM])
  // The failure was set for one request, so the retry gets a real answer, and now 'no results' is
  // the right thing to show.
  await customer.taps('Tentar novamente')
  await customer.sees('Sem Resultados')
})
