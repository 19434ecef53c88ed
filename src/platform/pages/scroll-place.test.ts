/*
 * Mounts a real scrolling list and checks in pixels when `holdPlace` corrects the scroll position
 * and when it keeps out of the way. Unmounting after each test also ends a search that is still
 * running.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test } from 'vitest'
import { defineComponent, h, nextTick, ref, useTemplateRef } from 'vue'
import { holdPlace, scrollPlace } from './scroll-place'

enableAutoUnmount(afterEach)

const frames = async (count: number) => {
  for (let frame = 0; frame < count; frame++) await new Promise(requestAnimationFrame)
}

/** Twenty rows of 100 px under a section of 200 px, scrolled to the fourth. */
async function showPage() {
  const above = ref(200)
  const day = ref('monday')
  const rows = () =>
    Array.from({ length: 20 }, (_, row) =>
      h('p', { 'data-place': `${day.value} ${row}`, style: 'height: 100px; margin: 0' }),
    )
  const page = defineComponent(() => {
    scrollPlace(useTemplateRef<HTMLElement>('content'))
    // With the browser's own scroll anchoring off, a corrected position comes from the code under
    // test.
    const style = 'height: 300px; overflow: auto; overflow-anchor: none'
    return () => h('main', { ref: 'content', style }, [h('div', { style: `height: ${above.value}px` }), rows()])
  })
  const scroller = mount(page, { attachTo: document.body }).element as HTMLElement
  scroller.scrollTop = 500
  // Longer than the 100 ms during which a scroll counts as still running and `holdPlace` does
  // nothing.
  await new Promise((resolve) => setTimeout(resolve, 150))
  return { above, day, scroller }
}

test('rows that have taken the place of others stay where they are when something above them closes', async () => {
  const { above, day, scroller } = await showPage()
  holdPlace()
  day.value = 'tuesday'
  // Monday's rows are gone by now; these frames let the search adopt Tuesday's in their place.
  await frames(3)
  above.value = 0
  await nextTick()
  await frames(3)
  // The fourth row starts at 3 × 100 px once the 200 px above it are gone.
  expect(scroller.scrollTop).toBe(300)
})

test('a list that runs on after a flick is not stopped', async () => {
  const { scroller } = await showPage()
  for (let frame = 0; frame < 10; frame++) {
    scroller.scrollTop += 20
    await frames(1)
    if (frame === 4) holdPlace()
  }
  // Ten steps of 20 px from 500, none of them taken back.
  expect(scroller.scrollTop).toBe(700)
})
