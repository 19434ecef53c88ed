/*
 * Draws four sports grounds, two with a bend of road and two with oval tracks. A road is one line
 * of points, stroked again and again with less width, so that the wider strokes remain as its
 * edges. An oval track is a large filled shape with smaller ones laid over its middle. Both depend
 * on the order of the calls, as later paint covers earlier.
 */
import { arc, beside, both, moved, oval, straight, type Point } from './geometry'
import type { Ground, Pen } from './pen'

/** In the colour and in white by turns, each stone two steps of the bend long. */
function kerb(pen: Pen, bend: Point[], width: number, colour: string) {
  // A bend of 45 points gives stones 0 to 21. Stone 0 takes points 0 to 2 and stone 1 points 2 to
  // 4: the shared point leaves no gap. With an even number of points the last stone would be half
  // as long, which is why callers ask for `2 *` a number of steps.
  for (let stone = 0; 2 * stone < bend.length - 1; stone++) {
    pen.line(bend.slice(2 * stone, 2 * stone + 3), width, stone % 2 ? '#fff' : colour)
  }
}

export const formula1: Ground = {
  halfLength: 40,
  halfWidth: 26,
  colour: '#3f7a4d',
  draw(pen) {
    const road = moved([...arc(-6, 0, 22, 150, 20, 26), ...arc(34, 14.6, 20, 200, 290, 16), [70, -8]], -8, -4)
    pen.line(road, 19, '#d9d4cc')
    pen.line(road, 16, '#565a63')
    pen.line(road, 3.6, '#494d55', 0.8)
    // The centre is the first arc's (-6, 0) after the move by (-8, -4). The road's inner edge is
    // at 22 - 8 = 14, and the kerb at 13.4 sits on it. The centres are written out again here, so
    // a change to the road must be made in the kerbs too.
    kerb(pen, arc(-14, -4, 13.4, 150, 24, 2 * 22), 1.5, '#cf2b2b')
    kerb(pen, arc(26, 10.6, 28.4, 205, 285, 2 * 12), 1.5, '#cf2b2b')
    for (let i = 0; i < 6; i++) {
      const x = -44 + i * 7
      const y = -24 + (i % 2) * 5
      pen.line(straight(x, y, x, y + 3.4), 0.35)
      pen.line(straight(x, y, x - 2, y), 0.35)
      pen.line(straight(x, y + 3.4, x - 2, y + 3.4), 0.35)
    }
  },
}

export const motocycling: Ground = {
  halfLength: 40,
  halfWidth: 26,
  colour: '#6d7f3c',
  draw(pen) {
    const road = moved([[-70, -20], ...arc(-14, -1, 19, 270, 400, 30), ...arc(-12.6, 38, 20, 292, 200, 18)], 6, 0)
    pen.line(road, 17, '#3c73b8')
    pen.line(road, 14, '#4b4f58')
    both((end) => pen.line(beside(road, end * 6.4), 0.35))
    // The road runs from 19 - 7 = 12 to 19 + 7 = 26 around (-8, -1), so kerbs at 11.2 and 27 line
    // it on both sides.
    kerb(pen, arc(-8, -1, 11.2, 280, 395, 2 * 18), 1.6, '#f0b429')
    kerb(pen, arc(-8, -1, 27, 275, 395, 2 * 34), 1.6, '#f0b429')
    // Each straight piece ends at the height where its arc begins, -1 - r at 270 degrees, so the
    // two join without a step.
    for (const r of [17, 18.2, 20.6]) pen.line([[-70, -1 - r], ...arc(-8, -1, r, 270, 390, 30)], 0.5, '#2c2f36', 0.7)
  },
}

export const cycling: Ground = {
  halfLength: 44,
  halfWidth: 26,
  colour: '#3f6d56',
  draw(pen) {
    pen.area(oval(26, 26).slice(0, -1), '#d6a768')
    for (let r = 14; r < 26; r += 1) pen.line(oval(26, r, 12), 0.12, '#b98644', 0.8)
    pen.area(oval(26, 13.2).slice(0, -1), '#4f9ad0')
    // Paints the middle in the ground's own colour again, which leaves the blue only as a ring
    // from 12 to 13.2.
    pen.area(oval(26, 12).slice(0, -1), '#3f6d56')
    pen.line(oval(26, 13.5), 0.3, '#17131a')
    pen.line(oval(26, 15), 0.34, '#c5342c')
    pen.line(oval(26, 18), 0.34, '#2b66b5')
    pen.line(oval(26, 26), 0.5, '#f4f1ec')
    pen.box(-4, -26, -3.3, -13.2, '#17131a')
    pen.box(-5.4, -26, -2, -13.2, '#fff', 0.55)
    pen.box(12, -26, 12.5, -13.2, '#c5342c')
  },
}

export const olympicGames: Ground = {
  halfLength: 84,
  halfWidth: 46,
  colour: '#2f8a58',
  draw(pen) {
    pen.area(oval(42.2, 46.5, 22).slice(0, -1), '#bf4a3a')
    pen.area(oval(42.2, 36.5, 22).slice(0, -1), '#2f8a58')
    pen.area(oval(42.2, 30, 18).slice(0, -1), '#37996a', 0.8)
    // Nine lines bound eight lanes, from 36.5 to 36.5 + 8 * 1.22 = 46.26, just inside the
    // surface's edge at 46.5.
    for (let i = 0; i <= 8; i++) pen.line(oval(42.2, 36.5 + i * 1.22, 22), 0.22)
    pen.line(straight(42.2, -46.3, 42.2, -36.5), 0.4)
    for (let i = 0; i < 8; i++) pen.digits(String(i + 1), 39.6, -37.1 - i * 1.22, 0.34, 90)
    // Each lane's mark lies 3.2 further back than the one inside it: the first at 30, the eighth
    // at 7.6.
    for (let i = 0; i < 8; i++) pen.line(straight(30 - i * 3.2, -36.5 - i * 1.22, 30 - i * 3.2, -37.7 - i * 1.22), 0.3)
  },
}
