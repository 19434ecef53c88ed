/*
 * These journeys check that going back in the app restores the place a customer left: the scroll
 * height, the selected day or tab, and the keyboard focus. A journey usually scrolls an element to
 * a known height, opens another page from it, goes back and compares the height. The backend's
 * answers are changed in between, so that a page must find its place in a shorter, late or failed
 * list. The helpers at the top measure heights and watch frames in the browser. The element with
 * the class is-veiled serves as the sign that a page is still being restored.
 */
import type { Locator, Page } from '@playwright/test'
import type { ScreenName } from '@/app/core/addresses'
import type { Str_EventData } from '@/events/model/event-lists'
import type { Customer } from './support/customer'
import { startAtMondayNoon } from './support/events'
import { expect, test } from './support/journey'
import { pullDown } from './support/pull'
import { opensSimulator, putTickets } from './support/tickets'

const FOOTBALL = '/Kestrin/EventList?SelectedModalityId=football'
const EVENTS = 'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGetFilterEvents'
const RELATED = 'Kestrin/EventsFlow/EventDetail/DataActionGetRelatedEvents'
const FAVOURITES = 'Kstrin_Events_MCW/Favorites/FavoriteEvents_MB/DataActionGetFavoriteEvents'

/**
 * Skeleton cards are left out, so an index or a wait counts only cards that are not placeholders.
 */
const cards = (page: Page) => page.locator('.cards .custom-carousel:not(.card-skeleton)')
const day = (page: Page, name: string) => page.getByRole('group', { name: 'Dia' }).getByRole('button', { name })
const scrolled = (page: Page) => page.getByRole('main').evaluate((main) => main.scrollTop)
/**
 * Gives undefined while the element has no box, so callers fall back to 0 or fail the comparison.
 */
const heightOf = async (element: Locator) => (await element.boundingBox())?.y

const LATER_DAYS = [{ Date: '2026-12-17' }]

/**
 * Asks for one day after another and joins the answers in the order of the arguments.
 */
async function eventsOf(page: Page, ...days: string[]) {
  const events: Str_EventData[] = []
  for (const SelectedDate of days) {
    const data = { version: '1', inputs: { SelectedModality: 'football', NavigationList: LATER_DAYS, SelectedDate } }
    const reply = await page.request.post(`/screenservices/${EVENTS}`, { data })
    events.push(...((await reply.json()) as { outputs: { EventDataList: Str_EventData[] } }).outputs.EventDataList)
  }
  return events
}

/** Gives the height at which the element comes to rest. */
async function scrollsTo(element: Locator) {
  // Waits five frames after the jump, so that the height is measured once layout has followed the
  // scroll.
  await element.evaluate(async (target) => {
    target.scrollIntoView({ block: 'center' })
    for (let frames = 0; frames < 5; frames++) await new Promise(requestAnimationFrame)
  })
  return heightOf(element)
}

/**
 * The index serves only to read the card's code; the returned locator then finds the card by that
 * code. A plain nth(200) would point at another match as soon as the list got shorter.
 */
async function scrollsToCard(page: Page, index: number) {
  const code = await cards(page).nth(index).locator('.info-1 b').textContent()
  const card = cards(page).filter({ has: page.getByText(code ?? '', { exact: true }) })
  return { card, height: await scrollsTo(card) }
}

async function opensMatch(customer: Customer, card: Locator) {
  await card.locator('.info-1').tap()
  await customer.isOn('EventDetail')
}

/**
 * Polls, because the page may still be moving when the veil goes. A difference below 2 pixels
 * passes, so 300 and 301.5 count as the same place.
 */
async function findsAgain({ page }: Customer, element: Locator, height = 0) {
  await expect(element).toBeInViewport()
  await expect(page.locator('.is-veiled')).toHaveCount(0)
  await expect.poll(async () => Math.abs(((await heightOf(element)) ?? 0) - height)).toBeLessThan(2)
}

/** The page's thread stands still for a while after the first rows of the next page that is found again. */
function stallsAtFirstRows(page: Page) {
  // The observer is set up and the call returns at once. When the first veiled rows appear, it
  // disconnects, so that it stalls once, and then blocks the thread for 320 ms with a busy loop.
  return page.evaluate(() => {
    new MutationObserver((_, observer) => {
      if (!document.querySelector('.is-veiled [data-place]')) return
      observer.disconnect()
      for (const start = performance.now(); performance.now() - start < 320;);
    }).observe(document.body, { childList: true, subtree: true })
  })
}

