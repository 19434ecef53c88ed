/*
 * Follows tickets from the simulator to a QR code that a scanner can read, also when odds change,
 * services fail or the network goes. The journeys put tickets on the phone with `putTickets`, make
 * codes in the simulator, then disturb the back end or the phone and look at the codes again. The
 * proof is mostly a scan of the screen, compared with the text that `betOn` builds from the same
 * selections. Ticket numbers follow the order on the phone, so they move up when a ticket before
 * them goes.
 */
import type { Route } from '@playwright/test'
import sharp from 'sharp'
import { PROGRAMME } from '../backend/sample/schedule'
import type { Customer } from './support/customer'
import { expect, test } from './support/journey'
import { makesQRCode, qrPageOf, scan, sharesTicket, showsAtCounter } from './support/qr-codes'
import { swipesToNextPage } from './support/swipe'
import { opensSimulator, openTicket, putTickets, seesSums, type HomeWin, ticketTitles } from './support/tickets'

const QR_CODE = 'Kstrin_Bet_MCS/ActionTicket_GenerateQRCode_Mobile'
const REFRESH_OF_ONE = 'Kstrin_Bet_MCS/ActionGetSingleTicketEvents_byPrognostics'
/**
 * Asks for many tickets at once, where the path above serves the old addresses. Both strings are
 * used to set the back end's answer or hold the request, and to count the requests by exact path.
 */
const REFRESH = 'Kstrin_Bet_MCS/ActionGetMultipleTicketEvents_byPrognostics'

// Single waits in here last up to 45 seconds, more than Playwright's usual 30 for a whole test.
test.describe.configure({ timeout: 120_000 })

/**
 * The text that the code must hold: fields parted by bars, outcomes by commas. The selections have
 * to come in the ticket's own order, as the comparison is exact.
 */
function betOn(wins: HomeWin[] = [], { type = 'combined', stake = 1, system = '' } = {}) {
  return ['KESTRIN1', PROGRAMME, type, stake, system, wins.map(({ outcome }) => outcome).join()].join('|')
}

/**
 * The second line waits until the ticket has opened, so that sums read next are not those of the
 * ticket before.
 */
async function switchesTo(customer: Customer, order: number) {
  await customer.page.getByText(`Bilhete ${order}`, { exact: true }).tap()
  await expect(openTicket(customer)).toContainText(`Bilhete ${order}`)
}

async function goesBackTo(customer: Customer, screen: Parameters<Customer['isOn']>[0]) {
  await customer.taps('Voltar')
  await customer.isOn(screen)
}

/** Ends in the simulator, with a code for each ticket. */
async function makesAllCodes(customer: Customer, count: number) {
  // Counts down because `putTickets` leaves the last ticket selected: with three, the third needs
  // no switch, then come 2 and 1. `count` must therefore be the number of tickets on the phone.
  // Ticket 1 stands open at the end.
  await opensSimulator(customer)
  for (let order = count; order > 0; order--) {
    if (order < count) await switchesTo(customer, order)
    await makesQRCode(customer)
    await goesBackTo(customer, 'Simulator')
  }
}

/**
 * The first input of each call is the event's name.
 */
const usageEvents = async (customer: Customer) =>
  (await customer.phoneCalls('analytics.logEvent')).map(([name]) => name)

