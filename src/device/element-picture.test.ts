/*
 * Draws small sections with Html2PNG in a real page and judges the PNG by decoding it back into
 * pixels. The section that place adds is found again by its fixed id, and pixelsOf turns the
 * returned data URL into pixel data for jsQR or inkReach. Sizes are compared as shares of the
 * width, because the picture has three pixels for each CSS pixel. The stylesheet is imported for
 * its effect on the page, since the drawing copies only properties that the document's sheets or
 * inline styles set.
 */
import '@/assets/styles.css'
import jsQR from 'jsqr'
import QRCode from 'qrcode'
import { expect, onTestFinished, test, vi } from 'vitest'
import { Html2PNG } from './element-picture'

/**
 * The id is the same in each test, so the section has to go when its test ends; a leftover would
 * be found first by the next lookup.
 */
function place(html: string, style = '') {
  const section = Object.assign(document.createElement('section'), { id: 'shared', innerHTML: html })
  section.style.cssText = `width: 300px; background: white; ${style}`
  document.body.append(section)
  onTestFinished(() => section.remove())
  return section
}

async function pixelsOf(dataUrl: string) {
  const image = Object.assign(new Image(), { src: dataUrl })
  await image.decode()
  const surface = new OffscreenCanvas(image.width, image.height).getContext('2d')!
  surface.drawImage(image, 0, 0)
  return surface.getImageData(0, 0, image.width, image.height)
}

/** How far to the right something is drawn, as a share of the width. */
function inkReach({ data, width }: ImageData) {
  let reach = 0
  for (let pixel = 0; pixel < data.length / 4; pixel++) {
    // Reading red alone is enough for dark ink on white. In a 900 pixel row, index 1799 is column
    // 899, which counts as 900 and gives a reach of 1; no ink gives 0.
    if (data[pixel * 4]! < 200) reach = Math.max(reach, (pixel % width) + 1)
  }
  return reach / width
}

test('a QR code in the element can be read from its picture', async () => {
  const code = await (await fetch(await QRCode.toDataURL('aposta 42'))).blob()
  place(`<h2>Bilhete 1</h2><img src="${URL.createObjectURL(code)}" width="160">`)

  const picture = await Html2PNG('shared')

  expect(picture).toMatch(/^data:image\/png;base64,[^,]+$/)
  const { data, width, height } = await pixelsOf(picture)
  expect(jsQR(data, width, height)?.data).toBe('aposta 42')
})

test("text is drawn in the app's font, in its width", async () => {
  const section = place('<span style="font-stretch: 125%">Ganhos possíveis até março</span>')
  await document.fonts.load('1em "Archivo Variable"')
  const onScreen = section.querySelector('span')!.offsetWidth / section.offsetWidth

  // A precision of 1.8 allows a difference of about 0.008, which is some 2.4 of the section's 300
  // CSS pixels.
  expect(inkReach(await pixelsOf(await Html2PNG('shared')))).toBeCloseTo(onScreen, 1.8)
})

test('an icon is drawn in the icon font, in its width', async () => {
  const section = place('<i class="icon kestrinMob kestrinMob-QR-Code" style="font-size: 80px"></i>')
  await document.fonts.load('1em velm_kestrinMob')
  const box = section.querySelector('i')!.offsetWidth / section.offsetWidth

  // The glyph fills its box but for an eighth at each side; the sign for a missing one is far narrower.
  expect(inkReach(await pixelsOf(await Html2PNG('shared'))) / box).toBeCloseTo(7 / 8, 1)
})

test('what is still fading in is drawn whole', async () => {
  const section = place('<div style="height: 100px; background: black; opacity: 1"></div>')
  // Without the wait for running animations, the first pixel would still show the white behind the
  // box.
  section.firstElementChild!.animate({ opacity: [0, 1] }, 500)
  const { data } = await pixelsOf(await Html2PNG('shared'))
  expect([...data.slice(0, 3)]).toEqual([0, 0, 0])
})

test("images that can't be drawn are left out", async () => {
  const sources = ['/missing.png', 'http://127.0.0.1:1/unreachable.png', 'data:image/png;base64,AAAA']
  place(sources.map((src) => `<img src="${src}" alt="Futebol" width="80" height="80">`).join(''))
  // A visible alt text or torn-page sign would leave dark pixels and a reach above 0.
  expect(inkReach(await pixelsOf(await Html2PNG('shared')))).toBe(0)
})

test('an element that is missing or not shown is a failure', async () => {
  await expect(Html2PNG('shared')).rejects.toThrow('There is no element')
  place('<p>Bilhete</p>', 'display: none')
  await expect(Html2PNG('shared')).rejects.toThrow('is not shown')
})

test('a drawing that never finishes is given up', async () => {
  place('<p>Bilhete</p>')
  // One real drawing first loads the screenshot library, so the stalled fetch and the fake clock
  // meet only the second drawing.
  await Html2PNG('shared')
  vi.spyOn(window, 'fetch').mockReturnValue(new Promise(() => {}))
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => void vi.useRealTimers())

  // The expectation is attached before the clock moves, so the rejection finds a handler as soon
  // as it happens.
  const givenUp = expect(Html2PNG('shared')).rejects.toThrow('timed out')
  await vi.advanceTimersByTimeAsync(20_000)
  await givenUp
})
