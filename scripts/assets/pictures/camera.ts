/*
 * Turns polygons in metres into SVG path data in perspective. `camera` fixes three axes from the
 * view once; `outline` then measures each corner along them, clips at the lens, divides by depth
 * and drops what would not show.
 */
import { cross, dot, minus, plus, times, unit, type Point, type Vector } from './geometry'

export interface View {
  eye: Vector
  at: Vector
  zoom: number
}

export interface Size {
  width: number
  height: number
}

export interface Camera {
  facing: Vector
  /** Path data of the polygon as it is seen; empty when it is out of sight. */
  outline(polygon: Point[]): string
}

const FOCAL_LENGTH = 620
const NEAREST = 0.5
const SMALLEST_SEEN = 0.3

export function camera({ eye, at, zoom }: View, { width, height }: Size): Camera {
  const facing = unit(minus(at, eye))
  // World z serves as the upright, so the view must not go straight up or down: the cross product
  // would be zero and `unit` would give NaN.
  const right = unit(cross(facing, [0, 0, 1]))
  const up = cross(right, facing)
  const scale = FOCAL_LENGTH * zoom

  function fromEye([x, y, z = 0]: Point): Vector {
    const ray = minus([x, y, z], eye)
    return [dot(ray, right), dot(ray, up), dot(ray, facing)]
  }

  function outline(polygon: Point[]) {
    // Clipping comes before the division, which keeps depth away from zero. At zoom 1, a metre
    // seen from 10 metres away takes 620 / 10 = 62 units.
    const corners = inFront(polygon.map(fromEye)).map(([x, y, depth]) => ({
      x: width / 2 + (scale * x) / depth,
      y: height / 2 - (scale * y) / depth,
    }))
    if (corners.length < 3) return ''
    const across = span(corners.map(({ x }) => x))
    const down = span(corners.map(({ y }) => y))
    if (across.max < 0 || across.min > width || down.max < 0 || down.min > height) return ''
    if (Math.max(across.max - across.min, down.max - down.min) < SMALLEST_SEEN) return ''
    return `M${corners.map(({ x, y }) => `${rounded(x)} ${rounded(y)}`).join('L')}Z`
  }

  return { facing, outline }
}

/** Cuts off what lies behind the lens. */
function inFront(corners: Vector[]): Vector[] {
  return corners.flatMap((corner, index) => {
    const next = corners[(index + 1) % corners.length] ?? corner
    const kept = corner[2] >= NEAREST ? [corner] : []
    if (corner[2] < NEAREST === next[2] < NEAREST) return kept
    // From depth 0.1 to 0.9 the cut lies at (0.5 − 0.1) / 0.8, half way along the edge.
    return [...kept, plus(corner, times(minus(next, corner), (NEAREST - corner[2]) / (next[2] - corner[2])))]
  })
}

const span = (values: number[]) => ({ min: Math.min(...values), max: Math.max(...values) })
const rounded = (value: number) => Math.round(Math.max(-9000, Math.min(9000, value)) * 10) / 10
