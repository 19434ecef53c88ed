/*
 * Runs `growingList` with a step of 20 over a made-up store and records the limit of every read.
 */
import { expect, test } from 'vitest'
import { growingList } from './growing-list'

function listOf(stored: number) {
  const limits: number[] = []
  const list = growingList(20, (limit) => {
    limits.push(limit)
    return Promise.resolve(Array.from({ length: Math.min(stored, limit) }, (_, row) => row))
  })
  return { ...list, limits }
}

test('the limit grows from the first answer on, until the rows have run out', async () => {
  const { rows, OnScrollEnding, limits } = listOf(25)
  await OnScrollEnding()
  await rows.fetch()
  for (let time = 0; time < 4; time++) await OnScrollEnding()
  // The first call precedes any fetch and reads nothing. Then 20 rows raise the limit to 40 and 25
  // rows raise it to 60, where 25 < 60 - 20 stops it.
  expect(limits).toEqual([20, 40, 60])
  expect(rows.data).toHaveLength(25)
})

test('no later read brings fewer rows', async () => {
  const { rows, fetchAtLeast, OnScrollEnding, limits } = listOf(200)
  await fetchAtLeast(50)
  await OnScrollEnding()
  await fetchAtLeast(50)
  await rows.fetch()
  expect(limits).toEqual([50, 70, 70, 70])
})
