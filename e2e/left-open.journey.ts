/*
 * Leaves the app open for hours or days and checks what the customer finds on coming back: old
 * odds that must not be bet on, new matches that must not catch a tap meant for others, and pages
 * that recover when the network wakes late. Time passes by moving the clocks of the backend and
 * the page and then resuming the simulated phone. Delayed answers keep the old content in view
 * long enough to touch it. The dates build on a start on Monday 14 December, so the day shown
 * tells old matches from new.
 */
import type { Locator, Page } from '@playwright/test'
import type { EndpointPath, TestSwitches } from '../backend/test-switches-client'
import type { Customer } from './support/customer'
import { section, startAtMondayNoon } from './support/events'
import { expect, test } from './support/journey'
import { pullDown } from './support/pull'
import { makesQRCode } from './support/qr-codes'
import { opensSimulator, putTickets, ticketTitles } from './support/tickets'

/**
 * One night after the start, and for the next constant two. Both are in UTC, as the Z says.
 */
const TUESDAY = '2026-12-15T08:00:00Z'
const WEDNESDAY = '2026-12-16T01:00:00Z'

const FEATURED = 'Kestrin/MainFlow/HomeScreen/DataActionGetFeaturedEvents'
const FAVOURITES = 'Kstrin_Events_MCW/HomePageEvents/HomepageEvents_MB/DataActionGetFavoriteEvents'
const NEXT = 'Kstrin_Events_MCW/HomePageEvents/HomepageEvents_MB/DataActionGetNextEvents'
const DAYS = 'Kstrin_Events_CCW/Mobile_EventList/EventList_MB/DataActionGetEventCalendarNavigation'

/**
 * The place in a card where its start is written. The tests read the first one to tell which day
 * is shown.
 */
const starts = (page: Page) => page.locator('.cards .info-1 span')

/** Until then the phone lay in a drawer, with the app open. */
async function comesBack(now: string, { page }: Customer, backend: TestSwitches) {
  // Both clocks move before the phone resumes, so that whatever the app does on waking already
  // meets the new time. In the other order it could ask for, or judge, the matches of the day
  // before.
  await backend.clock({ now })
  await page.clock.setSystemTime(now)
  await page.evaluate(() => window.simulator.resume())
}

/** At once, whatever lies over the target: `tap` would wait until nothing does. */
async function touches(target: Locator) {
  const { x = 0, y = 0, width = 0, height = 0 } = (await target.boundingBox()) ?? {}
  await target.page().touchscreen.tap(x + width / 2, y + height / 2)
}

startAtMondayNoon()

test('after two nights, a tap on an odd that is still on the home page costs me no ticket', async ({
  customer,
  backend,
  page,
}) => {
  await putTickets({ customer, backend }, [{ odds: [2, 3, 4], stake: 10 }])
  const odd = section(page, 'Próximos Eventos').locator('.odd').first()
  await odd.scrollIntoViewIfNeeded()
  // With answers a second late, the odds from Monday are still on the page when it is touched.
  await backend.endpoint({ path: '*', mode: 'late', delay: 1000 })
  await comesBack(WEDNESDAY, customer, backend)
  await touches(odd)

  await backend.endpoint({ path: '*', mode: 'ok' })
  await page.locator('.middle-btn').tap()
  await customer.isOn('Simulator')
  // A list with one pattern demands exactly one ticket. Had the old odd been taken, the title or
  // the number of tickets could differ.
  await expect(ticketTitles(customer)).toHaveText([/^Bilhete 1/])
})

/** Says that it has a network, but reaches no server. */
const losesServer = (page: Page) => page.route('**/screenservices/**', (call) => call.abort())

// The address ending in `EventCode=` is completed inside the test, because the code of the match
// is known only once the backend has been asked.
for (const address of [
  'HomeScreen',
  'EventList?SelectedModalityId=football',
  'CompetitionEventsList?ModalityId=football&CompetitionId=C001',
  'EventDetail?ModalityId=football&EventCode=',
  'FavoriteEvents?ModalityId=football',
]) {
  test(`when the network wakes late, after a night, ${address} lets me try again`, async ({
    customer,
    backend,
    page,
  }) => {
    const { steady } = await backend.cases()
    await customer.returns(`/Kestrin/EventDetail?ModalityId=football&EventCode=${steady.code}`)
    // The list of favourites needs a team with matches, or that page would have no odds to wait
    // for.
    await customer.taps('Juntar Marés de Aveiro aos favoritos')
    await expect(page.getByRole('button', { name: 'Retirar Marés de Aveiro dos favoritos' })).toBeVisible()
    // `$&` stands for the matched text, so a code `M7` turns `EventCode=` into `EventCode=M7`.
    // Addresses that do not end that way stay as they are.
    await customer.starts(`/Kestrin/${address.replace(/EventCode=$/, `$&${steady.code}`)}`)
    await expect(page.locator('button.odd').first()).toBeVisible()

    await losesServer(page)
    await comesBack(TUESDAY, customer, backend)
    await customer.sees('Não foi possível carregar.')
    // Beside the message no odd of the night before may remain in the content.
    await expect(page.locator('.content button.odd')).toHaveCount(0)
    await page.unroute('**/screenservices/**')
    await customer.taps('Tentar novamente')
    await expect(page.locator('button.odd').first()).toBeVisible()
  })
}

