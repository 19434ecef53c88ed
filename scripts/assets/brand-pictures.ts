/*
 * Draws the brand's pictures as SVG text from the shared path data and writes them as PNG files.
 * Small fragments such as the wing and the kestrel are placed and coloured into larger drawings,
 * which are rasterised and saved at the end.
 */
import { KESTREL, LOGO } from '@/assets/brand'
import { raster, readDrawing, svg } from './svg'

export const THEME = '#e4010b'
export const PRIMARY = '#c20e1a'
const TOUCH_ICON_SIZES = [48, 96, 192, 512]

export const wing = KESTREL.wing.map((feather) => `<path d="${feather}"/>`).join('')
export const kestrel = `<path fill-rule="evenodd" d="${KESTREL.body}"/>${wing}`
export const placed = (transform: string, fill: string, body: string) =>
  `<g fill="${fill}" transform="${transform}">${body}</g>`

export const logo = `<g transform="${LOGO.kestrelAt}">${kestrel}</g><path transform="${LOGO.lettersAt}" d="${LOGO.letters}"/>`
const splashLogo = svg(780, 326, placed('translate(145 110) scale(1.2)', '#fff', logo))
const splashWing = svg(780, 560, placed('translate(-855 -20) scale(27 13)', PRIMARY, wing))
export const appIcon = svg(
  1024,
  1024,
  `<rect width="1024" height="1024" fill="${THEME}"/>${placed('translate(200 212) scale(9.375)', '#fff', kestrel)}`,
)

/** Shown until a ticket has its QR code. Three corners, some noise and the kestrel: it can't be scanned. */
function dummyCode(): string {
  // Under the even-odd rule the three nested squares of 7, 5 and 3 modules become a dark ring, a
  // light gap and a dark core.
  const corner = (x: number, y: number) => `M${x} ${y}h7v7h-7zm1 1v5h5v-5zm1 1h3v3h-3z`
  let modules = corner(0, 0) + corner(18, 0) + corner(0, 18)
  for (let y = 0; y < 25; y++) {
    for (let x = 0; x < 25; x++) {
      // Keeps free the corners, with one module of space around them, and a circle of radius 6 for
      // the kestrel.
      const isTaken = ((x < 8 || x > 16) && y < 8) || (x < 8 && y > 16) || Math.hypot(x - 12, y - 12) < 6
      // A fixed formula, so each build draws the same pattern: in row 0, x = 8 gives 56 % 5 = 1
      // and is drawn, x = 9 gives 3 and stays blank.
      if (!isTaken && (x * 7 + y * 11 + x * y) % 5 < 2) modules += `M${x} ${y}h1v1h-1z`
    }
  }
  const code = `<rect width="25" height="25" fill="#fff"/><path fill="#beb9c3" fill-rule="evenodd" d="${modules}"/>`
  return svg(25, 25, code + placed('translate(8.3 8.2) scale(.118)', PRIMARY, kestrel))
}

export async function writeBrandPictures(folder: string): Promise<void> {
  const pictures = {
    'Kestrin.kestrinlogo': raster(splashLogo, 1.5),
    'Kestrin.Bitmap1': raster(splashWing),
    'Kestrin.respGame_mob': raster(readDrawing('own/responsible-gaming'), 1.5),
    'Kstrin_Bets_MCW.DummyQRCode': raster(dummyCode(), 16),
    ...Object.fromEntries(TOUCH_ICON_SIZES.map((size) => [`app-icon-${size}`, raster(appIcon).resize(size)])),
  }
  for (const [name, picture] of Object.entries(pictures)) {
    await picture.png({ palette: true, colours: 48, dither: 0.6, effort: 10 }).toFile(`${folder}/${name}.png`)
  }
}
