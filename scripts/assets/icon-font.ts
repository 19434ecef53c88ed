import { writeFileSync } from 'node:fs'
import svg2ttf from 'svg2ttf'
import svgpath from 'svgpath'
import ttf2woff from 'ttf2woff'
import { APP_ICONS, STOCK_ICONS } from '@/assets/icons/icon-names'
import { readDrawing } from './svg'

const FAMILY = 'velm_kestrinMob'
const MAIN_FILE = `${FAMILY}.woff`
const EM = 1200
const DRAWING_SIZE = 24
const FIRST_FREE_CODE = 0xe950
const FIRST_NEWER_SPORT = 0xe9a7

// The app's classes come last: on an element with both kinds, the app's glyph is drawn.
const icons: { className: string; drawing: string; code?: number }[] = [
  ...Object.entries(STOCK_ICONS).map(([name, drawing]) => ({ className: `fa-${name}`, drawing })),
  ...Object.entries(APP_ICONS).map(([name, icon]) => ({ className: `kestrinMob-${name}`, ...icon })),
]

/** One glyph for each drawing. */
const codes = new Map(icons.flatMap(({ drawing, code }) => (code ? [[drawing, code] as const] : [])))
let freeCode = FIRST_FREE_CODE
for (const { drawing } of icons) if (!codes.has(drawing)) codes.set(drawing, freeCode++)

const FILES = {
  [MAIN_FILE]: [...codes].filter(([, code]) => code < FIRST_NEWER_SPORT),
  [`${FAMILY}_newmodalities2.woff`]: [...codes].filter(([, code]) => code >= FIRST_NEWER_SPORT),
}

const hex = (code = 0) => code.toString(16)

/** Fonts fill by winding: in a drawing of our own, a hole must run against its outline. */
function outline(drawing: string): string {
  const scale = EM / DRAWING_SIZE
  return [...readDrawing(drawing).matchAll(/ d="([^"]+)"/g)]
    .map(([, data = '']) => svgpath(data).abs().unarc().matrix([scale, 0, 0, -scale, 0, EM]).toString())
    .join('')
}

function woff(glyphs: [drawing: string, code: number][]): Uint8Array {
  const font = `<svg xmlns="http://www.w3.org/2000/svg"><font id="${FAMILY}" horiz-adv-x="${EM}">
    <font-face font-family="${FAMILY}" units-per-em="${EM}" ascent="${EM}" descent="0"/>
    ${glyphs.map(([drawing, code]) => `<glyph unicode="&#x${hex(code)};" d="${outline(drawing)}"/>`).join('')}
  </font></svg>`
  // Without a time stamp the same drawings give the same file.
  return ttf2woff(svg2ttf(font, { ts: 0 }).buffer)
}

export function writeIconFont(folder: string): void {
  for (const [file, glyphs] of Object.entries(FILES)) writeFileSync(`${folder}/${file}`, woff(glyphs))
}

export function iconFontStyles(): string {
  const faces = Object.entries(FILES).map(([file, glyphs]) => {
    const held = glyphs.map(([, code]) => code)
    // A line takes its metrics from the face that claims the blank, U+20.
    return `@font-face {
  font-family: ${FAMILY};
  font-display: block;
  src: url('./${file}?no-inline') format('woff');
  unicode-range: ${file === MAIN_FILE ? 'U+20, ' : ''}U+${hex(Math.min(...held))}-${hex(Math.max(...held))};
}`
  })
  const classes = icons.map(
    ({ className, drawing }) => `.${className}::before { content: '\\${hex(codes.get(drawing))}'; }`,
  )
  return [...faces, ...classes].join('\n')
}
