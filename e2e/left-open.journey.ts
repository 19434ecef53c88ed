import type { Locator, Page } from '@playwright/test'
import type { TestSwitches } from '../backend/test-switches-client'
import type { Customer } from './support/customer'
import { section, startAtMondayNoon } from './support/events'
import { expect, test } from './support/journey'
import { makesQRCode } from './support/qr-codes'
import { opensSimulator, putTickets, ticketTitles } from './support/tickets'

const TUESDAY = '2026-12-15T08:00:00Z'
const WEDNESDAY = '2026-12-16T01:00:00Z'

const starts = (page: Page) => page.locator('.cards .info-1 span')

/** Until then the phone lay in a drawer, with the app open. */
async function comesBack(now: string, { page }: Customer, backend: TestSwitches) {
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
  await backend.endpoint({ path: '*', mode: 'late', delay: 1000 })
  await comesBack(WEDNESDAY, customer, backend)
  await touches(odd)

  await backend.endpoint({ path: '*', mode: 'ok' })
  await page.locator('.middle-btn').tap()
  await customer.isOn('Simulator')
  await expect(ticketTitles(customer)).toHaveText([/^Bilhete 1/])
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
  const match = page.locator('.cards .custom-carousel').filter({ hasText: '16/12' }).last()
  await match.scrollIntoViewIfNeeded()
  const before = await match.boundingBox()
  await comesBack(TUESDAY, customer, backend)
  await expect(page.locator('.is-outdated')).toHaveCount(0)
  await expect(page.getByText('14 de dezembro')).toHaveCount(0)
  await expect.poll(async () => (await match.boundingBox())?.y).toBeCloseTo(before?.y ?? 0, 0)
})

test('a QR code past its time is no longer shown to the clerk', async ({ customer, backend }) => {
  await putTickets({ customer, backend }, [{ odds: [2] }])
  await opensSimulator(customer)
  await makesQRCode(customer)
  await comesBack('2026-12-17T08:00:00Z', customer, backend)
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
  await page.waitForTimeout(1000)
  await customer.setsNetwork(true)
  await expect(starts(page).first()).toContainText('15')
  expect(await page.locator('.toast').count()).toBe(0)
})
