/*
 * Measures the event lists with 300 events in one day, the home page and the step from one event
 * to another. The 300 are collected from several days of the back end's own data, then given back
 * as the answer for a single day. In each browser test the data and the target of the tap are
 * ready before the page is slowed down, and the times come from probes in the page. The long test
 * is one sequence: each step needs the list as the step before left it.
 */
import { expect, type Page } from '@playwright/test'
import type { Str_EventData } from '@/events/model/event-lists'
import { pullDown } from '../e2e/support/pull'
import { putTickets } from '../e2e/support/tickets'
import { median, report } from './support/figures'
import { aimAt, lastCall, longestTask, slowDown, test, timeTap } from './support/measuring'
import { slowTapOn } from './support/taps'

const EVENTS = 'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGetFilterEvents'
const STRIP = 'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGetEventCalendarNavigation'
const CARDS = '.day-events .custom-carousel'
const COMBINED_TICKET = [{ odds: [1.5, 2, 3] }]

/** No day of the sample data is that full: these are the football lists of the days ahead, in three calls. */
async function daysAhead(origin = '') {
  const ask = (path: string, inputs: object) =>
    fetch(`${origin}/screenservices/${path}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ version: '1', inputs: { SelectedModality: 'football', ...inputs } }),
    })
  const { outputs } = await (await ask(STRIP, {})).json()
  const replies: Blob[] = []
  // The first entry of the strip is passed over. The calls go out one after another, so their
  // times add up in the benchmark of the back end.
  for (const { Date: SelectedDate } of outputs.NavigationList.slice(1)) {
    // The strip's outputs go back as inputs, with the date replaced. A blob waits for the whole
    // body without parsing it, which keeps the parsing out of the measured time.
    replies.push(await (await ask(EVENTS, { ...outputs, SelectedDate })).blob())
  }
  return replies
}

async function threeHundredOf(replies: Blob[]) {
  const texts = await Promise.all(replies.map((reply) => reply.text()))
  // The lists are joined in the order of their days and cut at 300. If the sample data ever yields
  // fewer, the check below fails instead of a smaller list being measured.
  const events = texts.flatMap((text) => JSON.parse(text).outputs.EventDataList as Str_EventData[]).slice(0, 300)
  expect(events).toHaveLength(300)
  return events
}

/** A finger flings the page up, again and again. */
async function fling(page: Page, times: number) {
  const touch = await page.context().newCDPSession(page)
  for (let count = 0; count < times; count++) {
    // From 700 to 250 in steps of 50: one touchStart and nine touchMoves, 450 px in all for each
    // fling.
    for (let y = 700; y >= 250; y -= 50) {
      const type = y === 700 ? 'touchStart' : 'touchMove'
      await touch.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 195, y }] })
    }
    await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    await page.waitForTimeout(200)
  }
}

function placesOfCards(page: Page) {
  return page.evaluate((cards) => {
    // All cards, and the buttons of those among the first three children of their parent. Each
    // part gives four edges in document order, so two results can be compared index by index as
    // long as the same parts are there.
    const parts = document.querySelectorAll(`${cards}, ${cards}:nth-child(-n + 3) button`)
    return [...parts]
      .map((part) => part.getBoundingClientRect())
      .flatMap((box) => [box.x, box.y, box.right, box.bottom])
  }, CARDS)
}

test('the back end', async ({ baseURL }) => {
  const times: number[] = []
  for (let count = 0; count < 50; count++) {
    const began = performance.now()
    const replies = await daysAhead(baseURL)
    // The time is taken before `threeHundredOf`, whose parsing is the test's work and not the back
    // end's.
    times.push(performance.now() - began)
    await threeHundredOf(replies)
  }
  report('300 events: answered by the back end, in three lists', median(times), 'ms', 20)
})

test('a day of 300 events', async ({ customer, backend, page, baseURL }) => {
  await putTickets({ customer, backend }, COMBINED_TICKET)
  const events = await threeHundredOf(await daysAhead(baseURL))
  const offer = (EventDataList: Str_EventData[]) =>
    backend.endpoint({ path: EVENTS, mode: 'answer', outputs: { EventDataList } })
  await offer(events)
  const football = await aimAt(page.getByRole('button', { name: 'Futebol', exact: true }))
  await slowDown(page)

  const { shown } = await timeTap(page, football, { selector: `${CARDS} .odd` })
  // Counted from the reply, so neither the tap nor the time the back end takes is part of it.
  report('300 events: first cards, from the reply', shown - (await lastCall(page, EVENTS)).answered, 'ms', 300)

  // While pages change, two are in the document. Waiting for the old one to go keeps its removal
  // out of the scrolling figures.
  await page.waitForFunction(() => document.querySelectorAll('.page').length === 1)
  report('300 events: longest task, scrolling as they come', await longestTask(page, () => fling(page, 6)), 'ms', 50)
  await expect(page.locator(CARDS)).toHaveCount(300, { timeout: 30_000 })
  report('300 events: longest task, scrolling, all drawn', await longestTask(page, () => fling(page, 6)), 'ms', 50)
  // Twelve flings move the finger 5400 px. If the page had not followed, the two figures above
  // would describe a page at rest.
  expect(await page.locator('main').evaluate((main) => main.scrollTop)).toBeGreaterThan(4000)

  report('300 events: tap marked, 95th percentile', await slowTapOn(page.locator(CARDS)), 'ms', 100)

  // The edges are relative to the window, so both measurements need the same scroll position. The
  // pull to refresh starts from the top as well.
  await page.locator('main').evaluate((main) => main.scrollTo(0, 0))
  await page.waitForTimeout(500)
  const before = await placesOfCards(page)
  await offer(events.map((event) => ({ ...event, MarketOutcome1_Price: 123.45, MarketOutcome1_EvolutionId: 'Up' })))
  await pullDown(page)
  // Once the last card shows the new price, the list has been redrawn down to its end and can be
  // measured.
  await expect(page.locator(CARDS).last()).toContainText('123,45', { timeout: 30_000 })
  // A part that had no counterpart before gives NaN, which `Math.max` passes on, so added parts
  // can't pass for cards that stood still.
  const moves = (await placesOfCards(page)).map((edge, index) => Math.abs(edge - (before[index] ?? NaN)))
  report('300 events: moved by an odds change', Math.max(...moves), 'px', 0)
})

test('taps on the home page', async ({ customer, backend, page }) => {
  await putTickets({ customer, backend }, COMBINED_TICKET)
  await slowDown(page)
  report('Home page: tap marked, 95th percentile', await slowTapOn(page.getByLabel('Próximos Eventos')), 'ms', 100)
})

test('from one event to another', async ({ customer, backend, page }) => {
  await customer.returns(`/Kestrin/EventDetail?ModalityId=football&EventCode=${(await backend.cases()).steady.code}`)
  const related = await aimAt(page.getByLabel('Eventos Relacionados').locator('.info-1').first())
  await slowDown(page)
  // The tap is measured inside the longest task, and the extra second lets work that follows the
  // first markets count too.
  const longest = await longestTask(page, async () => {
    // Matches only in the page right after the inert one, so the markets of the event being left
    // don't end the measurement.
    const { sinceTap } = await timeTap(page, related, { selector: '.page[inert] + .page .market .odd' })
    report('Next event: markets, from the tap', sinceTap, 'ms')
    await page.waitForTimeout(1000)
  })
  report('Next event: longest task', longest, 'ms')
})