test('I work on three tickets, make their QR codes, share one and show them without a network', async ({
  customer,
  backend,
  page,
}) => {
  // The first ticket's selections are not kept, since that ticket is deleted on the way. A ticket
  // without a stake gets 1 €.
  const [, four = [], eight] = await putTickets({ customer, backend }, [
    { odds: [1.7, 2.45] },
    { odds: [1.5, 2, 3, 4] },
    { odds: [2, 2, 2, 2, 2, 1.5, 1.5, 1.25], stake: 5 },
  ])
  // What the second ticket has become by the time its code is made: stake 2, its last line out,
  // and two of the remaining three.
  const systemBet = betOn(four.slice(0, 3), { type: 'multiple', stake: 2, system: 'twoOfThree' })
  const longBet = betOn(eight, { stake: 5 })

  await test.step('I switch between the tickets', async () => {
    await opensSimulator(customer)
    // The third ticket is open: 2 × 2 × 2 × 2 × 2 × 1.5 × 1.5 × 1.25 is 90, times 5 € gives 450.
    await seesSums(customer, '5,00', '450,00')
    await switchesTo(customer, 1)
    // 1.7 × 2.45 is 4.165, shown rounded up.
    await seesSums(customer, '1,00', '4,17')
    await switchesTo(customer, 2)
    await seesSums(customer, '1,00', '36,00')
  })

  await test.step('I change type, stake and system', async () => {
    await customer.taps('Simples')
    // Four single bets of 1 €, which win 1.5 + 2 + 3 + 4.
    await seesSums(customer, '4,00', '10,50')
    await openTicket(customer).getByLabel('Montante base').selectOption('2 €')
    await seesSums(customer, '8,00', '21,00')
    await customer.taps('Múltipla')
    // Starts with pairs: six of them at 2 € cost 12 €. Their products 3, 4.5, 6, 6, 8 and 12 add
    // up to 39.5, and twice that is 79.
    await seesSums(customer, '12,00', '79,00')
    await customer.taps('3 de 4 (4 combinações)')
    // Four triples: 9 + 12 + 18 + 24 is 63, times 2 €.
    await seesSums(customer, '8,00', '126,00')
  })

  await test.step('I take lines out and in', async () => {
    const boxes = openTicket(customer).getByRole('checkbox')
    await customer.tapsOn(boxes.first())
    // With three lines left the system is pairs again, not the triples chosen before: 6 + 8 + 12
    // is 26, times 2 €. Putting the line back gives the six pairs, and not the four triples.
    await seesSums(customer, '6,00', '52,00')
    await customer.tapsOn(boxes.first())
    await seesSums(customer, '12,00', '79,00')
    await customer.tapsOn(boxes.last())
    // Without the line at 4, the pairs are 3 + 4.5 + 6, which is 13.5, times 2 €.
    await seesSums(customer, '6,00', '27,00')
  })

  await test.step('I delete the first ticket', async () => {
    await customer.taps('Eliminar bilhete 1')
    await customer.tapsOn(page.getByRole('alertdialog').getByRole('button', { name: 'Sim' }))
    // The two that stay move up a number, and the system ticket, now number 1, is still the open
    // one.
    await expect(ticketTitles(customer)).toHaveText([/^Bilhete 1/, /^Bilhete 2/])
    await seesSums(customer, '6,00', '27,00')
  })

  await test.step('each code opens at its own page and holds its own bet', async () => {
    await makesQRCode(customer)
    await showsAtCounter(customer, systemBet)
    await expect(qrPageOf(customer, 1)).toContainText('aposta2 de 3Montante total6,00 €Ganhos possíveis27,00 €')
    await expect(qrPageOf(customer, 1).getByRole('listitem')).toHaveCount(3)

    await goesBackTo(customer, 'Simulator')
    await switchesTo(customer, 2)
    await makesQRCode(customer)
    await showsAtCounter(customer, longBet)
    await expect(qrPageOf(customer, 2)).toContainText('apostaCombinadaMontante total5,00 €Ganhos possíveis450,00 €')
    await expect(qrPageOf(customer, 2).getByRole('listitem')).toHaveCount(8)
  })

  await test.step('I page through the codes', async () => {
    await customer.taps('1 de 2')
    await showsAtCounter(customer, systemBet)
    await swipesToNextPage(customer)
    await showsAtCounter(customer, longBet)
  })

  await test.step('I share the long one, and the picture shows all of it', async () => {
    const picture = await sharesTicket(customer, 2)
    expect(await scan(picture)).toBe(longBet)

    const card = await qrPageOf(customer, 2).boundingBox()
    const lastLine = await qrPageOf(customer, 2).getByRole('listitem').last().boundingBox()
    if (!card || !lastLine) throw new Error('The page is not shown')
    const { width, height } = await sharp(picture).metadata()
    // Scales the picture to the card's width and compares its height with the distance from the
    // card's top to the end of its last line. Precision -1 allows a difference of less than 5
    // pixels, so a picture cut off at the screen's edge would fail.
    expect((height * card.width) / width).toBeCloseTo(lastLine.y + lastLine.height - card.y, -1)

    // Sharing leaves no file behind on the phone.
    expect(await page.evaluate(() => window.simulator.files.size)).toBe(0)
    expect((await usageEvents(customer)).filter((name) => name === 'Ticket_shared')).toHaveLength(1)
  })

  await test.step('the network goes, and I still show the code that I looked at last', async () => {
    await customer.setsNetwork(false)
    // Without a network the way back ends here and not in the simulator.
    await goesBackTo(customer, 'Offline')
    await customer.taps('Consultar bilhetes')
    await showsAtCounter(customer, longBet)
  })

  await test.step('also after a cold start without a network', async () => {
    // The page stays the same, so the phone keeps its tickets and codes, and the first run is not
    // skipped a second time.
    await customer.returns('/Kestrin/', { isOnline: false })
    await customer.taps('Consultar bilhetes')
    await showsAtCounter(customer, longBet)
    await customer.taps('1 de 2')
    await showsAtCounter(customer, systemBet)
    expect(await scan(await sharesTicket(customer, 1))).toBe(systemBet)
    await customer.pressesBack()
    await customer.isOn('Offline')
  })
})

