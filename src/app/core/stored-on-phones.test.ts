/*
 * Compares the columns and variables that the code declares with the lines kept in a text file,
 * and fails on a difference in either direction.
 */
import { expect, test, vi } from 'vitest'
import { declaredTables } from '@/platform/database/table'
import { variable } from '@/platform/database/variables'
import storedOnPhones from './stored-on-phones.txt?raw'

// The spy keeps the real function and records its calls, from which the variables are read below.
vi.mock('@/platform/database/variables', { spy: true })

// Tables and variables declare themselves when their files are loaded.
import.meta.glob(['/src/*/**/*.ts', '!**/*.test.ts', '!**/{testing,gallery}/**', '!**/*-worker.ts'], { eager: true })

/**
 * Takes what stands between the first bracket and the last character, then splits at commas
 * followed by a quote. For a table `T`, `("Id" INTEGER PRIMARY KEY, "Order" INTEGER)` gives `T.Id
 * INTEGER PRIMARY KEY` and `T.Order INTEGER`.
 */
const columns = declaredTables.flatMap((table) =>
  table.upgradeFrom(undefined).flatMap(({ text }) =>
    text
      .slice(text.indexOf('(') + 1, -1)
      .split(/, (?=")/)
      .map((column) => `${table.name}.${column.replaceAll('"', '')}`),
  ),
)

const variables = vi
  .mocked(variable)
  .mock.calls.map(([name, { column, none }]) => `variable ${name} ${column} DEFAULT ${JSON.stringify(none)}`)

const LOST = 'Updated phones would lose these. Declare them as they were, and what is new beside them.'
const NEW = 'These are new. Add them to stored-on-phones.txt'

test('what phones hold stays declared as it was', () => {
  const stored = storedOnPhones.trim().split('\n')
  const declared = [...columns, ...variables]
  const without = (lines: string[], others: string[]) => lines.filter((line) => !others.includes(line)).join('\n')

  expect(without(stored, declared), LOST).toBe('')
  expect(without(declared, stored), NEW).toBe('')
})
