/*
 * Covers two ways to find events: the search page, and the filter that narrows the football list
 * by team or competition. Filter rows are first added, then saved, and many checks turn on that
 * difference: leaving or cancelling must drop what was added but not saved. Results are judged by
 * the cards shown, and in one case also by the inputs the back end received.
 */
import type { Page } from '@playwright/test'
import type { Customer } from './support/customer'
import { tapsTwice } from './support/double-tap'
import { section, startAtMondayNoon } from './support/events'
import { expect, test } from './support/journey'

const FOOTBALL = '/Kestrin/EventList?SelectedModalityId=football'
const FIND_EVENTS = 'Kstrin_Events_MCW/Events/EventSearch_MB/DataActionGetEvents'
const LIST_EVENTS = 'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGetFilterEvents'
const TEAM = 'Lagoa Norte'
const OTHER_TEAM = 'Óbidos Antiga'
const COMPETITION = 'Campeonato Distrital de Honra da Beira Interior, Série Norte'

startAtMondayNoon()

/**
 * Leaves out the placeholder cards, so a check waits for real events and does not count what
 * stands there while they load.
 */
const cards = (page: Page) => page.locator('.day-events .custom-carousel:not(.card-skeleton)')
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

async function searches({ page }: Customer, term: string) {
  await page.getByRole('searchbox').tap()
  await page.keyboard.type(term)
}

async function opensFilter(customer: Customer) {
  await customer.taps('Filtros')
  await customer.isOn('EventFilter')
}

/**
 * Types at most 20 characters, which for COMPETITION is "Campeonato Distrital", and picks the
 * result by its full name. "Guardar" is hidden during a search, so its return shows that the row
 * was added and the search closed.
 */
async function adds(customer: Customer, name: string) {
  await searches(customer, name.slice(0, 20))
  await expect(button(customer.page, 'Guardar')).toBeHidden()
  await customer.taps(`Juntar ${name} ao filtro`)
  await expect(button(customer.page, 'Guardar')).toBeVisible()
}

async function saves(customer: Customer) {
  await customer.taps('Guardar')
  await customer.isOn('EventList')
}

test('a customer finds an event by name and by code, and a competition', async ({ customer, backend, page }) => {
  const { code } = (await backend.cases()).accents
  await customer.returns()
  await customer.taps('Pesquisar')
  await customer.sees('Pesquise por código de evento, nome de oponente, país ou competição')

  // Holds back two searches by a second and a half, so the customer has to wait for the result to
  // appear.
  await backend.endpoint({ path: FIND_EVENTS, mode: 'late', delay: 1500, times: 2 })
  await searches(customer, 'obidos')
  await customer.taps(`${code} São João da Foz vs ${OTHER_TEAM}`)
  await customer.isOn('EventDetail')
  await expect(page).toHaveURL(new RegExp(`ModalityId=football&EventCode=${code}$`))

  await customer.pressesBack()
  await customer.isOn('EventsSearch')
  await searches(customer, code)
  // A list with one pattern demands exactly one button, so the code must find this event and no
  // other.
  await expect(section(page, 'Eventos desportivos').getByRole('button')).toHaveText([/Óbidos Antiga/])

  await customer.taps('Limpar')
  // Types without tapping the box again, so clearing must leave the focus in it.
  await page.keyboard.type('honra')
  await customer.taps(`${COMPETITION} Futebol`)
  await customer.isOn('CompetitionEventsList')
  await customer.sees(COMPETITION)

  await customer.taps('Voltar')
  await customer.isOn('EventsSearch')
  await customer.taps('Voltar')
  await customer.isOn('HomeScreen')
})

test('found events that were scrolled stay in sight when a refresh fails, and a new term is read from the top', async ({
  customer,
  backend,
  page,
}) => {
  // The twenty-first row lies far enough down to need scrolling, and its distance from the top of
  // the screen shows any later jump.
  const row = page.locator('.search-results .menu-row').nth(20)
  const top = async () => (await row.boundingBox())?.y
  await customer.returns('/Kestrin/EventsSearch')
  await searches(customer, 'ana')
  await row.scrollIntoViewIfNeeded()
  const before = await top()

  await backend.endpoint({ path: FIND_EVENTS, mode: 'fail' })
  // Moves the clock on before the app resumes, so that the found events count as due for a
  // refresh.
  await page.clock.setSystemTime('2026-12-14T13:00:00Z')
  await page.evaluate(() => window.simulator.resume())
  // Only asks that the message exists: the customer has scrolled down, and the list must not jump
  // to show it. After the next key press it has to be in sight.
  await expect(page.getByText('Não foi possível carregar.')).toBeAttached()
  expect(await top()).toBe(before)

  await page.keyboard.type(' ')
  await expect(page.getByText('Não foi possível carregar.')).toBeInViewport()
})

