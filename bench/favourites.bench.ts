/*
 * Measures the editor and the filter of favourite teams with 300 of them. The start-up answer that
 * brings the teams is set before each test, as the app asks for it when the customer returns. Both
 * tests first time the opening of the list, wait until it is complete, and then time ten taps on
 * one spot. Each tap has its own expected outcome, because the one before it has changed the list.
 */
import { expect, type Page } from '@playwright/test'
import { percentile, report } from './support/figures'
import { aimAt, slowDown, test, timeTap } from './support/measuring'

const SPLASH = 'Kstrin_MSync/ActionServer_SyncOnSplash'
const TEAMS = 300
const TAPS = 10

/**
 * Numbers from 1000 to 1299 all have four digits, so no name is part of another. With 1 and 10, a
 * selector that looks for "Equipa 1" would match both.
 */
const nameOf = (place: number) => `Equipa ${1000 + place}`
const rows = (page: Page) => page.getByRole('listitem')
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

test.beforeEach(async ({ backend }) => {
  const LocalTeamFavoriteList = Array.from({ length: TEAMS }, (_, place) => ({
    GlobalId: `X${place}`,
    Label: nameOf(place),
    ModalityId: 'football',
  }))
  const outputs = { SyncFavoriteTeams: { Success: true, LocalTeamFavoriteList } }
  await backend.endpoint({ path: SPLASH, mode: 'answer', outputs })
})

async function timeOpening(page: Page, link: string, selector: string) {
  const tap = await aimAt(button(page, link))
  await slowDown(page)
  const { sinceTap } = await timeTap(page, tap, { selector })
  // The time ends with the first rows, but the taps that follow must not compete with rows still
  // being added.
  await page.waitForFunction((count) => document.querySelectorAll('.long-list > li').length === count, TEAMS)
  return sinceTap
}

/** `outcomeOf` gives the selector of what a tap brings. */
async function slowTap(page: Page, tap: () => Promise<void>, outcomeOf: (count: number) => string) {
  const times: number[] = []
  for (let count = 0; count < TAPS; count++) {
    times.push((await timeTap(page, tap, { selector: outcomeOf(count) })).sinceTap)
  }
  return percentile(times, 95)
}

test('the editor with 300 favourite teams', async ({ customer, page }) => {
  await customer.returns('/Kestrin/AditionalOptions')
  const opening = await timeOpening(page, 'Favoritos', '.long-list .icon-color-favorite')
  report('300 favourites: first rows of the editor', opening, 'ms', 300)

  // The spot stays the same while the rows move up: tap 0 removes "Equipa 1000", tap 1 "Equipa
  // 1001", and so on.
  const firstStar = await aimAt(rows(page).first().getByRole('button'))
  // In its first frame the row has half faded.
  const goes = (count: number) => `.row-goes [aria-label*="${nameOf(count)}"]`
  report('300 favourites: a star removes its row, slowest', await slowTap(page, firstStar, goes), 'ms', 100)

  await page.getByRole('searchbox').fill('dunas')
  await expect(rows(page)).toHaveCount(1)
  const star = await aimAt(rows(page).getByRole('button'))
  // The label names what the next tap would do. The team found is not yet a favourite, so after
  // tap 0 it reads "Retirar", after tap 1 "Juntar".
  const turned = (count: number) => `.long-list [aria-label^=${count % 2 === 0 ? 'Retirar' : 'Juntar'}]`
  report('300 favourites: the star of a result, slowest', await slowTap(page, star, turned), 'ms', 100)
})

test('the filter with 300 favourite teams', async ({ customer, page }) => {
  await customer.returns()
  await customer.taps('Favoritos')
  await customer.isOn('FavoriteEvents')
  report('300 favourites: first rows of the filter', await timeOpening(page, 'Filtros', '[role=switch]'), 'ms', 300)

  const firstSwitch = await aimAt(page.getByRole('switch').first())
  // The switch starts on: tap 0 must leave it "false", tap 1 "true".
  const flipped = (count: number) => `.long-list > :first-child [aria-checked="${count % 2 === 1}"]`
  report('300 favourites: a switch, slowest', await slowTap(page, firstSwitch, flipped), 'ms', 100)
})