/** From now on, notes each frame in which the list's first card can be seen. */
function watchesTopOfList(page: Page) {
  // The handle refers to the live object in the page, so jsonValue later reads the count as it
  // stands then. A reload of the document would lose it.
  return page.evaluateHandle(() => {
    const seen = { frames: 0 }
    const look = () => {
      const first = document.querySelector('.page:not([inert]) .day-events .custom-carousel')
      // A first card above the window's top edge doesn't count, nor does one hidden by opacity.
      // Far down the list the count therefore stays at 0, unless the page shows its top for a
      // frame.
      if (first?.checkVisibility({ opacityProperty: true }) && first.getBoundingClientRect().top > 0) seen.frames++
      requestAnimationFrame(look)
    }
    look()
    return seen
  })
}

startAtMondayNoon()

test.describe.configure({ timeout: 120_000 })

test('back from a match and from the simulator finds the day and the same card, 200 cards down', async ({
  customer,
  backend,
  page,
}) => {
  // Three days are joined into one answer, to make a list long enough to have a card at index 200.
  const EventDataList = await eventsOf(page, '2026-12-15', '2026-12-16', '2026-12-17')
  await backend.endpoint({ path: EVENTS, mode: 'answer', outputs: { EventDataList } })
  await customer.returns(FOOTBALL)
  await day(page, 'Quarta-feira').tap()
  await expect(page.locator('.is-outdated')).toHaveCount(0)
  const { card, height } = await scrollsToCard(page, 200)
  // Starts only after the scroll, as the top of the list could rightly be seen before it.
  const top = await watchesTopOfList(page)

  await opensMatch(customer, card)
  await customer.taps('Voltar')
  await findsAgain(customer, card, height)
  await expect(day(page, 'Quarta-feira')).toHaveAttribute('aria-pressed', 'true')

  await customer.taps('Simulador')
  await customer.isOn('Simulator')
  // Without the first 30 events, the card that stood at index 200 stands at 170. The old scroll
  // distance would now show another match, so the page has to find the card itself.
  await backend.endpoint({ path: EVENTS, mode: 'answer', outputs: { EventDataList: EventDataList.slice(30) } })
  await customer.pressesBack()
  await findsAgain(customer, card, height)
  expect(await top.jsonValue()).toEqual({ frames: 0 })
})

test('back from a match finds its card among the favourites, also on a phone that stalls', async ({
  customer,
  backend,
  page,
}) => {
  const events = await eventsOf(page, '2026-12-15')
  const EventDataList = events.map((event, index) => ({
    Str_EventDateGroup: { StartDate: '2026-12-15', RowNumber: index + 1 },
    Str_EventData: event,
  }))
  await backend.endpoint({ path: FAVOURITES, mode: 'answer', outputs: { EventDataList } })
  await customer.returns()
  await customer.taps('Favoritos')
  await customer.isOn('FavoriteEvents')
  const { card, height } = await scrollsToCard(page, 12)
  await opensMatch(customer, card)
  // Must come while the match is open: the next veiled rows are then those of the favourites.
  await stallsAtFirstRows(page)
  await customer.pressesBack()
  await findsAgain(customer, card, height)
})

test('back from a match finds the place in its competition, and from there the tab and its row', async ({
  customer,
  page,
}) => {
  await customer.returns(FOOTBALL)
  await customer.taps('Competições')
  const competition = page.locator('.competitions .grow').nth(4)
  const rowHeight = await scrollsTo(competition)
  // Proves that the tab really is scrolled; at 0, the last check would also pass without any
  // restoring.
  expect(await scrolled(page)).toBeGreaterThan(0)
  await competition.tap()
  await customer.isOn('CompetitionEventsList')

  const { card, height } = await scrollsToCard(page, 7)
  await opensMatch(customer, card)
  await customer.pressesBack()
  await findsAgain(customer, card, height)

  // The second step back goes past the restored list, so the place of the tab must have outlived
  // the visit to the competition.
  await customer.pressesBack()
  await findsAgain(customer, competition, rowHeight)
})