test('an old odd is chosen neither by finger nor by key', async ({ customer, backend, page }) => {
  await putTickets({ customer, backend }, [{ odds: [2, 3, 4], stake: 10 }])
  const odd = section(page, 'Próximos Eventos').locator('.odd').first()
  // The focus is set before the phone sleeps, so Enter goes to an odd that has meanwhile grown
  // old.
  await odd.focus()
  await backend.endpoint({ path: '*', mode: 'late', delay: 1000 })
  await comesBack(WEDNESDAY, customer, backend)
  await page.keyboard.press('Enter')
  // Waits for the new matches before looking at the ticket, so that a late effect of the key would
  // show as well.
  await expect(starts(page).first()).not.toContainText('14')
  await customer.sees('Bilhete 1')
  await page.locator('.middle-btn').tap()
  await customer.isOn('Simulator')
  await expect(ticketTitles(customer)).toHaveText([/^Bilhete 1/])
})

test('while another day is on its way, no match of this one is chosen by key', async ({ customer, backend, page }) => {
  await customer.returns('/Kestrin/EventList?SelectedModalityId=football')
  await expect(starts(page).first()).toContainText('14')
  await backend.endpoint({ path: '*', mode: 'late', delay: 1000 })
  await page.locator('.calendar-navigation-card').nth(1).tap()
  // `press` focuses the odd and sends the key without a pointer, so a layer that merely catches
  // taps would not stop it. The answers are a second late, so this is still a match of the 14th.
  await page.locator('.day-events .odd').first().press('Enter')
  await expect(starts(page).first()).toContainText('15')
  await expect(page.locator('.is-active-bet')).toHaveCount(0)
})

/** For how long the first card of the list takes no tap once it is another one. */
const guardedMs = (list: Locator) =>
  list.evaluate(async (element) => {
    // A card is told from the next by the text of its start and competition line, so the list must
    // change that text when its first match changes.
    const first = () => element.querySelector('.info-1')?.textContent
    // Asks the browser what lies on top at the corner of the price. If something covers the card,
    // the element found is not inside an odd and the tap would not arrive.
    const takesTap = () => {
      const price = element.querySelector('.odd .price')
      price?.scrollIntoView({ block: 'center' })
      const { x = 0, y = 0 } = price?.getBoundingClientRect() ?? {}
      return document.elementFromPoint(x, y)?.closest('.odd') !== null
    }
    // Looks once per animation frame, so the measured time is exact to about one frame.
    const until = async (isSo: () => unknown) => {
      while (!isSo()) await new Promise(requestAnimationFrame)
      return performance.now()
    }
    // Read when the function is called, so the call must come before the new matches do. A card
    // that changes at 5000 ms and takes a tap again at 5300 ms gives 300.
    const before = first()
    const cameAt = await until(() => first() !== before)
    return (await until(takesTap)) - cameAt
  })

test('matches that come late take no tap that was meant for those before them', async ({ customer, backend, page }) => {
  await customer.returns('/Kestrin/CompetitionEventsList?ModalityId=football&CompetitionId=C001')
  await expect(starts(page).first()).toContainText('14')
  // Late enough for the measurement, which begins after the phone has resumed, to see the old
  // first card.
  await backend.endpoint({ path: '*', mode: 'late', delay: 2500 })
  await comesBack('2026-12-14T22:59:00Z', customer, backend)
  expect(await guardedMs(page.locator('.cards'))).toBeGreaterThan(200)
})

// The columns are the heading, the endpoint to be replaced, the endpoint its rows are borrowed
// from, and the field that holds them. The favourites borrow from the next events, so the section
// is filled without any team being chosen.
for (const [name, path, source, rows] of [
  ['Destaques', FEATURED, FEATURED, 'FeaturesList'],
  ['Favoritos', FAVOURITES, NEXT, 'EventDataList'],
  ['Próximos Eventos', NEXT, NEXT, 'EventDataList'],
] as const) {
  test(`after a pull, what takes the place of a match that has gone takes no tap at first: ${name}`, async ({
    customer,
    backend,
    page,
  }) => {
    // Fetches real rows straight from the server, without the app, so the prepared answers have
    // the form that the app expects.
    const reply = await page.request.post(`/screenservices/${source}`, { data: { version: '1', inputs: {} } })
    const { outputs } = (await reply.json()) as { outputs: Record<string, unknown[]> }
    const answers = (list = outputs[rows]) =>
      backend.endpoint({ path: path as EndpointPath, mode: 'answer', outputs: { [rows]: list } })
    await answers()
    await customer.returns()
    const list = section(page, name)
    await expect(list.locator('.odd').first()).toBeVisible()
    // Leaves out the first match. After the pull, the second moves up into its place, under a
    // finger that may be aiming at the first.
    await answers(outputs[rows]?.slice(1))
    // Started but not awaited, because the watch must be running before the pull changes the list.
    const guarded = guardedMs(list)
    await pullDown(page)
    expect(await guarded).toBeGreaterThan(200)
  })
}

