/*
 * Gives each court its half sizes, a colour and a `draw` that paints it through a pen, in metres
 * from the middle. The pen only appends, so order decides what covers what: floors come before
 * markings, and markings before the posts and nets that rise over them. What exists at both ends
 * is written once, with `end` as a sign, and run through `both`. A sign cannot mirror an angle, so
 * angles are chosen per end.
 */
import { arc, both, straight } from './geometry'
import type { Ground } from './pen'

/** Two arcs around the posts of an indoor goal, from the angle `from` to its mirror image. */
const aroundGoal = (end: number, post: number, radius: number, from: number, steps: number) => [
  ...arc(end * 20, post, radius, from, end > 0 ? 180 : 0, steps),
  ...arc(end * 20, -post, radius, end > 0 ? 180 : 360, 360 - from, steps),
]

export const tennis: Ground = {
  halfLength: 11.9,
  halfWidth: 5.5,
  colour: '#a9532f',
  draw(pen) {
    pen.box(-11.9, -5.5, 11.9, 5.5, '#c76a3d')
    const width = 0.1
    pen.frame(-11.89, -5.49, 11.89, 5.49, width)
    both((end) => {
      pen.line(straight(-11.89, end * 4.11, 11.89, end * 4.11), width)
      pen.line(straight(end * 6.4, -4.11, end * 6.4, 4.11), width)
      pen.line(straight(end * 11.89, 0, end * 11.5, 0), width)
    })
    pen.line(straight(-6.4, 0, 6.4, 0), width)
    // A dark strip on the floor, drawn before the net so that the threads lie over it.
    pen.box(-0.25, -6.4, 0.15, 6.4, '#5d2a17', 0.45)
    pen.net([0, -6.4], [0, 6.4], 0, 0.95, 0.16, 0.02, 0.5)
    // A lying bar is widened up and down: this one covers 0.93 to 1.03 and so hides the upper ends
    // of the threads at 0.95.
    pen.bar([0, -6.4, 0.98], [0, 6.4, 0.98], 0.1)
    both((end) => pen.bar([0, end * 6.4, 0], [0, end * 6.4, 1.07], 0.12, '#e9e2dc'))
  },
}

export const basketball: Ground = {
  halfLength: 14,
  halfWidth: 7.5,
  colour: '#8d4a2a',
  draw(pen) {
    pen.box(-14, -7.5, 14, 7.5, '#d79a5b')
    // 30 boards over 15 metres are 0.5 wide; 15 of them are painted and the floor colour shows
    // between.
    pen.planks(14, 7.5, 30, '#cb8b4b', 1)
    const width = 0.1
    both((end) => pen.box(end * 8.2, -2.45, end * 14, 2.45, '#a8433a'))
    pen.disc(0, 0, 1.8, '#a8433a', 1, 36)
    pen.frame(-14, -7.5, 14, 7.5, width)
    pen.line(straight(0, -7.5, 0, 7.5), width)
    pen.line(arc(0, 0, 1.8, 0, 360, 40), width)
    both((end) => {
      pen.frame(end * 8.2, -2.45, end * 14, 2.45, width)
      pen.line(arc(end * 8.2, 0, 1.8, 0, 360, 40), width)
      const inward = end > 0 ? 180 : 0
      // The arc begins 78 degrees off the inward direction. There 12.42 − 6.75 × cos 78° is about
      // 11.02 and 6.75 × sin 78° about 6.6, so it meets the straight pieces that come from x = 14.
      // The sign of the 78 depends on the end so that both arcs start at negative y, like the
      // first corner; otherwise the path would cross itself.
      pen.line(
        [
          [end * 14, -6.6],
          ...arc(end * 12.42, 0, 6.75, inward + (end > 0 ? 78 : -78), inward + (end > 0 ? -78 : 78), 30),
          [end * 14, 6.6],
        ],
        width,
      )
      pen.line(arc(end * 12.42, 0, 1.25, inward - 90, inward + 90, 16), width)
      pen.bar([end * 15.2, 0, 0], [end * 15.2, 0, 3], 0.2, '#3b2a24')
      pen.area(
        [
          [end * 12.8, -0.9, 2.9],
          [end * 12.8, 0.9, 2.9],
          [end * 12.8, 0.9, 3.95],
          [end * 12.8, -0.9, 3.95],
        ],
        '#fff',
        0.85,
      )
      // The arc is flat, so each point is lifted to 3.05. It follows the board, which could
      // otherwise paint over it.
      pen.area(
        arc(end * 12.42, 0, 0.26, 0, 360, 14).map(([x, y]) => [x, y, 3.05]),
        '#e4512b',
      )
    })
  },
}