test('back by keys, the focus is on what led away: a match, a competition, a line of a ticket', async ({
  customer,
  backend,
  page,
}) => {
  // Enter on the control both focuses it and opens the screen, so the focus must be back on the
  // same control after the return.
  async function comesBackTo(control: Locator, screen: ScreenName) {
    await control.press('Enter')
    await customer.isOn(screen)
    await customer.pressesBack()
    await expect(control).toBeFocused()
  }
  await putTickets({ customer, backend }, [{ odds: [1.1, 1.2, 1.3] }])
  await customer.taps('Eventos')
  await customer.isOn('EventList')
  const { card, height } = await scrollsToCard(page, 30)
  await comesBackTo(card.locator('.teams'), 'EventDetail')
  // One Tab from the teams must reach the first odd of the same card: the focus is truly there for
  // the keyboard, and moving on must not shift the card.
  await page.keyboard.press('Tab')
  await expect(card.locator('.odd').first()).toBeFocused()
  await findsAgain(customer, card, height)

  await customer.taps('Competições')
  await comesBackTo(page.locator('.competitions .grow').nth(4), 'CompetitionEventsList')
  await opensSimulator(customer)
  await comesBackTo(page.locator('.ticket-line').last().getByRole('link'), 'EventDetail')
})

test('back by keys from a ticket that I have deleted, the focus is on the button that led there', async ({
  customer,
  backend,
  page,
}) => {
  await putTickets({ customer, backend }, [{ odds: [1.1, 1.2] }])
  await customer.taps('Eventos')
  await customer.isOn('EventList')
  await page.getByRole('button', { name: 'Bilhete 1, 2 prognósticos' }).press('Enter')
  await customer.isOn('Simulator')
  await customer.taps('Eliminar bilhete 1')
  await customer.answers('Pretende eliminar este bilhete?', 'Sim')
  await customer.sees('Não existem bilhetes criados')
  await customer.pressesBack()
  // With the ticket gone, the button is sought by the name Simulador, no longer by the name that
  // counted two forecasts.
  await expect(page.getByRole('button', { name: 'Simulador' })).toBeFocused()
})

test('no page stays in memory after the way back', async ({ customer, page }) => {
  await customer.returns(FOOTBALL)
  const phone = await page.context().newCDPSession(page)
  const card = cards(page).nth(3).locator('.teams')
  // Makes three round trips, waiting each time for the focus to be back on the card, then collects
  // garbage so that only nodes still held are counted.
  async function nodesAfterVisits() {
    for (let visit = 0; visit < 3; visit++) {
      await card.tap()
      await customer.isOn('EventDetail')
      await customer.pressesBack()
      await customer.isOn('EventList')
      await expect(card).toBeFocused()
    }
    await phone.send('HeapProfiler.collectGarbage')
    return (await phone.send('Memory.getDOMCounters')).nodes
  }
  // The first round is also a warm-up: what the app keeps once is in the baseline. With 10,000
  // nodes before, the second round must stay below 13,000.
  const before = await nodesAfterVisits()
  expect(await nodesAfterVisits()).toBeLessThan(before * 1.3)
})

test('back from a match finds its line on a long ticket; the home page starts afresh', async ({
  customer,
  backend,
  page,
}) => {
  await putTickets({ customer, backend }, [{ odds: [1.1, 1.2, 1.3, 1.4, 1.5, 1.6, 1.7, 1.8] }])
  // Leaves the home page scrolled down, so that seeing its top at the end means it started afresh.
  await scrollsTo(page.getByText('Próximos eventos'))
  await opensSimulator(customer)
  const line = page.locator('.ticket-line').last()
  const height = await scrollsTo(line)
  await line.tap()
  await customer.isOn('EventDetail')
  await customer.pressesBack()
  await findsAgain(customer, line, height)

  await customer.pressesBack()
  await customer.isOn('HomeScreen')
  await expect(page.locator('.is-veiled')).toHaveCount(0)
  await expect(page.getByText('Destaques')).toBeInViewport()
})

test('a call that stalls hides the rest for two seconds at most, and moves nothing when it ends', async ({
  customer,
  backend,
  page,
}) => {
  await customer.returns(FOOTBALL)
  await opensMatch(customer, cards(page).first())
  await customer.sees('Eventos Relacionados')
  await scrollsTo(cards(page).last())
  await customer.taps('Simulador')
  await customer.isOn('Simulator')
  // The delay of 30 seconds is far longer than the 5 seconds allowed below, so the veil must lift
  // without waiting for this answer.
  await backend.endpoint({ path: RELATED, mode: 'late', delay: 30_000 })
  await customer.pressesBack()
  await expect(page.locator('.is-veiled')).toHaveCount(1)
  await expect(page.locator('.is-veiled')).toHaveCount(0, { timeout: 5000 })
  await expect(page.locator('.odd').first()).toBeVisible()

  const shown = await scrolled(page)
  await backend.reset()
  await expect(cards(page).first()).toBeAttached()
  // Leaves time for a late jump to show, since the scroll position is then read only once.
  await page.waitForTimeout(100)
  expect(await scrolled(page)).toBe(shown)
})

