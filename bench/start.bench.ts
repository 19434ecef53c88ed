/*
 * Measures how much code a start loads and how long it takes until the home page can be used.
 * `coldStart` does the common work: it opens a fresh page in the customer's browser context,
 * plants probes before the app's code runs, and waits for the home page. The tests differ in what
 * they prepare beforehand: nothing more, a delay on every call, or a phone full of teams, sports
 * and tickets. Sizes are computed from the built files on disk, not from what went over the wire.
 */
import { expect, type BrowserContext } from '@playwright/test'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import type { Manifest } from 'vite'
import { sports } from '@/betting/model/modality'
import { splitIds } from '@/util/id-lists'
import { putTickets } from '../e2e/support/tickets'
import { report } from './support/figures'
import { lastCall, momentOf, slowDown, test } from './support/measuring'
import { TEN_TICKETS } from './support/ten-tickets'

const START_UP_DATA = 'Kstrin_MSync/ActionServer_SyncOnSplash'
const CALL_MS = 165
const EMPTIEST_SCREEN = 'src/app/screens/no-access/InvalidPermissions.vue'
/**
 * Needs an odd among the coming events, and neither splash screen nor `.bone` anywhere in the app.
 */
const WHOLE_HOME_PAGE = '#app:not(:has(.splash-screen, .bone)) [aria-label="Próximos Eventos"] .odd'

const built = (file: string) => readFileSync(join(process.env.APP_BUILD ?? 'dist', file))
/**
 * The set drops files named twice. Each file is compressed by itself, and a kB is 1000 bytes.
 */
const compressedKB = (files: string[]) =>
  [...new Set(files)].reduce((sum, file) => sum + gzipSync(built(file)).length, 0) / 1000

/** In a new window, which has compiled nothing yet. Ends when the home page is whole and the splash has faded. */
async function coldStart(phone: BrowserContext) {
  // Only the pages are closed. The context stays, and with it what the customer has stored on the
  // phone.
  for (const earlier of phone.pages()) await earlier.close()
  const page = await phone.newPage()
  // An init script runs before any script of the page, so not even the earliest moment is missed.
  await page.addInitScript((selector) => {
    const { probe } = window
    probe.moments = {
      databaseOpen: probe.written({ selector: '.splash-screen [aria-valuenow="100"]' }),
      splashLeft: new Promise((resolve) =>
        navigation.addEventListener('currententrychange', ({ timeStamp }) => {
          if (location.pathname.endsWith('/HomeScreen')) resolve(timeStamp)
        }),
      ),
      home: probe.painted({ selector }),
    }
  }, WHOLE_HOME_PAGE)
  await slowDown(page)
  // "commit" returns as soon as the navigation has begun to load the document; the probes, not the
  // load event, tell when the page is ready.
  await page.goto('/Kestrin/', { waitUntil: 'commit' })
  return { page, home: await momentOf(page, 'home'), data: await lastCall(page, START_UP_DATA) }
}

test('the code of an empty screen', () => {
  const manifest = JSON.parse(String(built('.vite/manifest.json'))) as Manifest
  const chunks = new Set(['index.html', EMPTIEST_SCREEN])
  // A set's loop also visits names added while it runs, so this follows imports of imports to the
  // end. Names already present are not added again, so circular imports end too. Only static
  // imports are followed.
  for (const name of chunks) for (const needed of manifest[name]?.imports ?? []) chunks.add(needed)
  const files = [...chunks].map((name) => manifest[name]?.file ?? name)
  report('JavaScript of an empty screen, compressed', compressedKB(files), 'kB', 60)
})

test('an ordinary start', async ({ customer, context }) => {
  await customer.returns()
  const { page, home, data } = await coldStart(context)

  const entries = await page.evaluate(() =>
    performance.getEntries().map(({ name, startTime }) => ({ name, startTime })),
  )
  // A match holds just the part from "assets/" on, which is the file's path in the build; anything
  // else yields an empty list that `flatMap` drops. The browser worker's script is left out.
  const scripts = entries.flatMap(({ name }) => /assets\/(?!browser-worker).*\.js$/.exec(name) ?? [])
  const firstPaint = entries.find(({ name }) => name === 'first-contentful-paint')?.startTime ?? NaN
  report('JavaScript of splash and home, compressed', compressedKB(scripts), 'kB', 150)
  report('First paint', firstPaint, 'ms')
  report('Home page ready, from launch', home, 'ms')
  report('Home page ready, from the start-up data', home - data.answered, 'ms', 1000)
})

test('a start on a mobile network', async ({ customer, backend, context }) => {
  await customer.returns()
  // Set after the customer has returned, so that only the cold start pays for the slow calls.
  await backend.endpoint({ path: '*', mode: 'late', delay: CALL_MS })
  const { home } = await coldStart(context)
  report(`Home page ready, from launch, ${CALL_MS} ms a call`, home, 'ms')
})

test('the start of a full phone', async ({ customer, backend, context }) => {
  const teams = Array.from({ length: 300 }, (_, n) => ({
    GlobalId: `T${n}`,
    Label: `Equipa ${n}`,
    ModalityId: 'football',
  }))
  const modalities = sports.map(({ id, label, order }) => ({ Id: id, Label: label, Order: order }))
  const outputs = {
    SyncFavoriteTeams: { LocalTeamFavoriteList: teams },
    SyncModalities: { LocalModalitiesList_Updated: modalities },
  }
  await backend.endpoint({ path: START_UP_DATA, mode: 'answer', outputs })
  await putTickets({ customer, backend }, TEN_TICKETS)
  const { page, home, data } = await coldStart(context)

  const requests = await backend.requests()
  // Requests are listed oldest first, so the last match is the one from the cold start and not
  // from the preparation.
  const sentTo = (end: string) => requests.findLast(({ path }) => path.endsWith(end))?.inputs
  // Proves that the start really carried the full load; with fewer tickets or teams the figures
  // would look better than they are.
  expect(sentTo(START_UP_DATA)?.SyncTicket_InList).toHaveLength(10)
  expect(splitIds(String(sentTo('GetNextEvents')?.FavoriteTeamsList))).toHaveLength(300)

  // All that the phone does between the two moments counts, the unit's or not.
  const whole = (await momentOf(page, 'splashLeft')) - (await momentOf(page, 'databaseOpen'))
  // The wait for the start-up call is taken off. With the database open at 400, the splash left at
  // 1500, and the call sent at 500 and answered at 900, it is 1100 - 400 = 700 ms.
  report('16 sports, 300 favourites, 10 tickets: start-up unit', whole - (data.answered - data.sent), 'ms', 1000)
  report('16 sports, 300 favourites, 10 tickets: home, from the data', home - data.answered, 'ms', 1000)
})
