import { test } from '@playwright/test'

export interface Figure {
  name: string
  value: number
  unit: 'ms' | 'kB' | 'px' | 'calls'
  /** The most that is allowed. Without one the figure is only shown. */
  goal?: number
}

/** One run's value for a row of the table. */
export function report(name: string, value: number, unit: Figure['unit'], goal?: number): void {
  if (!(value >= 0)) throw new Error(`"${name}" came out as ${value}`)
  test.info().annotations.push({ type: 'figure', description: JSON.stringify({ name, value, unit, goal }) })
}

/** By nearest rank: always one of the values. */
export function percentile(values: readonly number[], rank: number): number {
  return values.toSorted((a, b) => a - b)[Math.ceil((values.length * rank) / 100) - 1] ?? NaN
}

export const median = (values: readonly number[]) => percentile(values, 50)
