/*
 * Describes outdoor grounds by half sizes, a colour and a `draw` that works in metres from the
 * middle of the ground. Surfaces are laid first and markings over them, since later shapes cover
 * earlier ones. `both` repeats a step with 1 and −1, and where it is nested, one statement serves
 * all four corners. Several surfaces are striped and leave gaps, through which whatever was drawn
 * before stays visible.
 */
import { arc, both, straight } from './geometry'
import type { Ground } from './pen'

export const football: Ground = {
  halfLength: 52.5,
  halfWidth: 34,
  colour: '#2f8f57',
  draw(pen) {
    // 18 stripes over 105 metres are about 5.83 wide, and nine of them are painted.
    pen.bands(52.5, 34, 18, '#3aa266', 1)
    const width = 0.42
    pen.frame(-52.5, -34, 52.5, 34, width)
    pen.line(straight(0, -34, 0, 34), width)
    pen.line(arc(0, 0, 9.15, 0, 360, 44), width)
    pen.disc(0, 0, 0.5, '#fff')
    both((end) => {
      pen.frame(end * 36, -20.16, end * 52.5, 20.16, width)
      pen.frame(end * 47, -9.16, end * 52.5, 9.16, width)
      pen.disc(end * 41.5, 0, 0.4, '#fff')
      // Only the part outside the box is drawn. The box ends at 36, which is 5.5 metres from the
      // spot, and 5.5 / 9.15 is the cosine of about 53 degrees. The arc therefore spans 53 degrees
      // to either side of inward: 127 to 233 at the positive end, −53 to 53 at the other.
      pen.line(arc(end * 41.5, 0, 9.15, end > 0 ? 127 : -53, end > 0 ? 233 : 53), width)
      both((side) => {
        // The start of the quarter circle that points into the field: at the corner (52.5, 34) it
        // runs from 180 to 270 degrees.
        const from = end > 0 ? (side > 0 ? 180 : 90) : side > 0 ? 270 : 0
        pen.line(arc(end * 52.5, side * 34, 1.4, from, from + 90, 8), width)
      })
      pen.goal(end * 52.5, 0, 7.32, 2.44, end * 2, 0.22)
    })
  },
}

export const rugby: Ground = {
  halfLength: 61,
  halfWidth: 35,
  colour: '#3d7d3a',
  draw(pen) {
    pen.bands(61, 35, 22, '#4a8f45', 1)
    const width = 0.36
    pen.frame(-61, -35, 61, 35, width)
    pen.line(straight(0, -35, 0, 35), width)
    both((end) => {
      // Distances count from this line at 50, not from the edge at 61: 28 is 22 metres before it
      // and 45 is 5.
      pen.line(straight(end * 50, -35, end * 50, 35), width)
      pen.line(straight(end * 28, -35, end * 28, 35), width)
      pen.dashes(straight(end * 10, -35, end * 10, 35), width, 3, 3)
      pen.dashes(straight(end * 45, -35, end * 45, 35), width, 2, 9)
      both((side) => {
        pen.dashes(straight(-50, side * 20, 50, side * 20), width, 2, 9)
        pen.dashes(straight(-50, side * 30, 50, side * 30), width, 2, 9)
      })
      both((side) => pen.bar([end * 50, side * 2.8, 0], [end * 50, side * 2.8, 11], 0.34))
      pen.bar([end * 50, -2.8, 3], [end * 50, 2.8, 3], 0.34)
      pen.box(end * 50 - 0.6, -3.3, end * 50 + 0.6, -2.3, '#1e4d2a')
      pen.box(end * 50 - 0.6, 2.3, end * 50 + 0.6, 3.3, '#1e4d2a')
    })
  },
}

export const americanfootball: Ground = {
  halfLength: 54.9,
  halfWidth: 24.4,
  colour: '#2b7446',
  draw(pen) {
    pen.bands(45.7, 24.4, 20, '#338350', 1)
    const width = 0.3
    const yard = 0.9144
    both((end) => pen.box(end * 45.7, -24.4, end * 54.9, 24.4, '#a63a34'))
    pen.frame(-54.9, -24.4, 54.9, 24.4, 0.9)
    for (let i = -10; i <= 10; i++) {
      // Each step is five yards, so `i` = 10 lands on 45.72, where the coloured end begins.
      const x = i * 5 * yard
      pen.line(straight(x, -24.4, x, 24.4), width)
      // The figures fall from the middle outwards: 0 gives 50, ±2 gives 40 and ±8 gives 10. The
      // half turn at positive y keeps the feet of the digits towards the nearer side line.
      if (i % 2 === 0 && Math.abs(i) < 10)
        both((side) => pen.digits(String(50 - Math.abs(i) * 5), x, side * 16, 1.5, side > 0 ? 180 : 0))
    }
    // `y` counts yards along the x axis here. Multiples of 5 are skipped because they already have
    // a full line.
    for (let y = -49; y < 50; y++)
      if (y % 5) both((side) => pen.line(straight(y * yard, side * 3 - 0.35, y * yard, side * 3 + 0.35), 0.22))
    both((end) => {
      pen.bar([end * 54.9, 0, 0], [end * 54.9, 0, 3], 0.4, '#f0c237')
      pen.bar([end * 54.9, -2.8, 3], [end * 54.9, 2.8, 3], 0.36, '#f0c237')
      both((side) => pen.bar([end * 54.9, side * 2.8, 3], [end * 54.9, side * 2.8, 11], 0.3, '#f0c237'))
    })
  },
}