test('a day that is gone, a failure, a finger and a new visit win over the place', async ({
  customer,
  backend,
  page,
}) => {
  async function leavesFarDown() {
    await opensMatch(customer, (await scrollsToCard(page, 12)).card)
  }
  // The sign and the lifted veil are waited for first, because the scroll position is read without
  // a retry.
  async function isAtTop(sign: Locator) {
    await expect(sign).toBeVisible()
    await expect(page.locator('.is-veiled')).toHaveCount(0)
    expect(await scrolled(page)).toBe(0)
  }
  await customer.returns(FOOTBALL)

  await leavesFarDown()
  // Fails a single time, so that the button for trying again gets a list.
  await backend.endpoint({ path: EVENTS, mode: 'fail', times: 1 })
  await customer.pressesBack()
  await isAtTop(page.getByRole('button', { name: 'Tentar novamente' }))
  await customer.taps('Tentar novamente')

  await leavesFarDown()
  await backend.endpoint({ path: EVENTS, mode: 'late', delay: 2000, times: 1 })
  await customer.pressesBack()
  await customer.isOn('EventList')
  await pullDown(page)
  // Card 20 lies beyond the remembered card 12, so the list is long enough to jump there, yet the
  // pull must have kept it at the top.
  await isAtTop(cards(page).nth(20))

  await day(page, 'Terça-feira').tap()
  await expect(page.locator('.is-outdated')).toHaveCount(0)
  await leavesFarDown()
  await customer.taps('Eventos')
  await isAtTop(day(page, 'Hoje').and(page.locator('.selected')))

  await customer.pressesBack()
  await customer.isOn('EventDetail')
  // The clock moves to Wednesday, 16 December, so the Tuesday chosen on the earlier list is over
  // and its place can't be restored.
  await backend.clock({ now: '2026-12-16T12:00:00Z' })
  await customer.pressesBack()
  await isAtTop(cards(page).first())
})

test('the focus stands on the heading of each new page, also of one that waits for its name', async ({
  customer,
  page,
}) => {
  const focused = page.locator('h1:focus')
  await customer.returns()
  await expect(focused).toHaveAccessibleName(/Kestrin/)
  await customer.taps('Eventos')
  await expect(focused).toHaveText('Eventos')
  // The name is read from the card before the tap, to compare it with the heading that gets the
  // focus.
  const home = await cards(page).first().locator('.teams > span').first().innerText()
  await opensMatch(customer, cards(page).first())
  await expect(focused).toContainText(home.trim())
})

test('the keyboard never leads under the tabs or the ticket button', async ({ customer, page }) => {
  await customer.returns(FOOTBALL)
  await cards(page).nth(12).locator('.odd').first().focus()
  const tabs = await page.locator('.calendario-competicoes-content').boundingBox()
  for (const key of ['Tab', 'Shift+Tab']) {
    for (let step = 0; step < 45; step++) {
      await page.keyboard.press(key)
      // Tries again for up to two seconds, as scrolling may follow the key press. With main at 60
      // and tabs 50 high, the focused element must start at 109 or lower on the screen; one pixel
      // is allowed for rounding.
      await expect(async () => {
        const { y = 0, height = 0 } = (await page.locator(':focus').boundingBox()) ?? {}
        const top = (await heightOf(page.getByRole('main'))) ?? 0
        expect(y).toBeGreaterThanOrEqual(top + (tabs?.height ?? 0) - 1)
        expect(y + height).toBeLessThanOrEqual(((await heightOf(page.locator('.bottom-bar'))) ?? 0) + 1)
      }).toPass({ timeout: 2000 })
    }
  }
})

test('after more pages than a browser keeps, the back key still ends by leaving the app', async ({
  customer,
  page,
}) => {
  await customer.returns()
  // Browsers commonly keep about 50 history entries, so 56 visits push the oldest ones out.
  const visits = 56
  for (let count = 1; count <= visits; count++) {
    await page.evaluate(() => window.simulator.openLink('/Kestrin/InvalidPermissions'))
    // Waits until the history position has passed the count, so that each visit has its own entry
    // before the next link opens.
    await page.waitForFunction((position) => (history.state as { position: number }).position > position, count)
  }
  // Presses at most 57 times and stops at the first exit call, so a back key that leads nowhere
  // ends in a failed check, not an endless loop.
  for (let presses = 0; presses <= visits && (await customer.phoneCalls('exit')).length === 0; presses++) {
    await customer.pressesBack()
    await page.waitForTimeout(50)
  }
  expect(await customer.phoneCalls('exit')).toHaveLength(1)
})
