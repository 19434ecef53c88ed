/*
 * Gathers the `figure` annotations that tests leave through `report` and prints them as one table
 * when the run ends. `onTestEnd` parses them as each test finishes and groups the values by the
 * figure's name, so repeated runs of a test fill a single row. `onEnd` turns the groups into rows
 * of text and decides the status of the whole command.
 */
import type { FullResult, Reporter, TestCase, TestResult } from '@playwright/test/reporter'
import { availableParallelism, loadavg } from 'node:os'
import { median, type Figure } from './figures'

const HEADINGS = ['Figure', 'Median', 'Spread', 'Goal', 'Met']

/** Prints the figures of all runs. A median that misses its goal fails the command. */
export default class Table implements Reporter {
  private readonly figures = new Map<string, Figure & { values: number[] }>()
  private readonly loadBefore = load()

  onTestEnd(_test: TestCase, { annotations }: TestResult) {
    for (const { description = '' } of annotations.filter(({ type }) => type === 'figure')) {
      const figure = JSON.parse(description) as Figure
      // Values add up under one name, while unit and goal are those of the latest run.
      const values = [...(this.figures.get(figure.name)?.values ?? []), figure.value]
      this.figures.set(figure.name, { ...figure, values })
    }
  }

  async onEnd({ status }: FullResult) {
    const figures = [...this.figures.values()]
    const rows = figures.map(({ name, unit, goal, values }) => [
      name,
      `${rounded(median(values), unit)} ${unit}`,
      `${rounded(Math.min(...values), unit)}–${rounded(Math.max(...values), unit)}`,
      goal === undefined ? '' : `${goal} ${unit}`,
      goal === undefined ? '' : verdict(values, goal),
    ])
    console.log(`\n${aligned([HEADINGS, ...rows])}\n`)
    console.log(
      "The page's thread is slowed four times; the database's worker, the rasteriser and the back end are not.",
    )
    console.log(`Load of the machine: ${this.loadBefore} before, ${load()} after, on ${availableParallelism()} cores.`)
    // A figure without a goal counts as having an infinite one, so it can't fail the run.
    return { status: figures.some(({ values, goal = Infinity }) => median(values) > goal) ? 'failed' : status }
  }
}

const load = () => loadavg()[0]?.toFixed(1)
/**
 * 12.34 ms reads 12.3, but 123.4 ms reads 123.
 */
const rounded = (value: number, unit: string) =>
  value.toFixed(unit === 'calls' || (unit === 'ms' && value >= 20) ? 0 : 1)

/**
 * Values 4, 6 and 5 with a goal of 5 give `yes 2/3`.
 */
function verdict(values: number[], goal: number) {
  const within = values.filter((value) => value <= goal).length
  return `${median(values) <= goal ? 'yes' : 'NO '} ${within}/${values.length}`
}

function aligned(rows: string[][]) {
  const width = (column: number) => Math.max(...rows.map((row) => row[column]?.length ?? 0))
  const padded = (cell: string, column: number) => cell[column === 0 ? 'padEnd' : 'padStart'](width(column))
  return rows.map((row) => row.map(padded).join('   ').trimEnd()).join('\n')
}
