/*
 * Runs the phones' build in a browser page whose native side is played by a shell, once as Android
 * and once as iOS. The shell fixture records the options of each plugin call, sends native events
 * into the app and lets a test set a plugin's answer. Tests act through the customer fixture, then
 * compare the recorded calls and the back end's requests with what the platform needs. An answer
 * must be set before the step that makes the app ask for it. Errors of the page are collected
 * throughout and have to be gone when a test ends.
 */
import { readdirSync } from 'node:fs'
import type { Customer } from './support/customer'
import { expect, testOfMode } from './support/journey'
import { putIntoShell, type Platform } from './support/native-shell'
import { makesQRCode, scan, showsAtCounter } from './support/qr-codes'
import { opensSimulator, ticketTitles } from './support/tickets'

/**
 * platform is an option that a group of tests sets with test.use, and the shell fixture is built
 * from it.
 */
interface InShell {
  platform: Platform
  /** A journey takes the failures that it expects out of their list; any other is a fault. */
  shell: Awaited<ReturnType<typeof putIntoShell>> & { failures: string[] }
}

const test = testOfMode('phones').extend<InShell>({
  platform: ['android', { option: true }],

  // The listeners are attached before the shell is installed and before a test opens the app, so
  // early errors count too. The test and the final check share one array: a test must empty it in
  // place, as splice(0) does, because a new array would leave the old one full.
  shell: async ({ page, platform }, use) => {
    const failures: string[] = []
    page.on('pageerror', (error) => failures.push(error.message))
    page.on('console', (message) => message.type() === 'error' && failures.push(message.text()))
    await use({ ...(await putIntoShell(page, platform)), failures })
    expect(failures).toEqual([])
  },
})

// One worker for all, since each would make a build. The system's bars are tinted at the end of a page's transition.
test.describe.configure({ mode: 'default' })
test.use({ reducedMotion: 'no-preference' })

async function startsAnew(customer: Customer) {
  await customer.page.goto('/')
  await customer.skipsFirstRun()
}

test("the phones' build leaves out what only browsers need", ({ buildFolder }) => {
  const files = readdirSync(buildFolder, { recursive: true }).map(String)
  // Paths are relative to the build folder, so ^sw\.js$ matches only a service worker at its root,
  // while "worker" and "simulated" match anywhere in a path.
  expect(files.filter((file) => /\.wasm$|worker|simulated|^sw\.js$/.test(file))).toEqual([])
})

