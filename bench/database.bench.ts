/*
 * Counts how often the app calls its database driver at a start, on a tap on an odd and on a tap
 * on a bell. The page logs the calls in `window.probe`; `driverCalls` empties that log, so each
 * report covers just what happened since the count before it.
 */
import { expect, type Page } from '@playwright/test'
import { putTickets } from '../e2e/support/tickets'
import { report } from './support/figures'
import { test } from './support/measuring'

const QUIET_MS = 1500

/** Since the last count, once no more have come for a while. On a phone each one crosses the bridge. */
async function driverCalls(page: Page) {
  let calls = 0
  for (;;) {
    await page.waitForTimeout(QUIET_MS)
    // `splice(0)` empties the log as it reads it, so no call counts twice. Rounds of 12, 3 and 0
    // give 15, after three waits of 1.5 s.
    const more = await page.evaluate(() => window.probe.driverCalls.splice(0).length)
    if (more === 0) return calls
    calls += more
  }
}

test("calls of the database's driver", async ({ customer, backend, page }) => {
  const events = page.getByLabel('Próximos Eventos')
  await putTickets({ customer, backend }, [{ odds: [1.5, 2, 3] }])
  // Thrown away: these calls belong to the preparation, not to the start.
  await driverCalls(page)

  await customer.returns()
  await expect(events).toBeVisible()
  report('Database: a start', await driverCalls(page), 'calls', 60)

  await events.locator('.odd:enabled[aria-pressed="false"]').last().tap()
  await expect(events.locator('.odd').and(page.locator('[aria-pressed="true"]')).last()).toBeVisible()
  report('Database: a tap on an odd', await driverCalls(page), 'calls')

  await events
    .getByRole('button', { name: /alerta/i })
    .last()
    .tap()
  await expect(events.locator('.is-active-subscription')).toHaveCount(1)
  report('Database: a tap on a bell', await driverCalls(page), 'calls', 20)
})
