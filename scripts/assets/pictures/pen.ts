/*
 * Offers drawing tools in metres that all end in `paint`, where the camera turns polygons into
 * path data and the result is appended to `svg`. Flat markings are built from `line`, which gives
 * a row of points a width; upright things come from `bar` and `net`, with heights of their own.
 * Nothing is sorted by depth, so a caller has to draw from the bottom up.
 */
import type { Camera } from './camera'
import {
  arc,
  beside,
  between,
  distance,
  minus,
  plus,
  radians,
  raised,
  straight,
  type Point,
  type Vector,
} from './geometry'

export interface Ground {
  halfLength: number
  halfWidth: number
  colour: string
  draw(pen: Pen): void
}

const WHITE = '#fff'

// Digits of seven strokes, in a box of 1 × 2.
const DIGITS = ['abcdef', 'bc', 'abged', 'abgcd', 'fgbc', 'afgcd', 'afgcde', 'abc', 'abcdefg', 'abfgcd']
/**
 * Strokes run 0.12 past their joints, close to half their width of 0.26, so that the corners of a
 * digit are filled. The two on the left need no such end, since the level strokes already reach
 * over them.
 */
const STROKES: Record<string, [x1: number, y1: number, x2: number, y2: number]> = {
  a: [-0.12, 2, 1.12, 2],
  b: [1, 2.12, 1, 0.88],
  c: [1, 1.12, 1, -0.12],
  d: [-0.12, 0, 1.12, 0],
  e: [0, 0, 0, 1],
  f: [0, 1, 0, 2],
  g: [-0.12, 1, 1.12, 1],
}

/** Draws on a ground, in metres, and collects what the camera sees of it as SVG. */
export class Pen {
  svg = ''

  constructor(private readonly camera: Camera) {}

  area(corners: Point[], fill: string, opacity = 1) {
    this.paint([corners], fill, opacity)
  }

  box(x1: number, y1: number, x2: number, y2: number, fill: string, opacity = 1) {
    this.area(
      [
        [x1, y1],
        [x2, y1],
        [x2, y2],
        [x1, y2],
      ],
      fill,
      opacity,
    )
  }

  disc(x: number, y: number, radius: number, fill: string, opacity = 1, steps = 28) {
    // At 360 degrees the arc comes back to its start, and that repeated corner is dropped.
    this.area(arc(x, y, radius, 0, 360, steps).slice(0, -1), fill, opacity)
  }

  /** Every second of `count` stripes across the ground, as a mower leaves them. */
  bands(x: number, y: number, count: number, fill: string, opacity: number) {
    // For x = 52.5 and 18 stripes, index 0 starts at −52.5 and index 1 at about −46.67.
    const edge = (index: number) => -x + (2 * x * index) / count
    for (let index = 0; index < count; index += 2) this.box(edge(index), -y, edge(index + 1), y, fill, opacity)
  }

  /** Every second of `count` stripes along the ground. */
  planks(x: number, y: number, count: number, fill: string, opacity: number) {
    const edge = (index: number) => -y + (2 * y * index) / count
    for (let index = 1; index < count; index += 2) this.box(-x, edge(index), x, edge(index + 1), fill, opacity)
  }

  /** Painted flat on the ground. */
  line(points: Point[], width: number, fill = WHITE, opacity = 1) {
    const [left, right] = [beside(points, width / 2), beside(points, -width / 2)]
    // Pieces of at most 12 points keep the camera's clipping exact.
    const pieces: Point[][] = []
    // Steps of 11 with 12 points let neighbouring pieces share a point, so no gap opens between
    // them. An arc of 41 points gives pieces that start at 0, 11, 22 and 33. A single point gives
    // none.
    for (let from = 0; from < points.length - 1; from += 11) {
      pieces.push([...left.slice(from, from + 12), ...right.slice(from, from + 12).reverse()])
    }
    this.paint(pieces, fill, opacity)
  }

  frame(x1: number, y1: number, x2: number, y2: number, width: number, fill = WHITE) {
    for (const y of [y1, y2]) this.line(straight(x1 - width / 2, y, x2 + width / 2, y), width, fill)
    for (const x of [x1, x2]) this.line(straight(x, y1, x, y2), width, fill)
  }

