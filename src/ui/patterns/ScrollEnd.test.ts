/*
 * Scrolls a 200 px window over 1000 px of rows, so that the end lies at about 800, and counts the
 * calls of `OnScrollEnding`. The host's answer is held open by hand to see that no second call is
 * made meanwhile. Later the rows grow, as they would with a further page.
 */
import { mount } from '@vue/test-utils'
import { expect, onTestFinished, test, vi } from 'vitest'
import { h, ref } from 'vue'
import { deferred } from '@/testing/deferred'
import ScrollEnd from './ScrollEnd.vue'
import { scroll } from './testing/scrolling'

test('reports each approach of the end once, and waits for the host', async () => {
  const rowsHeight = ref(1000)
  const answer = deferred<void>()
  const OnScrollEnding = vi.fn(() => answer.promise)
  const content = () => [h('div', { style: `height: ${rowsHeight.value}px` }), h(ScrollEnd, { OnScrollEnding })]
  const host = mount(() => h('div', { style: 'height: 200px; overflow: auto' }, content()), { attachTo: document.body })
  onTestFinished(() => host.unmount())

  async function reportsAfter(...tops: number[]) {
    for (const top of tops) await scroll(host.element as Element, { top })
    return OnScrollEnding.mock.calls.length
  }

  expect(await reportsAfter(100)).toBe(0)
  // 700 is reported; 750 is a new approach, but the host has not answered yet.
  expect(await reportsAfter(700, 0, 750)).toBe(1)
  answer.resolve()
  // The list has not left the end since, so the answer alone brings no new report.
  expect(await reportsAfter(760, 800)).toBe(1)
  expect(await reportsAfter(0, 800)).toBe(2)
  rowsHeight.value = 1100
  // Longer rows move the end away, so 790 counts as a fresh approach.
  expect(await reportsAfter(790)).toBe(3)
})
