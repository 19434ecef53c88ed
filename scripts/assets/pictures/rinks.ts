/*
 * Draws two hockey grounds, each a size, a base colour and a draw function that paints on the pen
 * it is given. Coordinates count from the middle of the rink. Later strokes cover earlier ones, so
 * the surface comes first, then the markings, and the goals last in each half. What both halves
 * share is written once inside `both`, where `end` chooses the half by its sign.
 */
import { arc, both, rink, straight } from './geometry'
import type { Ground } from './pen'

export const icehockey: Ground = {
  halfLength: 30,
  halfWidth: 15,
  colour: '#48606f',
  draw(pen) {
    pen.area(rink(30, 15, 8.5).slice(0, -1), '#b4cad6')
    const width = 0.2
    const red = '#b3252e'
    const blue = '#2457a6'
    pen.line(rink(30, 15, 8.5), 0.6, '#e9b93a')
    pen.line(straight(0, -15, 0, 15), 0.5, red)
    // Lies on top of the red line just drawn. Put before it, the white would be hidden.
    pen.dashes(straight(0, -15, 0, 15), 0.18, 0.6, 0.6, '#fff')
    pen.line(arc(0, 0, 4.5, 0, 360, 44), width, blue)
    pen.disc(0, 0, 0.35, blue)
    both((end) => {
      pen.line(straight(end * 7.5, -15, end * 7.5, 15), 0.5, blue)
      pen.line(straight(end * 26, -13.6, end * 26, 13.6), width, red)
      // At the positive end the arc runs from 90 to 270 degrees, the half that faces the centre;
      // at the other end -90 to 90 mirrors it.
      pen.area(arc(end * 26, 0, 1.8, end > 0 ? 90 : -90, end > 0 ? 270 : 90, 14), '#6fa9d6')
      both((side) => {
        pen.line(arc(end * 20, side * 7, 4.5, 0, 360, 40), width, red)
        pen.disc(end * 20, side * 7, 0.45, red)
        pen.disc(end * 6, side * 7, 0.45, red)
      })
      pen.goal(end * 26, 0, 1.83, 1.22, end, 0.13, red)
    })
  },
}

export const rollerhockey: Ground = {
  halfLength: 20,
  halfWidth: 10,
  colour: '#33506b',
  draw(pen) {
    pen.area(rink(20, 10, 3).slice(0, -1), '#6f93ad')
    pen.planks(16, 10, 14, '#7b9fb8', 0.5)
    const width = 0.14
    pen.line(rink(20, 10, 3), 0.5, '#f1f4f6')
    pen.line(straight(0, -10, 0, 10), width)
    pen.line(arc(0, 0, 3, 0, 360, 36), width)
    pen.disc(0, 0, 0.2, '#fff')
    both((end) => {
      // The frame ends at 16.7, where the goal stands, which leaves 3.3 behind it up to the boards
      // at 20.
      pen.frame(end * 11.3, -4.5, end * 16.7, 4.5, width, '#c5342c')
      pen.disc(end * 11.3, 0, 0.2, '#c5342c')
      pen.line(straight(end * 5.5, -10, end * 5.5, 10), width, '#1f4f9c')
      pen.area(arc(end * 16.7, 0, 1.5, end > 0 ? 90 : -90, end > 0 ? 270 : 90, 14), '#c5342c', 0.5)
      pen.line(straight(end * 16.7, -4.5, end * 16.7, 4.5), width, '#c5342c')
      pen.goal(end * 16.7, 0, 1.7, 1.05, end * 0.92, 0.14, '#d8342b')
    })
  },
}
