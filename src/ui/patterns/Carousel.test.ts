/*
 * Shows a carousel in a host 330 px wide and checks which page rests in the middle, which dot is
 * current and what `OnItemChange` reports. `showCarousel` keeps pages and width in reactive state,
 * so a test can alter either while the carousel is mounted. Scrolling takes time, hence the
 * polling in `expectShown` with its long timeout.
 */
import '@/assets/styles.css'
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { h, reactive } from 'vue'
import Carousel from './Carousel.vue'
import { CustomCarouselGoTo } from './carousel-actions'
import { scroll } from './testing/scrolling'

enableAutoUnmount(afterEach)

// 330 px less 15 at each side, and 6 to the next page.
const PITCH = 306
const patiently = { timeout: 10_000 }

function showCarousel(InitialPosition = 0, pages = ['a', 'b', 'c', 'd']) {
  const state = reactive({ pages, width: 330 })
  const reported: number[] = []
  const inputs = { InitialPosition, OnItemChange: (index: number) => reported.push(index) }
  const slides = () => state.pages.map((name) => h('p', { key: name }, name))
  const host = mount(() => h('div', { id: 'host', style: `width: ${state.width}px` }, h(Carousel, inputs, slides)), {
    attachTo: document.body,
  })
  const list = host.get<HTMLElement>('.list').element
  const middleOf = (element: Element) => element.getBoundingClientRect().left + element.clientWidth / 2

  async function expectShown(name: string, dot: string) {
    // Within one pixel, since positions in the browser may be fractional.
    const centred = () => [...list.children].find((slide) => Math.abs(middleOf(slide) - middleOf(list)) < 1)
    await expect.poll(() => centred()?.textContent, patiently).toBe(name)
    await expect.poll(() => host.get('[aria-current]').attributes('aria-label'), patiently).toBe(dot)
  }

  return { state, list, reported, expectShown }
}

// Position 9 lies beyond the four pages and ends on the last.
test.each([
  [0, 'a', '1 de 4'],
  [2, 'c', '3 de 4'],
  [9, 'd', '4 de 4'],
])('opens centred on position %i and reports nothing', async (position, name, dot) => {
  const { list, reported, expectShown } = showCarousel(position)
  await scroll(list, {})
  await expectShown(name, dot)
  expect(reported).toEqual([])
})

test('a swipe is reported when it comes to rest on another page', async () => {
  const { list, reported, expectShown } = showCarousel()
  // As under a finger, which holds the list between two pages.
  list.style.scrollSnapType = 'none'
  // Forth to 244.8 px, back to 0, forth again and on to 306: crossing the halfway mark three times
  // still yields one report.
  for (const left of [PITCH * 0.8, 0, PITCH * 0.8, PITCH]) await scroll(list, { left })

  await expectShown('b', '2 de 4')
  expect(reported).toEqual([1])
})

test('a dot reports its page alone, not those on the way, and also when it is already shown', async () => {
  const { list, reported, expectShown } = showCarousel()
  await page.getByLabelText('4 de 4').click()
  await expectShown('d', '4 de 4')
  await page.getByLabelText('4 de 4').click()
  await scroll(list, { left: 2 * PITCH })
  // Two taps on the same dot give 3 twice; the scroll to 612 px then rests on index 2.
  expect(reported).toEqual([3, 3, 2])
})

test('follows pages that come and go', async () => {
  const { state, reported, expectShown } = showCarousel(0, [])
  state.pages = ['a', 'b', 'c']
  await expectShown('a', '1 de 3')

  await CustomCarouselGoTo({ WidgetId: 'nowhere', Target: 1 })
  await CustomCarouselGoTo({ WidgetId: 'host', Target: 7 })
  await expectShown('c', '3 de 3')
  state.pages.pop()
  await expectShown('b', '2 de 2')
  // 0 when pages first appear, 2 for the target 7 held to the last page, 1 when that page is taken
  // away. The unknown id did nothing.
  expect(reported).toEqual([0, 2, 1])
})

test('keeps its page when the phone is turned', async () => {
  const { state, list, reported, expectShown } = showCarousel(2)
  // A narrower host has narrower pages, so the old scroll offset no longer fits page 'c' and has
  // to be corrected without a report.
  state.width = 180
  await scroll(list, {})
  await expectShown('c', '3 de 4')
  expect(reported).toEqual([])
})