test('I am told why there is no code, and get it once all is well', async ({ customer, backend }) => {
  const [wins = []] = await putTickets({ customer, backend }, [{ odds: [1.7, 2.45] }])
  const id = wins[0]?.outcome ?? ''
  await opensSimulator(customer)

  // Fails once only, so the next try gets as far as the check of the selections.
  await backend.endpoint({ path: QR_CODE, mode: 'fail', times: 1 })
  await customer.taps('Gerar QR Code')
  await customer.sees('Erro 03')
  await seesSums(customer, '1,00', '4,17')

  await backend.outcome({ id, state: 'suspended' })
  await customer.taps('Gerar QR Code')
  await customer.answers('encontra-se suspenso', 'Continuar')
  await customer.isOn('Simulator')
  // Covers both tries, the failed one and the suspended one.
  expect(await usageEvents(customer)).not.toContain('QR_code_generated')

  await backend.outcome({ id, state: 'open' })
  await customer.returns()
  await opensSimulator(customer)
  await makesQRCode(customer)
  await showsAtCounter(customer, betOn(wins))
})

test('my code is there when the service fails, hangs or is down', async ({ customer, backend }) => {
  const [wins] = await putTickets({ customer, backend }, [{ odds: [1.7, 2.45] }])
  await makesAllCodes(customer, 1)

  for (const mode of ['fail', 'empty', 'late'] as const) {
    await backend.endpoint({ path: REFRESH, mode })
    await customer.taps('1 QR Code')
    await showsAtCounter(customer, betOn(wins))
    await goesBackTo(customer, 'Simulator')
  }

  const refreshes = async () => (await backend.requests()).filter(({ path }) => path === REFRESH).length
  // Read before the restart, so that the refreshes from the loop do not count.
  const before = await refreshes()
  await backend.endpoint({ path: REFRESH, mode: 'ok' })
  await backend.endpoint({ path: '*', mode: 'fail' })
  await customer.returns()
  await customer.taps('Consultar bilhetes')
  await showsAtCounter(customer, betOn(wins))
  // When the start itself has failed, the codes are shown without asking for a refresh.
  expect(await refreshes()).toBe(before)
  await goesBackTo(customer, 'AppUnavalilable')
})