export const handball: Ground = {
  halfLength: 20,
  halfWidth: 10,
  colour: '#20557f',
  draw(pen) {
    pen.box(-20, -10, 20, 10, '#3180b6')
    const width = 0.14
    both((end) => {
      // An open path: at the positive end it runs from (20, 7.5) round to (14, 1.5), straight to
      // (14, −1.5) and round to (20, −7.5). `area` closes it along the goal line, while `line`
      // leaves that side to the frame.
      const goalArea = aroundGoal(end, 1.5, 6, 90, 12)
      pen.area(goalArea, '#e08a3a')
      pen.line(goalArea, width)
      pen.dashes(aroundGoal(end, 1.5, 9, 72, 14), width, 0.5, 0.5)
      pen.line(straight(end * 13, -0.5, end * 13, 0.5), width)
      pen.line(straight(end * 16, -0.1, end * 16, 0.1), width)
    })
    // Comes after the goal areas, whose fill would cover the inner half of the goal line.
    pen.frame(-20, -10, 20, 10, width)
    pen.line(straight(0, -10, 0, 10), width)
    both((end) => {
      pen.goal(end * 20, 0, 3, 2, end, 0.14, '#d8342b')
    })
  },
}

export const volleyball: Ground = {
  halfLength: 9,
  halfWidth: 4.5,
  colour: '#1f6f74',
  draw(pen) {
    pen.box(-9, -4.5, 9, 4.5, '#e0893f')
    pen.box(-3, -4.5, 3, 4.5, '#d27627')
    const width = 0.09
    pen.frame(-9, -4.5, 9, 4.5, width)
    pen.line(straight(0, -4.5, 0, 4.5), width)
    both((end) => {
      pen.line(straight(end * 3, -4.5, end * 3, 4.5), width)
      // Four dashed stretches beyond the side lines: each 1.6 metres hold five dashes of 0.16 and
      // four gaps of 0.2.
      both((side) => pen.dashes(straight(end * 3, side * 4.6, end * 3, side * 6.2), width, 0.16, 0.2))
    })
    pen.net([0, -4.8], [0, 4.8], 1.43, 2.4, 0.16, 0.02, 0.55)
    // The two bars hem the net along its top and bottom edges, so their heights must change
    // together with those of the net.
    pen.bar([0, -4.8, 2.4], [0, 4.8, 2.4], 0.09)
    pen.bar([0, -4.8, 1.43], [0, 4.8, 1.43], 0.05)
    both((end) => {
      pen.bar([0, end * 5.4, 0], [0, end * 5.4, 2.6], 0.14, '#143f43')
      pen.bar([0, end * 4.5, 1.43], [0, end * 4.5, 3.2], 0.05, '#c5342c')
    })
  },
}

export const futsal: Ground = {
  halfLength: 20,
  halfWidth: 10,
  colour: '#5a3a7a',
  draw(pen) {
    pen.box(-20, -10, 20, 10, '#8a5fb3')
    const width = 0.14
    both((end) => {
      const goalArea = aroundGoal(end, 1.58, 6, 90, 12)
      pen.area(goalArea, '#7347a0')
      pen.line(goalArea, width)
      // The first spot lies on the edge of the goal area, 6 metres from the goal line, so it has
      // to follow the fill.
      pen.disc(end * 14, 0, 0.18, '#fff')
      pen.disc(end * 10, 0, 0.18, '#fff')
      both((side) => pen.line(straight(end * 20, side * 5, end * 20.6, side * 5), width))
    })
    pen.frame(-20, -10, 20, 10, width)
    pen.line(straight(0, -10, 0, 10), width)
    pen.line(arc(0, 0, 3, 0, 360, 36), width)
    pen.disc(0, 0, 0.2, '#fff')
    both((end) => pen.goal(end * 20, 0, 3, 2, end, 0.14))
  },
}