test('a customer narrows the list to a team and a competition, and changes that', async ({ customer, page }) => {
  await customer.returns(FOOTBALL)
  await opensFilter(customer)
  await adds(customer, TEAM)
  await adds(customer, COMPETITION)
  await saves(customer)
  // Team and competition add to each other: the Foz Côa event is there for the competition alone.
  await expect(cards(page)).toHaveText([/Lagoa Norte/, /Foz Côa/, /Lagoa Norte/])

  await opensFilter(customer)
  await customer.taps(`Retirar ${COMPETITION} do filtro`)
  await adds(customer, OTHER_TEAM)
  await page.getByRole('searchbox').tap()
  // Cancelling drops the team that was added but not saved, while the removal of the competition
  // holds. Only TEAM is left to save.
  await customer.taps('Cancelar')
  await expect(page.getByRole('listitem')).toHaveText([TEAM])
  await saves(customer)
  await expect(cards(page)).toHaveText([/Lagoa Norte/, /Lagoa Norte/])
})

const waysOut: Record<string, (customer: Customer) => Promise<unknown>> = {
  'the back arrow': (customer) => customer.taps('Voltar'),
  'the back key': (customer) => customer.pressesBack(),
  "the browser's history": ({ page }) => page.goBack(),
  // The bar leaves the filter by way of another page. When back returns to it the section must
  // hold its heading and no rows, so the unsaved team is gone already.
  async 'the bottom bar'(customer) {
    await customer.taps('Simulador')
    await customer.isOn('Simulator')
    await customer.pressesBack()
    await customer.isOn('EventFilter')
    await expect(section(customer.page, 'Equipas')).toHaveText('Equipas')
    await customer.pressesBack()
  },
}

for (const [way, leaves] of Object.entries(waysOut)) {
  test(`nothing unsaved narrows the list after leaving by ${way}`, async ({ customer, backend, page }) => {
    await customer.returns(FOOTBALL)
    await opensFilter(customer)
    await adds(customer, TEAM)
    await adds(customer, OTHER_TEAM)
    // A removal writes the ids of all other rows, saved or not.
    await customer.taps(`Retirar ${OTHER_TEAM} do filtro`)
    await expect(page.getByRole('listitem')).toHaveText([TEAM])

    await leaves(customer)
    await customer.isOn('EventList')
    // A list narrowed to TEAM has two cards, so a fourth one shows that it is not narrowed.
    await expect(cards(page).nth(3)).toBeAttached()
    const lists = (await backend.requests()).filter(({ path }) => path === LIST_EVENTS)
    // The set keeps each distinct value once, so a single request that carried a team's id would
    // add a member and fail the check.
    expect(new Set(lists.map(({ inputs }) => inputs.SelectedTeams))).toEqual(new Set(['']))
  })
}

test('double taps on plus, bin and "Guardar" count once', async ({ customer, page }) => {
  await customer.returns(FOOTBALL)
  await opensFilter(customer)
  await adds(customer, OTHER_TEAM)
  await adds(customer, 'Lagoa')

  // The second result's plus stands where the first stored row will have its bin.
  await searches(customer, 'lagoa')
  await tapsTwice(button(page, `Juntar ${TEAM} ao filtro`), 100)
  // The rows are not in the order they were added. "Lagoa" still being there shows that the second
  // tap did not hit its bin.
  await expect(page.getByRole('listitem')).toHaveText(['Lagoa', TEAM, OTHER_TEAM])

  // Once the row goes, the next one moves up under the finger. A second tap that counted would
  // take TEAM out as well.
  await tapsTwice(button(page, 'Retirar Lagoa do filtro'), 100)
  const pages = await page.evaluate(() => history.length)
  await tapsTwice(button(page, 'Guardar'), 0)
  await customer.isOn('EventList')
  await expect(cards(page)).toHaveText([/Lagoa Norte/, /Lagoa Norte/, /Óbidos Antiga/])
  // Saving adds one history entry; a second tap that counted would add another.
  expect(await page.evaluate(() => history.length)).toBe(pages + 1)
})