test('in a stadium where nothing answers, two taps bring my code to the scanner, and no error covers it', async ({
  customer,
  backend,
  page,
}) => {
  const [wins] = await putTickets({ customer, backend }, [{ odds: [1.7, 2.45] }])
  await makesAllCodes(customer, 1)
  // Only now, because the start and the making of the code need a back end that answers.
  await backend.endpoint({ path: '*', mode: 'late' })
  await goesBackTo(customer, 'HomeScreen')

  const began = Date.now()
  await page.locator('.middle-btn').tap()
  await customer.taps('1 QR Code')
  await expect(page.getByAltText('QR Code do bilhete 1')).toBeVisible()
  // The picture is taken within the measured time but scanned after it, so that the scanner's own
  // work does not count.
  const screen = await page.screenshot()
  expect(Date.now() - began).toBeLessThan(5000)
  expect(await scan(screen)).toBe(betOn(wins))

  // It is the last call to time out: it waits for the home page's unit.
  const gaveUp = page.waitForEvent('console', {
    predicate: (line) => line.text().includes('timed out') && line.text().includes('OnApplicationResume'),
    timeout: 40_000,
  })
  // Both waits begin before the resume, so neither sign can be missed. The race then tells which
  // came first, and a toast ahead of the log line fails the test.
  const toast = page.locator('.toast').waitFor({ timeout: 40_000 })
  await page.evaluate(() => window.simulator.resume())
  expect(await Promise.race([gaveUp.then(() => 'logged'), toast.then(() => 'shown')])).toBe('logged')
  expect(await page.locator('.toast').count()).toBe(0)
  await showsAtCounter(customer, betOn(wins))
})

test('a tap on the badge that the back key overtakes spares no later visit its wait for the refresh', async ({
  customer,
  backend,
  page,
}) => {
  await putTickets({ customer, backend }, [{ odds: [2] }])
  await opensSimulator(customer)
  await makesQRCode(customer)
  await backend.endpoint({ path: '*', mode: 'late' })
  await goesBackTo(customer, 'Simulator')
  // Click and back key go in one call, so the key follows at once. As two calls from the test they
  // would leave the app time to open the list in between.
  await page.getByRole('button', { name: '1 QR Code' }).evaluate((badge: HTMLElement) => {
    badge.click()
    window.simulator.pressBackKey()
  })
  await customer.isOn('HomeScreen')

  const began = Date.now()
  await page.evaluate(() => window.simulator.openLink('/Kestrin/QRCodeList'))
  await customer.sees('Válido até')
  // A lower limit: with every answer late, codes that show sooner mean that this visit did not
  // wait for the refresh.
  expect(Date.now() - began).toBeGreaterThan(1900)
})

test('a refresh that comes late still takes a code away, and brings the other its new winnings', async ({
  customer,
  backend,
  page,
}) => {
  const [suspended, fallen] = await putTickets({ customer, backend }, [{ odds: [3] }, { odds: [2.1], stake: 10 }])
  await makesAllCodes(customer, 2)
  // Waits for the open ticket's sums, so that the simulator has finished loading before the odds
  // change.
  await customer.sees('Ganhos possíveis*')
  await backend.outcome({ id: suspended?.[0]?.outcome ?? '', state: 'suspended' })
  await backend.outcome({ id: fallen?.[0]?.outcome ?? '', price: 1.5 })

  // The promise resolves with the route itself, and nobody continues it yet, so the request hangs
  // until the test lets it go.
  const request = new Promise<Route>((hold) => void page.route(`**/${REFRESH}`, hold))
  await customer.taps('2 QR Codes')
  // While the refresh is held, both codes are there with their old values: 10 € at 2.1 is 21.
  await expect(page.getByRole('article')).toHaveText([/^Bilhete 1/, /Ganhos possíveis21,00 €.*2,10/])
  await (await request).continue()
  await expect(page.getByRole('alertdialog')).toBeVisible()
  // `getByRole` passes over what is hidden from assistive technology, so no code may be within
  // reach while the dialog is open.
  await expect(page.getByRole('article')).toHaveCount(0)
  await customer.answers('Este QR Code deixou de ser válido.', 'Continuar')
  // The ticket keeps number 2, as the suspended one has lost its code but not its place. 10 € at
  // the new 1.5 is 15.
  await expect(page.getByRole('article')).toHaveText([/^Bilhete 2.*Ganhos possíveis15,00 €.*1,50/])
})

