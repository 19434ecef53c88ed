/*
 * Replaces the rows of a small list drawn by `inPortions` and watches for the class that marks it
 * as not yet taking taps.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test } from 'vitest'
import { h, nextTick, shallowRef } from 'vue'
import { inPortions } from './portions'

enableAutoUnmount(afterEach)

test.each([
  ['comes again as it was', 'a b c', false],
  ['has grown at its end', 'a b c d', false],
  ['lacks a row above others', 'b c', true],
  ['has a new row above others', 'a x b c', true],
])('only where rows have moved does a list take no tap at first: it %s', async (_, rows, isGuarded) => {
  const list = shallowRef(['a', 'b', 'c'])
  const block = mount({
    setup() {
      // No size is passed, because only lists of the default size are guarded.
      const drawn = inPortions(
        () => list.value,
        (row) => row,
      )
      return () =>
        h(
          'ul',
          drawn.value.map(({ key }) => h('li', { key })),
        )
    },
  })
  list.value = rows.split(' ')
  await nextTick()
  // Old rows are compared place by place: in `a b c d` all three still stand where they stood, in
  // `b c` the first place already differs.
  expect(block.classes('is-just-in')).toBe(isGuarded)
  await expect.poll(() => block.classes('is-just-in')).toBe(false)
})