test('when only the days are missing, the event list does not speak of yesterday', async ({
  customer,
  backend,
  page,
}) => {
  await customer.returns('/Kestrin/EventList?SelectedModalityId=football')
  await expect(starts(page).first()).toContainText('14')
  // The other endpoints go on answering, so matches may arrive while the day they belong to is
  // unknown. The page must then show its message and no date of the day before.
  await backend.endpoint({ path: DAYS, mode: 'fail' })
  await comesBack(TUESDAY, customer, backend)
  await customer.sees('Não foi possível carregar.')
  await expect(page.getByText('14 de dez')).toHaveCount(0)
  await backend.endpoint({ path: DAYS, mode: 'ok' })
  await customer.taps('Tentar novamente')
  await expect(starts(page).first()).toContainText('15')

  await backend.endpoint({ path: DAYS, mode: 'fail' })
  // The clocks move without a resume, so this time it is the pull that meets the new day.
  await backend.clock({ now: WEDNESDAY })
  await page.clock.setSystemTime(WEDNESDAY)
  await pullDown(page)
  await customer.sees('Não foi possível carregar.')
  await expect(page.getByText('15 de dez')).toHaveCount(0)
})

test('after a night the event list shows the day that has come', async ({ customer, backend, page }) => {
  await customer.returns('/Kestrin/EventList?SelectedModalityId=football')
  await expect(starts(page).first()).toContainText('14')
  await comesBack(TUESDAY, customer, backend)
  await expect(starts(page).first()).toContainText('15')
})

test('the match that I was looking at stays in its place when the matches before it are over', async ({
  customer,
  backend,
  page,
}) => {
  await customer.returns('/Kestrin/CompetitionEventsList?ModalityId=football&CompetitionId=C001')
  // The last match of Wednesday has earlier ones above it. When Monday's disappear, the page grows
  // shorter and would move this one upwards if the scroll position did not follow.
  const match = page.locator('.cards .custom-carousel').filter({ hasText: '16/12' }).last()
  await match.scrollIntoViewIfNeeded()
  // Held is what stands still.
  await page.waitForTimeout(200)
  const before = await match.boundingBox()
  await comesBack(TUESDAY, customer, backend)
  await expect(page.locator('.is-outdated')).toHaveCount(0)
  await expect(page.getByText('14 de dezembro')).toHaveCount(0)
  // Precision 0 allows a difference of less than half a pixel. It polls, since the place may
  // settle a moment after the old matches have gone.
  await expect.poll(async () => (await match.boundingBox())?.y).toBeCloseTo(before?.y ?? 0, 0)
})

test('a QR code past its time is no longer shown to the clerk', async ({ customer, backend }) => {
  await putTickets({ customer, backend }, [{ odds: [2] }])
  await opensSimulator(customer)
  await makesQRCode(customer)
  await comesBack('2026-12-17T08:00:00Z', customer, backend)
  await customer.answers('Este QR Code deixou de ser válido.', 'Continuar')
})

test('a QR code past its time is withdrawn at the next return, if the first came too early for the network', async ({
  customer,
  backend,
  page,
}) => {
  await putTickets({ customer, backend }, [{ odds: [2] }])
  await opensSimulator(customer)
  await makesQRCode(customer)
  await losesServer(page)
  await comesBack('2026-12-17T08:00:00Z', customer, backend)
  // Gives the check made on the first return time to fail before the server can be reached again.
  // The return a minute later has to ask anew.
  await page.waitForTimeout(3000)
  await page.unroute('**/screenservices/**')
  await comesBack('2026-12-17T08:01:00Z', customer, backend)
  await customer.answers('Este QR Code deixou de ser válido.', 'Continuar')
})

test('a phone that wakes a second before its network shows new events as soon as there is one', async ({
  customer,
  backend,
  page,
}) => {
  await customer.returns()
  await expect(starts(page).first()).toContainText('14')
  await customer.setsNetwork(false)
  await comesBack(TUESDAY, customer, backend)
  // The phone is awake for a second without a network. After that, its coming back must be enough
  // to load Tuesday's matches, with no tap and no second resume.
  await page.waitForTimeout(1000)
  await customer.setsNetwork(true)
  await expect(starts(page).first()).toContainText('15')
  // Read once and at once. An expectation that retries would also pass if a message had been shown
  // and then gone away.
  expect(await page.locator('.toast').count()).toBe(0)
})

test('from a page without news too, the first page opened as the phone wakes is there', async ({
  customer,
  backend,
  page,
}) => {
  await customer.returns('/Kestrin/AditionalOptions')
  await losesServer(page)
  await comesBack(TUESDAY, customer, backend)
  await customer.taps('Eventos')
  // The event list is opened while its requests still fail. It must keep trying for this second
  // and then fill by itself, without a message to the customer.
  await page.waitForTimeout(1000)
  await page.unroute('**/screenservices/**')
  await expect(starts(page).first()).toContainText('15')
  await expect(page.getByText('Não foi possível carregar.')).toHaveCount(0)
})