test('the old addresses refresh the tickets that they list, and show them', async ({ customer, backend, page }) => {
  const [gone, fallen] = await putTickets({ customer, backend }, [{ odds: [2] }, { odds: [3] }, { odds: [4] }])
  await makesAllCodes(customer, 3)
  await customer.sees('Ganhos possíveis*')
  const follows = (address: string) => page.evaluate((link) => window.simulator.openLink(link), `/Kestrin/${address}`)
  const refreshes = async () => (await backend.requests()).filter(({ path }) => path === REFRESH_OF_ONE).length
  const before = await refreshes()

  await backend.outcome({ id: gone?.[0]?.outcome ?? '', state: 'withdrawn' })
  await backend.outcome({ id: fallen?.[0]?.outcome ?? '', price: 1.5 })
  // The list mixes ids with a blank, a letter, a decimal and a number that no ticket has. Two
  // pages come of it, renumbered 1 and 2: the ticket that fell from 3 to 1.5, and the one at 4.
  await follows('QRCodeList_Old?QRCodesIdList=1,,x,2,3.0,99')
  await customer.isOn('QRCodeList_Old')
  await expect(page.getByRole('article')).toHaveText([/^Bilhete 1.*possíveis1,50 €/, /^Bilhete 2.*possíveis4,00 €/])
  expect(await refreshes()).toBe(before + 2)

  await follows('Simulator_Old')
  await customer.isOn('Simulator_Old')
  await seesSums(customer, '1,00', '4,00')

  const request = new Promise<Route>((hold) => void page.route(`**/${REFRESH_OF_ONE}`, hold))
  await follows('Simulator_Old?QRCodesIdList=2')
  // Goes on only when the refresh has been sent and is held, so the checks below look at the
  // screen during the wait.
  const held = await request
  await customer.isOn('Simulator_Old')
  await expect(page.getByRole('button', { name: '2 QR Codes' })).toBeVisible()
  // No sums may show yet, and `count` looks at this moment instead of waiting for them to go.
  expect(await page.getByText('Ganhos possíveis*').count()).toBe(0)
  // Breaks the request off like a lost connection; the ticket then shows the sums it had, 1 € at
  // 4.
  await held.abort()
  await seesSums(customer, '1,00', '4,00')
})

test('a code that can no longer be played leaves the list', async ({ customer, backend, page }) => {
  const [gone, suspended, good] = await putTickets({ customer, backend }, [{ odds: [2] }, { odds: [3] }, { odds: [4] }])
  await makesAllCodes(customer, 3)
  await customer.sees('Ganhos possíveis*')

  await backend.outcome({ id: gone?.[0]?.outcome ?? '', state: 'withdrawn' })
  await backend.outcome({ id: suspended?.[0]?.outcome ?? '', state: 'suspended' })
  await customer.taps('3 QR Codes')
  // The third ticket is now number 2: the withdrawn one has left the phone, while the suspended
  // one still takes number 1 without a code to show.
  await expect(page.getByRole('article')).toHaveText([/^Bilhete 2.*Ganhos possíveis4,00 €/])
  await showsAtCounter(customer, betOn(good))

  await backend.outcome({ id: good?.[0]?.outcome ?? '', state: 'withdrawn' })
  // The list is open this time, so the refresh comes from the resume and the customer is told
  // before the last code goes.
  await page.evaluate(() => window.simulator.resume())
  await customer.answers('Este QR Code deixou de ser válido.', 'Continuar')
  await customer.sees('Não existem QR Codes')
})

test('the phone turns for the paper ticket, and back again for the same code, by keys too', async ({
  customer,
  backend,
}) => {
  const [, wins] = await putTickets({ customer, backend }, [{ odds: [1.7, 2.45] }, { odds: [3] }])
  // The latest lock is the one in force, as the start already made one.
  const orientation = async () => (await customer.phoneCalls('orientation.lock')).at(-1)
  await makesAllCodes(customer, 2)
  await customer.taps('2 QR Codes')
  await customer.taps('2 de 2')

  // Looked up within the second page, because each code may have such a button.
  const guide = qrPageOf(customer, 2).getByRole('button', { name: 'Simular bilhete físico' })
  await guide.press('Enter')
  await customer.isOn('PhysicalTicket')
  await expect(customer.page).toHaveURL(/LocalTicketId=2$/)
  expect(await orientation()).toEqual(['landscape'])
  expect(await usageEvents(customer)).toContain('Physical_Ticket_accessed')

  await customer.pressesBack()
  // The focus is back on the same button, so someone who works with keys goes on where they left.
  await expect(guide).toBeFocused()
  await showsAtCounter(customer, betOn(wins))
  expect(await orientation()).toEqual(['portrait'])
})
