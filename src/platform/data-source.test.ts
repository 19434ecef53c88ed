/*
 * Checks what a data source does with answers that come late, fail or are dropped, and how a
 * changed input voids those under way. The replies are deferred promises which a test settles in
 * the order it needs, so an older request can end after a newer one.
 */
import { expect, test, vi } from 'vitest'
import { effectScope, nextTick, reactive, watchEffect } from 'vue'
import { deferred } from '@/testing/deferred'
import { dataSource, onInputsChanged } from './data-source'

/**
 * Each load takes the next of the two replies, so a test can load twice at most.
 */
function slowSource(steps: Parameters<typeof dataSource<string>>[2] = {}) {
  const replies = [deferred<string>(), deferred<string>()] as const
  let asked = 0
  return { source: dataSource('none', () => replies[asked++]!.promise, steps), replies }
}

test.each(['answers', 'fails'])('the newest answer wins over an older one that %s later', async (end) => {
  const afterFetch = vi.fn()
  const { source, replies } = slowSource({ afterFetch })
  const [older, newer] = [source.fetch(), source.fetch()]
  replies[1].resolve('new')
  expect(await newer).toBe(true)
  if (end === 'answers') replies[0].resolve('old')
  else replies[0].reject(new Error('late'))
  // Overtaken, the older fetch gives false even when its request fails; it doesn't throw.
  expect(await older).toBe(false)
  expect(source).toMatchObject({ data: 'new', isFetched: true, isLoading: false, hasFailed: false })
  expect(afterFetch.mock.calls).toEqual([['new']])
})

test('the old data stay while and after a fetch fails', async () => {
  const { source, replies } = slowSource()
  replies[0].resolve('old')
  await source.fetch()
  const again = source.fetch()
  expect(source).toMatchObject({ data: 'old', isFetched: true, isLoading: true })
  replies[1].reject(new Error('down'))
  await expect(again).rejects.toThrow('down')
  expect(source).toMatchObject({ data: 'old', isFetched: true, isLoading: false, hasFailed: true })
})

test('a reply is prepared before anyone sees it, and is on the page for afterFetch', async () => {
  const steps: string[] = []
  const { source, replies } = slowSource({
    prepare: async (reply) => `${reply}!`,
    afterFetch: () => steps.push('after'),
  })
  // Runs at once, hence the 'none', and again before the `nextTick` that `fetch` awaits ahead of
  // `afterFetch`.
  watchEffect(() => steps.push(source.data))
  replies[0].resolve('reply')
  await source.fetch()
  expect(steps).toEqual(['none', 'reply!', 'after'])
})

test('a reply that is dropped while it is prepared never shows', async () => {
  // The comma expression drops the source in the middle of preparing, then hands the reply back
  // unchanged.
  const { source, replies } = slowSource({ prepare: (reply) => (source.drop(), reply) })
  replies[0].resolve('reply')
  expect([await source.fetch(), source.data]).toEqual([false, 'none'])
})

test('a changed input drops all sources of its block, and so does its end', async () => {
  const props = reactive({ Sport: 'football' })
  const refetch = vi.fn()
  const block = effectScope()
  const { source, replies } = block.run(() => {
    // This may come before the source is made: the block's sources are looked up when an input
    // changes.
    onInputsChanged(() => [props.Sport], refetch)
    return slowSource()
  })!

  const ofOldSport = source.fetch()
  props.Sport = 'tennis'
  // The watcher runs asynchronously, so the old request is dropped only after this wait.
  await nextTick()
  replies[0].resolve('football')
  expect(await ofOldSport).toBe(false)
  // One call with one argument: the list of inputs from before the change.
  expect(refetch.mock.calls).toEqual([[['football']]])

  const afterLeaving = source.fetch()
  // The end of the scope drops the source, so the reply that follows leaves the data at 'none'.
  block.stop()
  replies[1].resolve('tennis')
  expect([await afterLeaving, source.data]).toEqual([false, 'none'])
})