for (const platform of ['android', 'ios'] as const) {
  test.describe(`in the shell of ${platform}`, () => {
    test.use({ platform })
    const isAndroid = platform === 'android'

    test('from the first start to a shared QR code', async ({ customer, page, backend, shell }) => {
      // Triples the time limit, since five steps share this test and the wait for the shared
      // picture alone may take 25 seconds.
      test.slow()
      // Calls for other bars are dropped, so the last entry is the present style of the status
      // bar, or undefined before the first call.
      const statusBarStyles = () =>
        shell.optionsOf('SystemBars.setStyle').flatMap(({ bar, style }) => (bar === 'StatusBar' ? [style] : []))
      const statusBar = () => statusBarStyles().at(-1)

      await test.step('the first start', async () => {
        await startsAnew(customer)
        expect(shell.optionsOf('SplashScreen.hide')).toHaveLength(1)
        expect(await backend.devices()).toMatchObject([{ platform: isAndroid ? 1 : 2 }])
        await expect.poll(statusBar).toBe('DARK')
      })

      await test.step('a link, an odd and a QR code', async () => {
        const { code } = (await backend.cases()).steady
        // The event code comes from the back end's own cases, so the link names an event that
        // exists there.
        const url = `kestrin://app/Kestrin/EventDetail?ModalityId=football&EventCode=${code}`
        const tintsBefore = statusBarStyles().length
        await shell.sends('App', 'appUrlOpen', { url })
        await customer.isOn('EventDetail')
        // Only calls made after the link count. The list must be exactly one DARK, so a short
        // change to LIGHT between the two dark pages would show up as an extra entry.
        await expect.poll(() => statusBarStyles().slice(tintsBefore), 'from one dark page to another').toEqual(['DARK'])
        await page.locator('.market .odd:enabled').first().tap()
        await expect(page.locator('.is-active-bet').first()).toBeVisible()
        await opensSimulator(customer)
        await makesQRCode(customer)
      })

      const bet = await test.step('sharing', async () => {
        await customer.taps('Partilhar bilhete 1')
        await expect.poll(() => shell.optionsOf('Share.share'), { timeout: 25_000 }).toHaveLength(1)
        // The shared file has to lie in the folder expected for the platform: the outbox in the
        // cache on Android, the files folder on iOS.
        const folder = isAndroid ? '/cache/outbox/' : '/files/'
        expect(shell.optionsOf('Share.share')[0]?.files).toEqual([expect.stringContaining(folder)])
        // The picture is read back from the base64 data that the app wrote to the file system. The
        // content of its QR code leaves this step as bet and is shown at the counter after the
        // reload.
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

      await test.step('a tapped push message, and the way back', async () => {
        // The target of a push message is a bare screen name, unlike the full address that
        // appUrlOpen carries.
        const notification = { data: { Deeplink: 'Alerts' } }
        await shell.sends('FirebaseMessaging', 'notificationActionPerformed', { actionId: 'tap', notification })
        await customer.isOn('Alerts')
        await expect.poll(statusBar).toBe('LIGHT')
        // Android has a system back button, which reaches the app as an event. On iOS the page's
        // own button is used, and both must end on the home screen.
        if (isAndroid) await shell.sends('App', 'backButton', { canGoBack: true })
        else await customer.taps('Voltar')
        await customer.isOn('HomeScreen')
        await expect.poll(statusBar).toBe('DARK')
      })
    })

    test('a question, a push message, a topic and a return to the app', async ({ customer, page, backend, shell }) => {
      // The app is told of leaving by a different event on each platform, while the return is the
      // same. A resume without a leave before it stands for the end of a permission dialog.
      async function leavesAndReturns() {
        if (isAndroid) await shell.sends('App', 'appStateChange', { isActive: false })
        else await shell.sends('App', 'pause', {})
        await shell.sends('App', 'resume', {})
      }

      await startsAnew(customer)

      await test.step('a ticket goes only after a yes', async () => {
        await page.locator('.odd:enabled').first().tap()
        await opensSimulator(customer)
        // The first answer is no and the ticket must stay; the second is yes and it must go. Both
        // times the question has to be the same, so the recorded list holds it twice.
        shell.answers('Dialog.confirm', () => ({ value: false }))
        await customer.taps('Eliminar bilhete 1')
        await expect.poll(() => shell.optionsOf('Dialog.confirm')).toHaveLength(1)
        await expect(ticketTitles(customer)).toHaveCount(1)
        shell.answers('Dialog.confirm', () => ({ value: true }))
        await customer.taps('Eliminar bilhete 1')
        await expect(ticketTitles(customer)).toHaveCount(0)
        const question = { title: 'Apagar Bilhete', message: 'Pretende eliminar este bilhete?' }
        const asked = { ...question, okButtonTitle: 'Sim', cancelButtonTitle: 'Não' }
        expect(shell.optionsOf('Dialog.confirm')).toEqual([asked, asked])
      })

      await test.step('a push message in the open app', async () => {
        // The two times lie on either side of the present, so the message is within its period
        // whenever the test runs.
        const times = { ActivationDateTime: '2020-01-01T00:00:00Z', DeActivationDateTime: '2099-01-01T00:00:00Z' }
        const data = { Deeplink: 'AlertDetail', NotificationTopic: 'EventAlert', AlertId: '502', ...times }
        const notification = { title: 'Golo', body: '1 - 0', data }
        await shell.sends('FirebaseMessaging', 'notificationReceived', { notification })
        await expect(page.getByRole('dialog', { name: 'Golo' })).toContainText('1 - 0')
        await customer.taps('Open screen')
        await expect(page).toHaveURL('/Kestrin/AlertDetail?AlertId=502')
      })

      await test.step('the topic of event alerts', async () => {
        await shell.sends('App', 'appUrlOpen', { url: 'kestrin://app/Kestrin/NotificationConfiguration' })
        // The first tap turns the switch on and the second turns it off. Each method must have
        // been called exactly once, with the same topic.
        for (const method of ['subscribeToTopic', 'unsubscribeFromTopic']) {
          await customer.tapsOn(page.getByRole('switch', { name: 'Alertas de eventos' }))
          await expect.poll(() => shell.optionsOf(`FirebaseMessaging.${method}`)).toEqual([{ topic: 'EventAlert' }])
        }
      })

      await test.step('a return brings the tickets up to date, the end of a permission dialog does not', async () => {
        const requests = async () =>
          (await backend.requests()).filter(({ path }) => path.endsWith('ActionServerSync_LocalTickets'))
        // The bare resume comes first, followed by a real leave and return. Together they may add
        // one network check and lead to one request; if the bare resume counted, there would be
        // two.
        const networkChecks = shell.optionsOf('Network.getStatus').length
        await shell.sends('App', 'resume', {})
        await leavesAndReturns()
        await expect.poll(requests).toHaveLength(1)
        expect(shell.optionsOf('Network.getStatus')).toHaveLength(networkChecks + 1)
      })

      await test.step('after a night without a network yet, the page is fetched when there is one', async () => {
        await shell.sends('App', 'appUrlOpen', { url: 'kestrin://app/Kestrin/HomeScreen' })
        await expect(page.locator('.odd').first()).toBeVisible()
        const fetched = async () =>
          (await backend.requests()).filter(({ path }) => path.endsWith('GetNextEvents')).length
        const before = await fetched()
        // Nine hours are 9 * 3,600,000 = 32,400,000 ms. Only the clock is moved, so the return to
        // the app is what makes it notice the age of its page.
        await page.clock.setSystemTime(Date.now() + 9 * 3_600_000)
        shell.answers('Network.getStatus', () => ({ connected: false, connectionType: 'none' }))
        await leavesAndReturns()
        await expect(page.locator('.is-outdated').first()).toBeAttached()
        // Without a network the old content is only marked as outdated. The fetch waits for the
        // network event and then happens once, from before to before + 1.
        expect(await fetched()).toBe(before)
        await shell.sends('Network', 'networkStatusChange', { connected: true, connectionType: 'wifi' })
        await expect.poll(fetched).toBe(before + 1)
        // Reading the offline error and removing it are one step. Left in the list, it would fail
        // the check at the end of the fixture.
        expect(shell.failures.splice(0)).toEqual([expect.stringContaining('There is no network')])
      })
    })

    test('pages outside the app', async ({ customer, page, baseURL, shell }) => {
      const opened = (method: string) => expect.poll(() => shell.optionsOf(method).map(({ url }) => url))
      await startsAnew(customer)
      await customer.taps('Mais')
      await customer.taps('Contactos')
      await page.getByText('apoio@example.org').tap()
      await opened('AppLauncher.openUrl').toEqual(['mailto:apoio@example.org'])
      await customer.taps('Voltar')
      await customer.isOn('AditionalOptions')
      await customer.taps('Politica de Privacidade')
      await opened('Browser.open').toEqual([`${baseURL}/sample/privacy`])
      await customer.taps('Jogo responsável')
      await customer.taps('Guia para familiares')
      // On iOS the policy is already in the Browser.open list, so the guide is looked for among
      // the entries instead of being compared with the whole list.
      await opened(isAndroid ? 'Kestrin.openDocument' : 'Browser.open').toContain(`${baseURL}/sample/guia.pdf`)
      if (!isAndroid) return

      // Until now Browser.open has received only the policy on Android. Finding the guide there
      // shows that the app falls back to the browser when the document can't be opened, and it
      // must do so without logging an error.
      shell.answers('Kestrin.openDocument', () => Promise.reject(new Error('No app shows this document')))
      await customer.taps('Guia para familiares')
      await opened('Browser.open').toContain(`${baseURL}/sample/guia.pdf`)
    })
  })
}

test('on Android large text grows from the root font, and never twice', async ({ customer, page, shell }) => {
  const rootSize = () => page.evaluate(() => getComputedStyle(document.documentElement).fontSize)
  shell.answers('TextZoom.getPreferred', () => ({ value: 2 }))
  await page.goto('/')
  await expect.poll(rootSize).toBe('32px')
  // A preferred zoom of 2 turns the root font of 16px into 32px. The zoom of the web view is set
  // to 1 at the same time, or the text would grow by both.
  expect(shell.optionsOf('TextZoom.set')).toEqual([{ value: 1 }])

  // If the zoom can't be set to 1 it still enlarges the text, so the root font has to stay at
  // 16px.
  shell.answers('TextZoom.set', () => Promise.reject(new Error('The zoom stays')))
  await page.reload()
  await customer.isOn('Onboarding')
  expect(await rootSize()).toBe('16px')
  expect(shell.failures.splice(0)).toEqual(['[TextSize] The zoom stays'])
})

test.describe('an iPhone', () => {
  test.use({ platform: 'ios' })

  test("is registered once it has Apple's token, and asks nothing under a page that covers the app", async ({
    customer,
    page,
    backend,
    shell,
  }) => {
    const registrations = async () =>
      (await backend.requests())
        .filter(({ path }) => path.endsWith('CreateOrUpdate_Device'))
        .map(({ inputs }) => inputs)
    // The refusal is in place before the first start, so the app opens without a token and must
    // not register the device yet.
    shell.answers('FirebaseMessaging.getToken', () => Promise.reject(new Error('No APNS token')))
    await startsAnew(customer)
    expect(await registrations()).toEqual([])
    // The new answer has to be ready before the event, since the event makes the app ask again.
    // What gets registered is the token from getToken, not the A1 that the event carries.
    shell.answers('FirebaseMessaging.getToken', () => ({ token: 'after-apple' }))
    await shell.sends('FirebaseMessaging', 'apnsTokenReceived', { token: 'A1' })
    await expect.poll(registrations).toMatchObject([{ DeviceData: { RegistrationId: 'after-apple' } }])

    await page.locator('.odd:enabled').first().tap()
    await customer.taps('Resultados')
    await expect.poll(() => shell.optionsOf('Browser.open')).toHaveLength(1)
    await opensSimulator(customer)
    await customer.taps('Eliminar bilhete 1')
    // Leaves time for a question to appear too early, since an empty list right after the tap
    // would prove little.
    await page.waitForTimeout(300)
    expect(shell.optionsOf('Dialog.confirm')).toEqual([])
    // Closing the covering page lets the held question through. The ticket then goes without
    // another tap, so the first one was kept and not lost.
    await shell.sends('Browser', 'browserFinished', {})
    await expect(ticketTitles(customer)).toHaveCount(0)
  })
})