export const beachfootball: Ground = {
  halfLength: 18,
  halfWidth: 13.5,
  colour: '#c39a5f',
  draw(pen) {
    for (let i = 0; i < 26; i++) {
      const y = -30 + i * 2.4
      // The waves run from −44 to 44, far past the side and goal lines. Their shift comes from a
      // sine of the indices and not from random numbers, so each run draws the same sand.
      pen.line(
        Array.from({ length: 23 }, (_, k) => [-44 + k * 4, y + Math.sin(k * 0.9 + i * 1.7) * 0.5]),
        0.5,
        i % 2 ? '#d3ac72' : '#b58c52',
        0.7,
      )
    }
    pen.frame(-18, -13.5, 18, 13.5, 0.26, '#1f5fae')
    both((end) => {
      pen.goal(end * 18, 0, 5.5, 2.2, end * 1.5, 0.2)
      both((side) => {
        pen.bar([end * 9, side * 13.5, 0], [end * 9, side * 13.5, 1.7], 0.09, '#fff')
        // The tip lies at +1 in x at both ends, so the flags all blow the same way and are not
        // mirrored.
        pen.area(
          [
            [end * 9, side * 13.5, 1.2],
            [end * 9, side * 13.5, 1.75],
            [end * 9 + 1, side * 13.5, 1.5],
          ],
          '#f0c237',
        )
      })
    })
    both((side) => {
      pen.bar([0, side * 13.5, 0], [0, side * 13.5, 1.8], 0.1)
      pen.area(
        [
          [0, side * 13.5, 1.2],
          [0, side * 13.5, 1.85],
          [1.1, side * 13.5, 1.55],
        ],
        '#c5342c',
      )
    })
  },
}

export const baseball: Ground = {
  halfLength: 26,
  halfWidth: 26,
  colour: '#3a8a4e',
  draw(pen) {
    // The field opens from the corner (−26, −26), not from the middle. Nine rings, each 4 wide
    // with 4 between them, have radii from 34 to 98.
    for (let i = 0; i < 9; i++) pen.line(arc(-26, -26, 34 + i * 8, 0, 90, 20), 4, '#44995a')
    pen.area([[-30, -30], ...arc(-13.9, -13.9, 29, -28, 118, 26)], '#b9703f')
    // Must follow the brown area, from which it covers the inner square, and precede the discs
    // that lie on top of it.
    pen.area(
      [
        [-23.5, -23.5],
        [-1.4, -23.5],
        [-1.4, -1.4],
        [-23.5, -1.4],
      ],
      '#44995a',
    )
    pen.disc(-12.9, -12.9, 2.7, '#b9703f')
    pen.disc(-26, -26, 4, '#b9703f')
    pen.line(straight(-26, -26, 70, -26), 0.34)
    pen.line(straight(-26, -26, -26, 70), 0.34)
    pen.box(-13.3, -13, -12.5, -12.8, '#fff')
    // Together with the corner at −26 these make a square with sides of 27.4 metres.
    for (const [x, y] of [
      [1.4, -26],
      [1.4, 1.4],
      [-26, 1.4],
    ] as const)
      pen.box(x - 0.6, y - 0.6, x + 0.6, y + 0.6, '#fff')
    pen.area(
      [
        [-26, -26],
        [-25.3, -25.6],
        [-25, -25],
        [-25.6, -25.3],
      ],
      '#fff',
    )
    // x and y take opposite signs, which puts the two frames on either side of the corner, around
    // (−24.8, −27.2) and (−27.2, −24.8).
    both((end) =>
      pen.frame(-26 + end * 1.2 - 0.5, -26 - end * 1.2 - 0.9, -26 + end * 1.2 + 0.5, -26 - end * 1.2 + 0.9, 0.14),
    )
  },
}
