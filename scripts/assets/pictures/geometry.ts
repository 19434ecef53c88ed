/** Metres from the middle of the ground; z is up. */
export type Point = readonly [x: number, y: number, z?: number]
export type Vector = readonly [x: number, y: number, z: number]

export const plus = (a: Vector, b: Vector): Vector => [a[0] + b[0], a[1] + b[1], a[2] + b[2]]
export const minus = (a: Vector, b: Vector): Vector => [a[0] - b[0], a[1] - b[1], a[2] - b[2]]
export const times = (a: Vector, factor: number): Vector => [a[0] * factor, a[1] * factor, a[2] * factor]
export const dot = (a: Vector, b: Vector) => a[0] * b[0] + a[1] * b[1] + a[2] * b[2]
/**
 * The vector must not be zero: the factor would be infinite, and infinity times 0 is NaN.
 */
export const unit = (a: Vector) => times(a, 1 / Math.hypot(...a))
/**
 * The order of the arguments sets the direction: x cross y gives +z, y cross x gives −z.
 */
export const cross = (a: Vector, b: Vector): Vector => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
]

/**
 * Measured on the ground: z is ignored, so the two ends of an upright post are 0 apart.
 */
export const distance = (a: Point, b: Point) => Math.hypot(b[0] - a[0], b[1] - a[1])
/**
 * Drops z as well, and `part` may go beyond 0 to 1, which continues the line.
 */
export const between = (a: Point, b: Point, part: number): Point => [
  a[0] + (b[0] - a[0]) * part,
  a[1] + (b[1] - a[1]) * part,
]
export const raised = ([x, y]: Point, z: number): Vector => [x, y, z]
export const moved = (points: Point[], dx: number, dy: number) => points.map(([x, y]): Point => [x + dx, y + dy])
export const radians = (degrees: number) => (degrees * Math.PI) / 180

/** Grounds are symmetric: draws with 1, then with -1. */
export function both(draw: (sign: number) => void): void {
  draw(1)
  draw(-1)
}

/** The line that runs beside `points`; to their left when the offset is positive. */
export function beside(points: Point[], offset: number): Point[] {
  return points.map((point, index) => {
    const before = points[index - 1] ?? point
    const after = points[index + 1] ?? point
    // The direction at a point is that from its neighbour before to the one after, which softens
    // bends. For (0, 0) and (4, 0) with offset 1 the scale is 0.25, and both points move to y = 1.
    // The fallback to 1 avoids a division by zero where the neighbours coincide.
    const scale = offset / (distance(before, after) || 1)
    return [point[0] - (after[1] - before[1]) * scale, point[1] + (after[0] - before[0]) * scale]
  })
}

/** `from` and `to` are in degrees. */
export function arc(x: number, y: number, radius: number, from: number, to: number, steps = 24): Point[] {
  // Both ends are included, hence `steps` + 1 points. With `from` above `to` the arc runs
  // clockwise.
  return Array.from({ length: steps + 1 }, (_, step) => {
    const angle = radians(from + ((to - from) * step) / steps)
    return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)]
  })
}

/**
 * The last point repeats the first, because a line drawn along the points does not close by
 * itself.
 */
export function oval(halfStraight: number, radius: number, steps = 16): Point[] {
  return [
    ...arc(halfStraight, 0, radius, -90, 90, steps),
    ...arc(-halfStraight, 0, radius, 90, 270, steps),
    [halfStraight, -radius],
  ]
}

/**
 * The corner arcs share no points; the straight sides arise between the end of one and the start
 * of the next. The radius must not exceed either half size.
 */
export function rink(halfLength: number, halfWidth: number, radius: number): Point[] {
  const [x, y] = [halfLength - radius, halfWidth - radius]
  return [
    ...arc(x, y, radius, 0, 90, 6),
    ...arc(-x, y, radius, 90, 180, 6),
    ...arc(-x, -y, radius, 180, 270, 6),
    ...arc(x, -y, radius, 270, 360, 6),
    [halfLength, y],
  ]
}

export const straight = (x1: number, y1: number, x2: number, y2: number): Point[] => [
  [x1, y1],
  [x2, y2],
]
