/*
 * Checks the paged search with answers settled by hand, which fixes the order in which requests
 * overtake each other. The `find` given to it records the request and returns a promise left open;
 * `answer` settles the latest one and waits for the call that made it. The recorded
 * `Results_MaxRecords` show how the page size moves.
 */
import { expect, test } from 'vitest'
import { deferred } from '@/testing/deferred'
import { pagedSearch, type SearchRequest } from './paged-search'

function searchByHand() {
  const calls: (SearchRequest & ReturnType<typeof deferred<string[]>>)[] = []
  const search = pagedSearch((request) => {
    const answer = deferred<string[]>()
    calls.push({ ...request, ...answer })
    return answer.promise
  })

  /** Settles the request that `asking` has just made. */
  async function answer(asking: Promise<void>, rows: number | Error) {
    if (rows instanceof Error) calls.at(-1)?.reject(rows)
    else calls.at(-1)?.resolve(Array.from({ length: rows }, String))
    await asking
  }

  return { search, calls, answer }
}

test.each([
  ['ab', []],
  [' ab ', []],
  ['   ', []],
  ['a b', ['a b']],
  [' abc ', [' abc ']],
])('the term "%s" asks for %j', (term, asked) => {
  const { search, calls } = searchByHand()
  // Not awaited, since nobody settles the request; it is recorded before `setTerm` returns. Length
  // is judged without outer spaces, so ' ab ' is too short, yet ' abc ' is sent with its spaces.
  void search.setTerm(term)
  expect(calls.map((call) => call.SearchTerm)).toEqual(asked)
  expect(search.isLoading).toBe(asked.length > 0)
})

test('an answer that was overtaken is not shown', async () => {
  const { search, calls, answer } = searchByHand()
  const older = search.setTerm('bra')
  await answer(search.setTerm('brag'), 1)
  calls[0]?.resolve(['late', 'rows'])
  await older
  expect(search.rows).toHaveLength(1)
})

test('a shortened term empties the list and drops the answer under way', async () => {
  const { search, answer } = searchByHand()
  await answer(search.setTerm('brag'), 3)
  const underWay = search.setTerm('bra')
  await search.setTerm('br')
  // 'br' is too short for a request, so the latest one is still that for 'bra'.
  await answer(underWay, 5)
  expect(search).toMatchObject({ rows: [], isLoading: false })
})

test('pages grow by twenty while the list is long enough, and a new term keeps their size', async () => {
  const { search, calls, answer } = searchByHand()
  await answer(search.setTerm('few'), 4)
  await search.askForMore()
  await answer(search.setTerm('some'), 5)
  await answer(search.askForMore(), 24)
  await search.askForMore()
  await answer(search.setTerm('many'), 45)
  await answer(search.askForMore(), 65)
  // 4 rows are fewer than 25 - 20, so no call follows; 5 are enough, and 45 are asked for. The 24
  // that come are fewer than 45 - 20, while the 45 for 'many' lead on to 65.
  expect(calls.map((call) => call.Results_MaxRecords)).toEqual([25, 25, 45, 45, 65])
})

test('a larger page that failed or was overtaken leaves rows and page size as they were', async () => {
  const { search, calls, answer } = searchByHand()
  await answer(search.setTerm('many'), 25)
  await expect(answer(search.askForMore(), new Error('timed out'))).rejects.toThrow()
  expect(search).toMatchObject({ rows: { length: 25 }, isLoading: false, hasFailed: true })

  const overtaken = search.askAgain()
  await answer(search.setTerm('other'), 25)
  calls[2]?.resolve([])
  await overtaken
  void search.setTerm('third')
  // The retry repeats the 45 that failed, but neither call made 45 the page size, so the terms
  // after it ask for 25.
  expect(calls.map((call) => call.Results_MaxRecords)).toEqual([25, 45, 45, 25, 25])
})
