/*
 * Makes the README's picture: builds the app, serves it, walks through it in a browser and joins
 * the screenshots side by side. The clock, the odds, the language and the time zone are fixed
 * before the first page opens, so that runs show the same state. Each stop of the walk starts
 * where the one before ended, so its steps can't be reordered.
 */
import { chromium } from 'playwright'
import sharp from 'sharp'
import { testSwitches } from '../backend/test-switches-client'
import { launchOptions } from './chromium'
import { serveBuild } from './serve'
import { buildSimulated } from './simulated-build'

const PICTURE = 'docs/screens.png'
const NOON = '2026-12-14T12:00:00Z'
const [WIDTH, HEIGHT, GAP, CORNER] = [390, 780, 24, 28]

const build = await buildSimulated()
const served = await serveBuild(build.folder)
const browser = await chromium.launch(launchOptions)
try {
  await sideBySide(await walk()).then((picture) => picture.toFile(PICTURE))
} finally {
  // Runs after a failure too, so neither the browser, the server nor the temporary build stays
  // behind.
  await Promise.all([browser.close(), served.close(), build.remove()])
}

/** The README's first walk, with a screenshot at five stops. */
async function walk() {
  const backend = testSwitches(() => served.origin)
  await Promise.all([backend.clock({ now: NOON }), backend.odds({ moving: false })])
  const page = await browser.newPage({
    viewport: { width: WIDTH, height: HEIGHT },
    deviceScaleFactor: 2,
    locale: 'pt-PT',
    timezoneId: 'Europe/Lisbon',
    reducedMotion: 'reduce',
    serviceWorkers: 'block',
  })
  // The page's clock is set apart from the back end's, and to the same time, or the two would
  // disagree about what is today.
  await page.clock.setSystemTime(NOON)

  const shots: Buffer[] = []
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  async function shootWith(text: string) {
    await page.getByText(text).filter({ visible: true }).first().waitFor()
    // The text may be visible before the rest of the screen has come to rest.
    await page.waitForTimeout(1500)
    shots.push(await page.screenshot())
  }

  await page.goto(`${served.origin}/Kestrin/`)
  for (const step of ['Onboarding', 'FavoriteTeams']) {
    await page.waitForURL(`**/${step}`)
    await button('Saltar').last().click()
  }
  await shootWith('Jogo do dia')

  await button('Eventos').click()
  await page.getByText('Seguintes').waitFor()
  const cards = page.locator('[data-place]')
  await cards.nth(0).locator('.odd').first().click()
  // The badge shows that the first bet has arrived before the second is added.
  await page.locator('.ticket-badge').waitFor()
  await cards.nth(1).locator('.odd').last().click()
  await button('Continuar').click()
  await shootWith('Hoje')

  await cards.first().locator('.event-team-label').first().click()
  await shootWith('Resultado final')

  await page.locator('.middle-btn').click()
  await page.getByRole('combobox').selectOption({ label: '5 €' })
  await shootWith('Ganhos possíveis')

  await button('Gerar QR Code').click()
  await shootWith('Válido até')
  return shots
}

async function sideBySide(shots: Buffer[]) {
  // Used as a mask: `dest-in` keeps the screenshot only where this rectangle is opaque, which
  // rounds its corners.
  const corners = `<svg width="${WIDTH}" height="${HEIGHT}"><rect width="100%" height="100%" rx="${CORNER}"/></svg>`
  const phones = shots.map(async (shot, index) => ({
    input: await sharp(shot)
      .resize(WIDTH)
      .composite([{ input: Buffer.from(corners), blend: 'dest-in' }])
      .toBuffer(),
    left: GAP + index * (WIDTH + GAP),
    top: GAP,
  }))
  // A gap stands before each phone and after the last. Five phones make 24 + 5 * 414 = 2094 wide
  // and 780 + 48 = 828 high.
  const size = { width: GAP + shots.length * (WIDTH + GAP), height: HEIGHT + 2 * GAP }
  return sharp({ create: { ...size, channels: 3, background: '#dad7dd' } })
    .composite(await Promise.all(phones))
    .png({ palette: true })
}
