/*
 * Builds four HTML mock-ups from strings and has Chromium photograph them into picture files. The
 * styles, icons, QR code and markup are put together once, while the module is being imported, and
 * `pictures` pairs each markup with a file name and a height. The exported function then opens a
 * new page for each entry and saves its screenshot. The source paths are relative, so the working
 * directory must be the one that holds `src` and `node_modules`.
 */
import { readFileSync } from 'node:fs'
import { chromium } from 'playwright'
import QRCode from 'qrcode'
import sharp from 'sharp'
import { launchOptions } from '../chromium'

const FONT = 'node_modules/@fontsource-variable/archivo/files/archivo-latin-wdth-normal.woff2'

/**
 * The font goes in as base64 because a page filled by `setContent` has no folder against which a
 * relative URL could resolve. The weight and stretch ranges open the axes of the variable font;
 * without them `b` would not get its own weight of 650.
 */
const styles = `${readFileSync('src/assets/theme.css', 'utf8')}
  @font-face { font-family: 'Archivo Variable'; font-weight: 100 900; font-stretch: 62% 125%;
    src: url(data:font/woff2;base64,${readFileSync(FONT, 'base64')}) }
  * { box-sizing: border-box }
  body { display: flex; height: 100vh; margin: 0; color: var(--neutral-9); font: 16px/1.3 var(--font) }
  main { display: flex; flex: 1; flex-direction: column; overflow: hidden; border-radius: var(--radius-m); background: white }
  .row { display: flex; flex: 1 1 auto; align-items: center; gap: 8px; padding: 0 15px }
  .line { border-top: 1px solid var(--neutral-3) }
  .end { margin-left: auto }
  .red { background: var(--primary); color: white }
  .red small { color: inherit }
  .odd { display: grid; flex: 1; place-content: center; height: 62px; text-align: center }
  .odd + .odd { border-left: 1px solid var(--neutral-3) }
  small { display: block; color: var(--neutral-6); font-size: 13px }
  b { font-weight: 650 }
  strong { font-size: 20px; font-stretch: var(--wide) }
  svg { width: 22px; fill: var(--neutral-7) }
  .chosen svg { width: 28px; fill: var(--star); stroke: var(--star-edge); stroke-width: 0.8 }
  .other svg { width: 28px; fill: var(--neutral-5) }`

const icon = (name: string) => readFileSync(`node_modules/@mdi/svg/svg/${name}.svg`, 'utf8')

const card = `<main>
  <div class="row">${icon('soccer')}<b>233</b><small>15/03 • 20:15</small></div>
  <div class="row" style="padding-bottom: 8px"><b>Serra Alta</b><b class="end">Água Clara</b></div>
  <div class="line" style="display: flex">
    <div class="odd red"><small>1</small><b>2,20</b></div>
    <div class="odd"><small>X</small><b>3,15</b></div>
    <div class="odd"><small>2</small><b>3,25</b></div>
  </div></main>`

/**
 * The arguments go into the markup as they are, so the caller has to escape them, as with the
 * ampersand in the second event below.
 */
const ticketLine = (event: string, choice: string, odd: string) =>
  `<div class="row line">${icon('soccer')}<div><b>${event}</b><small>${choice}</small></div><b class="end">${odd}</b></div>`

/**
 * The amounts must still agree when an odd changes: 2,20 × 3,00 makes 6,60, and 5,00 € at that odd
 * gives 33,00 €. The ticket with the QR code repeats both amounts.
 */
const ticket = `<main>
  <div class="row red"><strong>Bilhete 1</strong><b class="end">Combinada</b></div>
  ${ticketLine('Serra Alta vs Água Clara', '1X2 TR: Serra Alta', '2,20')}
  ${ticketLine('Lagoa vs Sol &amp; Mar', '1X2 TR: Empate', '3,00')}
  <div class="row line">Montante total<b class="end">5,00 €</b></div>
  <div class="row line">Ganhos possíveis<strong class="end">33,00 €</strong></div></main>`

/**
 * The image gets 300 − 2 × 26 = 248 CSS pixels, which is 744 at three device pixels each, so a
 * code 740 wide is hardly rescaled.
 */
const code = `<main>
  <div class="row"><strong>Bilhete 1</strong><b class="end">Combinada</b></div>
  <img src="${await QRCode.toDataURL('Kestrin: um exemplo, sem aposta.', { margin: 0, width: 740 })}" style="margin: 0 26px 26px">
  <div class="row line">Montante total<b class="end">5,00 €</b></div>
  <div class="row line">Ganhos possíveis<strong class="end">33,00 €</strong></div></main>`

const team = (sport: string, name: string, isChosen = false) =>
  `<div class="row line">${icon(sport)}<b>${name}</b>
   <span class="end ${isChosen ? 'chosen' : 'other'}">${icon(isChosen ? 'star' : 'star-outline')}</span></div>`

// A JPEG has no see-through corners.
const teams = `<main style="border-radius: 0">
  <div class="row"><strong>Equipas</strong></div>
  ${team('soccer', 'Serra Alta', true)}${team('soccer', 'Lagoa')}${team('basketball', 'Torres de Faro', true)}
  ${team('tennis', 'Inês Valadares')}</main>`

const pictures = [
  { file: 'odd.png', height: 150, body: card },
  { file: 'ticket.png', height: 300, body: ticket },
  { file: 'qr-code.png', height: 430, body: code },
  { file: 'teams.jpg', height: 300, body: teams },
]

/** What the development back end shows in the onboarding. */
export async function writeOnboardingPictures(folder: string): Promise<void> {
  const browser = await chromium.launch(launchOptions)
  for (const { file, height, body } of pictures) {
    // The body fills the viewport, so `height` decides how tall the card is. Factor 3 turns 300 ×
    // 150 into 900 × 450 pixels for `odd.png`.
    const page = await browser.newPage({ viewport: { width: 300, height }, deviceScaleFactor: 3 })
    await page.setContent(`<style>${styles}</style>${body}`)
    // `omitBackground` leaves out the browser's white page, so the corners that `main` rounds off
    // can stay transparent in a PNG. Sharp takes the format from the file extension, which is how
    // the PNG screenshot becomes a JPEG for `teams.jpg`.
    await sharp(await page.screenshot({ omitBackground: true })).toFile(`${folder}/${file}`)
  }
  await browser.close()
}