  dashes(points: Point[], width: number, on: number, off: number, fill = WHITE) {
    // `left` is what remains of the current dash or gap and carries over from one stretch to the
    // next, so the rhythm survives bends, and `piece` collects the bends a dash goes round. With 3
    // on and 3 off, a line of 8 metres gets dashes at 0 to 3 and 6 to 8; the last, cut short, is
    // drawn after the loop. `on` and `off` must be above zero, since with both at zero the loop
    // would never end.
    let piece = points.slice(0, 1)
    let isOn = true
    let left = on
    for (const next of points.slice(1)) {
      let from = piece.at(-1) ?? next
      while (distance(from, next) >= left) {
        from = between(from, next, left / distance(from, next))
        if (isOn) this.line([...piece, from], width, fill)
        piece = [from]
        isOn = !isOn
        left = isOn ? on : off
      }
      left -= distance(from, next)
      piece.push(next)
    }
    if (isOn) this.line(piece, width, fill)
  }

  /** A post or crossbar that turns its broad side to the camera. */
  bar(from: Vector, to: Vector, width: number, fill = WHITE, opacity = 1) {
    // `distance` ignores height, so this asks whether the bar runs further sideways than up. A
    // lying bar gets its width along z; a post gets it along y when the camera looks mainly along
    // x, and otherwise along x. Widened along the line of sight, a post would look too thin.
    const isLying = Math.abs(from[2] - to[2]) < distance(from, to)
    const ofPost: Vector = Math.abs(this.camera.facing[0]) > 0.7 ? [0, width / 2, 0] : [width / 2, 0, 0]
    const half: Vector = isLying ? [0, 0, width / 2] : ofPost
    this.area([minus(from, half), minus(to, half), plus(to, half), plus(from, half)], fill, opacity)
  }

  net(from: Point, to: Point, bottom: number, top: number, mesh: number, thread: number, opacity: number) {
    const upright = (a: Point, b: Point, z1: number, z2: number) => [
      raised(a, z1),
      raised(b, z1),
      raised(b, z2),
      raised(a, z2),
    ]
    // The ends must be at least half a mesh apart, or `count` is 0 and the divisions give NaN.
    // 12.8 metres with a mesh of 0.16 make 80 gaps and 81 upright threads.
    const count = Math.round(distance(from, to) / mesh)
    const threads = Array.from({ length: count + 1 }, (_, index) =>
      upright(between(from, to, index / count), between(from, to, (index + thread / mesh) / count), bottom, top),
    )
    // The extra 0.01 makes up for rounding in the repeated sums, which could otherwise lose the
    // top thread.
    for (let z = bottom; z <= top + 0.01; z += mesh) threads.push(upright(from, to, z, z + thread))
    // One path for the whole net applies the opacity once, so crossings do not look denser than
    // the threads.
    this.paint(threads, WHITE, opacity)
  }

  /** Its net stands `depth` further along x. */
  goal(x: number, y: number, width: number, height: number, depth: number, post: number, fill = WHITE) {
    const [near, far] = [y - width / 2, y + width / 2]
    // The net comes first so that posts and crossbar cover it. Its top is at 0.8 of the height,
    // which is where the slanting bars from the posts end.
    this.net([x + depth, near], [x + depth, far], 0, height * 0.8, height / 6, post / 3, 0.4)
    for (const side of [near, far]) {
      this.bar([x, side, 0], [x, side, height], post, fill)
      this.bar([x, side, height], [x + depth, side, height * 0.8], post / 2, fill, 0.6)
    }
    this.bar([x, near, height], [x, far, height], post, fill)
  }

  digits(text: string, x: number, y: number, size: number, turn: number) {
    const [cos, sin] = [Math.cos(radians(turn)), Math.sin(radians(turn))]
    const place = (index: number, across: number, up: number): Point => {
      // Digits stand 1.6 apart, and the gap of 0.6 after the last does not count. Two digits are
      // therefore 2.6 wide and start at −1.3, which centres the text on x; `v` does the same for
      // the height of 2.
      const u = (across + index * 1.6 - (text.length * 1.6 - 0.6) / 2) * size
      const v = (up - 1) * size
      return [x + u * cos - v * sin, y + u * sin + v * cos]
    }
    for (const [index, digit] of [...text].entries()) {
      // A letter has no entry in `DIGITS`, so it draws nothing but still takes up its place.
      const strokes = [...(DIGITS[Number(digit)] ?? '')].map((name) => STROKES[name]).filter((stroke) => !!stroke)
      for (const [x1, y1, x2, y2] of strokes) this.line([place(index, x1, y1), place(index, x2, y2)], size * 0.26)
    }
  }

  private paint(polygons: Point[][], fill: string, opacity: number) {
    const data = polygons.map((polygon) => this.camera.outline(polygon)).join('')
    // Polygons out of sight give empty strings, and when nothing is left no empty path is added.
    if (data) this.svg += `<path d="${data}" fill="${fill}"${opacity < 1 ? ` opacity="${opacity}"` : ''}/>`
  }
}
