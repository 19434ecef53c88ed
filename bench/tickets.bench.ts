/*
 * Measures three waits with ten full tickets: the bare calculation, the simulator with its edits,
 * and the first QR code. The scene is set at full speed, then `slowDown` is called, and only what
 * follows is reported. Taps are aimed beforehand and timed through the probe in the page.
 */
import { expect } from '@playwright/test'
import { build, type Rolldown } from 'vite'
import { makesQRCode } from '../e2e/support/qr-codes'
import { opensSimulator, putTickets } from '../e2e/support/tickets'
import { median, report } from './support/figures'
import { aimAt, lastCall, slowDown, test, timeTap } from './support/measuring'
import { TEN_TICKETS } from './support/ten-tickets'

const LINES = 'ActionGetMultipleTicketEvents_byPrognostics'
const WINNINGS = '.sums .total'

test('the bet rules', async ({ page }) => {
  const input = 'bench/support/ticket-sums.ts'
  // With `write` off the bundle stays in memory, and its code goes straight into the page.
  const built = await build({ mode: 'phones', logLevel: 'error', build: { write: false, rolldownOptions: { input } } })
  await page.addScriptTag({ type: 'module', content: (built as Rolldown.RolldownOutput).output[0].code })
  await slowDown(page)

  const rounds = await page.evaluate(() =>
    Array.from({ length: 21 }, () => {
      const began = performance.now()
      return { winnings: window.sumTickets(), time: performance.now() - began }
    }),
  )
  // The eight prices multiply to 52.0113, so a wrong sum fails before any time is reported.
  expect(rounds[0]?.winnings).toEqual(Array(10).fill(52.01))
  report('10 tickets: validated and summed', median(rounds.map(({ time }) => time)), 'ms', 5)
})

test('the simulator', async ({ customer, backend, page }) => {
  await putTickets({ customer, backend }, TEN_TICKETS)
  const simulator = await aimAt(page.locator('.middle-btn'))
  await slowDown(page)

  const { shown } = await timeTap(page, simulator, { selector: WINNINGS })
  // Both moments are on the page's clock, so the time the request took on its way drops out.
  report('10 tickets: shown, from the reply', shown - (await lastCall(page, LINES)).answered, 'ms', 300)
  await customer.isOn('Simulator')
  await expect(page.locator('.ticket-title')).toHaveCount(10)

  const lastLine = await aimAt(page.getByRole('checkbox').nth(7))
  const edits: number[] = []
  for (let count = 0; count < 8; count++) {
    // Each tap flips the same line. The old sum is read first, because the probe refuses a sight
    // that is already there and must wait for a different text.
    const otherThan = (await page.locator(WINNINGS).textContent()) ?? ''
    edits.push((await timeTap(page, lastLine, { selector: WINNINGS, otherThan })).sinceTap)
  }
  report('10 tickets: new sums, slowest of 8 edits', Math.max(...edits), 'ms', 100)
})

test('the QR pages', async ({ customer, backend, page }) => {
  await putTickets({ customer, backend }, TEN_TICKETS)
  await opensSimulator(customer)
  // Each ticket gets its code beforehand, so the timed tap finds all ten made. The tenth needs no
  // tap on its title.
  for (let order = 10; order > 0; order--) {
    if (order < 10) await page.getByText(`Bilhete ${order}`, { exact: true }).tap()
    await makesQRCode(customer)
    await page.goBack()
    await customer.isOn('Simulator')
  }
  const codes = await aimAt(page.getByRole('button', { name: '10 QR Codes' }))
  await slowDown(page)

  const { sinceTap } = await timeTap(page, codes, { selector: 'img[alt="QR Code do bilhete 1"]' })
  report('10 QR codes: code shown, from the tap', sinceTap, 'ms')
})
