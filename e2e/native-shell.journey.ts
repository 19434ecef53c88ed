import { readdirSync, rmSync } from 'node:fs'
import { build } from 'vite'
import { serveBuild } from '../scripts/serve'
import { newBuildFolder } from '../scripts/simulated-build'
import { testSwitches } from '../backend/test-switches-client'
import { expect, test as journey } from './support/journey'
import { putIntoShell } from './support/native-shell'
import { makesQRCode, scan, showsAtCounter } from './support/qr-codes'
import { opensSimulator } from './support/tickets'

const test = journey.extend<{ phones: { folder: string; origin: string } }>({
  phones: [
    // eslint-disable-next-line no-empty-pattern -- Playwright reads a fixture's needs from this pattern
    async ({}, use) => {
      const folder = newBuildFolder()
      await build({ mode: 'phones', logLevel: 'error', build: { outDir: folder } })
      const served = await serveBuild(folder)
      await testSwitches(() => served.origin).odds({ moving: false })
      await use({ folder, origin: served.origin })
      await served.close()
      rmSync(folder, { recursive: true })
    },
    { timeout: 120_000 },
  ],
  baseURL: ({ phones }, use) => use(phones.origin),
})

// The system's bars are tinted at the end of a page's transition.
test.use({ reducedMotion: 'no-preference' })

test("the phones' own build, from the first start to a shared QR code", async ({ customer, page, phones }) => {
  test.slow()
  const files = readdirSync(phones.folder, { recursive: true }).map(String)
  expect(files.filter((file) => /\.wasm$|worker|simulated|^sw\.js$/.test(file))).toEqual([])

  const shell = await putIntoShell(page)
  const failures: string[] = []
  page.on('pageerror', (error) => failures.push(error.message))
  page.on('console', (message) => message.type() === 'error' && failures.push(message.text()))
  const pressesBack = () => shell.sends('App', 'backButton', { canGoBack: true })
  const statusBarStyles = () =>
    shell.optionsOf('SystemBars.setStyle').flatMap(({ bar, style }) => (bar === 'StatusBar' ? [style] : []))
  const statusBar = () => statusBarStyles().at(-1)

  await test.step('the first start', async () => {
    await page.goto('/')
    await customer.waitsOutSplash()
    for (const step of ['Onboarding', 'FavoriteTeams'] as const) {
      await customer.isOn(step)
      await customer.taps('Saltar')
    }
    await customer.isOn('HomeScreen')
    expect(shell.optionsOf('SplashScreen.hide')).toHaveLength(1)
    expect(await testSwitches(() => phones.origin).devices()).toHaveLength(1)
    await expect.poll(statusBar).toBe('DARK')
  })

  await test.step('a link, an odd and a QR code', async () => {
    const { code } = (await testSwitches(() => phones.origin).cases()).steady
    const url = `kestrin://app/Kestrin/EventDetail?ModalityId=football&EventCode=${code}`
    const tintsBefore = statusBarStyles().length
    await shell.sends('App', 'appUrlOpen', { url })
    await customer.isOn('EventDetail')
    await expect.poll(() => statusBarStyles().slice(tintsBefore), 'from one dark page to another').toEqual(['DARK'])
    await page.locator('.market .odd:enabled').first().tap()
    await expect(page.locator('.is-active-bet').first()).toBeVisible()
    await opensSimulator(customer)
    await makesQRCode(customer)
  })

  const bet = await test.step('sharing', async () => {
    await customer.taps('Partilhar bilhete 1')
    await expect.poll(() => shell.optionsOf('Share.share'), { timeout: 25_000 }).toHaveLength(1)
    expect(shell.optionsOf('Share.share')[0]?.files).toEqual([expect.stringContaining('/cache/outbox/')])
    const shared = await scan(Buffer.from(String(shell.optionsOf('Filesystem.writeFile')[0]?.data), 'base64'))
    if (!shared) throw new Error('The shared picture has no QR code')
    return shared
  })

  await test.step('a reload', async () => {
    await page.reload()
    await customer.waitsOutSplash()
    await customer.isOn('QRCodeList')
    await showsAtCounter(customer, bet)
  })

  await test.step('a tapped push message, and the back key', async () => {
    const notification = { data: { Deeplink: 'Alerts' } }
    await shell.sends('FirebaseMessaging', 'notificationActionPerformed', { actionId: 'tap', notification })
    await customer.isOn('Alerts')
    await expect.poll(statusBar).toBe('LIGHT')
    await pressesBack()
    await customer.isOn('HomeScreen')
    await expect.poll(statusBar).toBe('DARK')
  })

  expect(failures).toEqual([])
})
