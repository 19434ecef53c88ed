/*
 * Turns a ground into the text of an SVG picture. A view gives the camera, the ground draws its
 * markings through a pen with that camera, and the result lies between a full cover in the
 * ground's colour and a shared layer of light. Each drawing gets a new pen, so none leaves strokes
 * for the next. One function pictures a single sport, the other clips three into one picture.
 */
import { INK, svg } from '../svg'
import { camera, type Size, type View } from './camera'
import { tennis, volleyball } from './courts'
import { baseball } from './fields'
import { Pen, type Ground } from './pen'
import { formula1, motocycling, olympicGames } from './tracks'

const WIDE: Size = { width: 780, height: 520 }

// From half the length and half the width of a ground. The same views of every sport make the pictures one family.
const VIEWS = {
  // For ice hockey, 30 by 15, the eye stands at [-3, -31.5, 17.25] and looks at [3.6, -1.5, 0];
  // the third number is the height.
  header: (x, y) => ({ eye: [-x * 0.1, -y * 2.1, y * 1.15], at: [x * 0.12, -y * 0.1, 0], zoom: 1.25 }),
  corner: (x, y) => ({ eye: [-x * 1.15, -y * 1.5, y * 1.25], at: [x * 0.06, y * 0.1, 0], zoom: 1.1 }),
  stand: (x, y) => ({ eye: [x * 0.28, -y * 1.9, y * 1.05], at: [x * 0.5, -y * 0.05, 0], zoom: 1.35 }),
  above: (x, y) => ({ eye: [x * 0.05, -y * 0.35, y * 2.1], at: [x * 0.22, y * 0.05, 0], zoom: 1.05 }),
  goal: (x, y) => ({ eye: [x * 0.15, y * 0.4, y * 0.85], at: [x * 0.92, -y * 0.12, 0], zoom: 0.95 }),
  behind: (x, y) => ({ eye: [x * 1.45, -y * 1.1, y * 0.95], at: [x * 0.3, y * 0.12, 0], zoom: 1.2 }),
  opposite: (x, y) => ({ eye: [-x * 0.9, y * 1.6, y * 1.5], at: [-x * 0.1, 0, 0], zoom: 1.1 }),
  tall: (x, y) => ({ eye: [x * 0.3, -y * 0.9, y * 2.2], at: [x * 0.52, y * 0.1, 0], zoom: 2.9 }),
} satisfies Record<string, (x: number, y: number) => View>

/**
 * `satisfies` checks the functions above but keeps their keys, so this is a union of the eight
 * names and not just `string`.
 */
export type ViewName = keyof typeof VIEWS

// Where the common view would miss the net, the diamond or the bend.
const OWN_VIEWS = new Map<Ground, Partial<Record<ViewName, View>>>([
  [volleyball, { goal: { eye: [-9.5, -2, 5.2], at: [1, 0.4, 0.9], zoom: 1 } }],
  [tennis, { goal: { eye: [-13, 1.5, 5], at: [1, -0.4, 0.3], zoom: 1.15 } }],
  [
    baseball,
    {
      goal: { eye: [22, 14, 17], at: [-16, -17, 0], zoom: 1.05 },
      stand: { eye: [-42, -40, 15], at: [-6, -8, 0], zoom: 1 },
    },
  ],
  [
    motocycling,
    {
      goal: { eye: [-24, -34, 15], at: [12, -4, 0], zoom: 0.95 },
      above: { eye: [6, -30, 40], at: [8, 2, 0], zoom: 0.95 },
    },
  ],
  [formula1, { goal: { eye: [-38, -26, 14], at: [2, 6, 0], zoom: 1 } }],
  [
    olympicGames,
    {
      goal: { eye: [20, -52, 7], at: [58, -30, 0], zoom: 1 },
      stand: { eye: [30, -64, 16], at: [48, -30, 0], zoom: 1 },
    },
  ],
])

/**
 * `lit` refers to these gradients by their ids, so nothing else in a picture may use "glow" or
 * "shade" as an id.
 */
const LIGHT = `
  <radialGradient id="glow" cx=".68" cy=".2" r=".9">
    <stop stop-color="#fff" stop-opacity=".3"/><stop offset=".55" stop-color="#fff" stop-opacity="0"/>
  </radialGradient>
  <linearGradient id="shade" x2=".25" y2="1">
    <stop offset=".35" stop-color="${INK}" stop-opacity="0"/><stop offset="1" stop-color="${INK}" stop-opacity=".5"/>
  </linearGradient>`

const cover = (fill: string) => `<rect width="100%" height="100%" fill="${fill}"/>`
/**
 * SVG paints in the order of the text: the glow and the shade must follow the body, or its opaque
 * cover would hide them.
 */
const lit = ({ width, height }: Size, body: string) =>
  svg(width, height, LIGHT + body + cover('url(#glow)') + cover('url(#shade)'))

/**
 * Own views are found by the ground object itself, so a copy of a ground would get the common
 * view. They hold fixed coordinates and don't follow a change of `halfLength` or `halfWidth`.
 */
function markings(ground: Ground, name: ViewName, size: Size): string {
  const view = OWN_VIEWS.get(ground)?.[name] ?? VIEWS[name](ground.halfLength, ground.halfWidth)
  const pen = new Pen(camera(view, size))
  ground.draw(pen)
  return pen.svg
}

export function scene(ground: Ground, view: ViewName, size = WIDE): string {
  return lit(size, cover(ground.colour) + markings(ground, view, size))
}

/** Three sports in one picture, cut like flight feathers. */
export function feathers(first: Ground, second: Ground, third: Ground): string {
  // The id comes from `left`, which must therefore differ between feathers. Neighbours overlap by
  // 8: at the top the first ends at 330 + 108 = 438 and the second begins at 310 + 120 = 430, so
  // the dark cover beneath can't show through the cut. `shift` moves only the markings; the
  // coloured cover stays and fills the whole shape.
  const feather = (ground: Ground, left: number, right: number, shift: number) => `
    <clipPath id="from${left}">
      <path d="M${left + 120} 0Q${left + 108} 300 ${left - 48} 520H${right - 60}Q${right + 96} 300 ${right + 108} 0z"/>
    </clipPath>
    <g clip-path="url(#from${left})">
      ${cover(ground.colour)}<g transform="translate(${shift} 0)">${markings(ground, 'above', WIDE)}</g>
    </g>`
  const groundOfTitle = `
    <linearGradient id="dark" x2="0" y2="1">
      <stop offset=".25" stop-color="${INK}" stop-opacity="0"/><stop offset="1" stop-color="${INK}" stop-opacity=".75"/>
    </linearGradient>${cover('url(#dark)')}`
  const three = feather(first, -260, 330, -200) + feather(second, 310, 570, 40) + feather(third, 550, 820, 290)
  return lit(WIDE, cover(INK) + three + groundOfTitle)
}
