/*
 * Makes two sprite sheets of round flags, for normal and for sharp screens, and the CSS that picks
 * a flag from them. Both follow the key order of FLAGS, so a flag's place in that object decides
 * its row in the picture and its offset in the styles. After a change there, sheets and styles
 * have to be made again together.
 */
import sharp from 'sharp'
import { raster, readFromPackage, svg } from './svg'

const COUNTRIES = `
  ad ae af ag ai al am ao ar as at au aw ax az ba bb bd be bf bg bh bi bj bm bn bo br bs bt bw by bz ca cd cf cg ch
  ci ck cl cm cn co cr cu cv cw cy cz de dj dk dm do dz ec ee eg er es et eu fi fj fk fm fo fr ga gb gd ge gf gg gh
  gi gl gm gn gp gq gr gt gu gw gy hk hn hr ht hu id ie il im in iq ir is it je jm jo jp ke kg kh ki km kn kp kr kw
  ky kz la lb lc li lk lr ls lt lu lv ly ma md me mg mh mk ml mm mn mo mp mq mr ms mt mu mv mw mx my mz na nc ne ng
  ni nl no np nr nz om pa pe pf pg ph pk pl pr ps pt pw py qa re ro rs ru rw sa sb sc sd se sg si sk sl sm sn so sr
  ss st sv sx sy sz tc td tg th tj tl tm tn to tr tt tv tw tz ua ug us uy uz va vc ve vg vi vn vu ws ye za zm zw`
  .trim()
  .split(/\s+/)

/**
 * Further class names that show a flag already on the sheet, so they take no row of their own.
 * Each key must also be a key of FLAGS, or its names get no rule.
 */
const SAME_FLAG: Record<string, string[]> = {
  fr: ['bl', 'cp', 'mf', 'yt'],
  gb: ['sh'],
  id: ['mc'],
  nl: ['bq'],
  no: ['bv', 'nq', 'sj'],
  eu: ['_European_Union'],
}

const CELL = 32
const SHEET = 'Kstrin_Mob_Res.flags32_Tiny.png'
const SHARP_SHEET = 'flags32@2x.png'

const stock = (name: string) => readFromPackage(`circle-flags/flags/${name}.svg`)
/**
 * Centred in a 512 by 512 drawing. The inner rings have radii of 150, 105, 60 and so on, so a
 * fifth one would have no size left.
 */
const circle = (radius: number, fill: string) => `<circle cx="256" cy="256" r="${radius}" fill="${fill}"/>`
const disc = (fill: string, body: string) =>
  svg(
    512,
    512,
    `<clipPath id="c">${circle(256, fill)}</clipPath><g clip-path="url(#c)">${circle(256, fill)}${body}</g>`,
  )
/** For organisations that the package has no drawing of: their colours, from the outside in. */
const rings = (outer: string, ...inner: string[]) =>
  disc(outer, inner.map((fill, index) => circle(150 - 45 * index, fill)).join(''))

const GLOBE = disc(
  '#dad7dd',
  `<path fill="none" stroke="#8a838f" stroke-width="24"
    d="M96 256h320M256 96v320M256 96c-110 90-110 230 0 320M256 96c110 90 110 230 0 320M256 96a160 160 0 1 0 .1 0"/>`,
)

const FLAGS = {
  ...Object.fromEntries(COUNTRIES.map((country) => [country, stock(country)])),
  _African_Union: rings('#009a44', '#e9c33b', '#fff', '#009a44'),
  _Arab_League: rings('#00843d', '#fff', '#00843d'),
  _ASEAN: rings('#003893', '#fff', '#d8232a', '#f5d130'),
  _CARICOM: rings('#6cb1e1', '#0b3d91', '#f5d130'),
  _CIS: rings('#0c4da2', '#fff', '#f5d130'),
  _Commonwealth: rings('#0b2f83', '#f5c518', '#0b2f83'),
  _England: stock('gb-eng'),
  _Islamic_Conference: rings('#00843d', '#fff', '#00843d', '#fff'),
  _Kosovo: stock('xk'),
  _NATO: stock('other/nato'),
  _Northern_Cyprus: stock('northern_cyprus'),
  _Northern_Ireland: stock('gb-nir'),
  _Olimpic_Movement: stock('other/olympics'),
  _OPEC: rings('#1d87c9', '#fff', '#1d87c9'),
  _Red_Cross: disc('#f2f0f3', '<path fill="#d8232a" d="M206 96h100v110h110v100H306v110H206V306H96V206h110z"/>'),
  _Scotland: stock('gb-sct'),
  _Somaliland: stock('somaliland'),
  _Tibet: disc(
    '#0b3d91',
    `<path fill="#d8232a" d="M256 300 0 0h170zM256 300 342 0H170zM256 300 512 0v170zM256 300 0 170v190z"/>
    <circle cx="256" cy="240" r="62" fill="#f5d130"/><path fill="#f2f0f3" d="m256 270 220 242H36z"/>`,
  ),
  _United_Nations: stock('un'),
  _Wales: stock('gb-wls'),
}

/** The globe, then all flags, one under another. */
async function writeSheet(file: string, cell: number) {
  // A cell of 32 has a margin of 2 and a flag of 28; a cell of 64 has 4 and 56. The sheets thus
  // differ only in scale.
  const margin = cell / 16
  const layers = await Promise.all(
    [GLOBE, ...Object.values(FLAGS)].map(async (flag, index) => ({
      input: await raster(flag)
        .resize(cell - 2 * margin)
        .png()
        .toBuffer(),
      left: margin,
      top: index * cell + margin,
    })),
  )
  await sharp({ create: { width: cell, height: cell * layers.length, channels: 4, background: '#0000' } })
    .composite(layers)
    .png({ palette: true, effort: 10 })
    .toFile(file)
}

export async function writeFlagSheets(folder: string): Promise<void> {
  await writeSheet(`${folder}/${SHEET}`, CELL)
  await writeSheet(`${folder}/${SHARP_SHEET}`, 2 * CELL)
}

export function flagStyles(): string {
  const cells = Object.keys(FLAGS).map((name, index) => {
    const selectors = [name, ...(SAME_FLAG[name] ?? [])].map((each) => `.f32 .${each}`)
    // Row 0 holds the globe, hence the + 1: the first country, ad, gets -32px and the next, ae,
    // -64px.
    return `${selectors.join(', ')} { background-position: 0 ${-CELL * (index + 1)}px; }`
  })
  // Both sheets are shown 32px wide, so the same offsets fit either. The cell rules must come
  // after this one: they are equally specific, and its background shorthand would reset their
  // positions. A flag without a rule of its own stays at 0 0 and shows the globe.
  return `.f32 .flag {
  width: ${CELL}px;
  height: ${CELL}px;
  background: url('/img/${SHEET}') 0 0 / ${CELL}px auto no-repeat;
  background-image: image-set(url('/img/${SHEET}') 1x, url('/img/${SHARP_SHEET}') 2x);
}
${cells.join('\n')}`
}
