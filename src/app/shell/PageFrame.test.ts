/*
 * Checks the frame that the layouts share: the busy flag, the reported path, pull to refresh, the
 * hiding header and the side menu. The stylesheet is loaded and the page is attached to the
 * document because some tests measure real positions and scroll real content. Gestures are built
 * from touch events, and results are polled since they follow after rendering or a transition.
 */
import '@/assets/styles.css'
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { h, type Component } from 'vue'
import { currentPage, type Page } from '@/platform/pages/pages'
import { deferred } from '@/testing/deferred'
import { simulator } from '@/testing/simulator'
import type { LayoutInputs } from './layout-inputs'
import Layout from './Layout.vue'
import LayoutBlank from './LayoutBlank.vue'
import LayoutKestrin from './LayoutKestrin.vue'
import LayoutKestrinPhysicalTicket from './LayoutKestrinPhysicalTicket.vue'
import LayoutKestrinRandomBackgroundImage from './LayoutKestrinRandomBackgroundImage.vue'
import LayoutKestrinRandomFullHeightBackgroundImage from './LayoutKestrinRandomFullHeightBackgroundImage.vue'
import LayoutKestrinSmallHeader from './LayoutKestrinSmallHeader.vue'
import MenuIcon from './MenuIcon.vue'

// The pages are attached to the body, so one left behind would stay in the document during the
// next test.
enableAutoUnmount(afterEach)

/**
 * The content is 3000 pixels high so that it can scroll. The error handler receives what a
 * listener of the layout throws or rejects with, which would otherwise not reach the test.
 */
function show(props: LayoutInputs, errorHandler?: (error: unknown) => void) {
  const slots = {
    HeaderLeft: () => h(MenuIcon),
    Title: () => 'Eventos',
    Content: () => h('div', { style: 'height: 3000px' }),
  }
  return mount(Layout, { props, slots, attachTo: document.body, global: { config: { errorHandler } } })
}

/**
 * The first point starts the touch, the others move it, and the end follows at once. The events
 * bubble and can be cancelled, as those of a finger can.
 */
function swipe(target: Element, ...points: [number, number][]) {
  const send = (type: string, [clientX, clientY]: [number, number]) => {
    const touches = [new Touch({ identifier: 1, target, clientX, clientY })]
    target.dispatchEvent(new TouchEvent(type, { touches, bubbles: true, cancelable: true }))
  }
  points.forEach((point, index) => send(index === 0 ? 'touchstart' : 'touchmove', point))
  send('touchend', [0, 0])
}

test.each<[Component, number]>([
  [Layout, 1],
  [LayoutKestrin, 1],
  [LayoutKestrinRandomBackgroundImage, 1],
  [LayoutKestrinSmallHeader, 1],
  [LayoutBlank, 0],
  [LayoutKestrinPhysicalTicket, 0],
  [LayoutKestrinRandomFullHeightBackgroundImage, 0],
])('$0.__name carries one busy flag and reports its path $1 times', async (layout, times) => {
  const page = mount(layout)
  // Lets one timer turn pass, so that a report sent just after mounting is in and a missing one is
  // truly missing. For 0 the expected list is empty.
  await new Promise((resolve) => setTimeout(resolve))
  expect(page.findAll('.IsSelectingBetCheckBox')).toHaveLength(1)
  expect(simulator.callsOf('analytics.setScreen')).toEqual(Array(times).fill([location.pathname]))
})

test('the ring turns until a refresh has failed, then the failure goes on and the page can be pulled again', async () => {
  const refresh = deferred<void>()
  const OnPullToRefresh = vi.fn(() => refresh.promise)
  const onError = vi.fn()
  const page = show({ UsePullToRefresh: true, OnPullToRefresh }, onError)
  const pull = () => swipe(page.get('.main-content').element, [100, 100], [100, 130], [100, 300])
  const turns = () => page.find('[aria-label="A atualizar"]').exists()
  await page.vm.$nextTick()

  pull()
  await expect.poll(turns).toBe(true)
  // This pull comes while the first refresh is still running and must be ignored: the count stays
  // at one until the last pull makes it two.
  pull()
  refresh.reject(new Error('down'))

  await expect.poll(turns).toBe(false)
  expect(onError).toHaveBeenCalledOnce()
  expect(OnPullToRefresh).toHaveBeenCalledOnce()
  pull()
  await expect.poll(() => OnPullToRefresh).toHaveBeenCalledTimes(2)
})

test('a header that may hide leaves on the way down, stays away at the end and returns on the way up', async () => {
  const content = show({ HideHeaderOnScroll: true }).get('.content').element
  const contentTop = () => expect.poll(() => Math.round(content.getBoundingClientRect().top))

  content.scrollTop = 500
  await contentTop().toBe(0)
  content.scrollTop = 5000
  // The browser cuts 5000 down to the end of the content. The top is 0 already, so polling alone
  // would pass before the scroll had been handled; hence the wait for the event.
  await new Promise((resolve) => content.addEventListener('scroll', resolve))
  await contentTop().toBe(0)
  // A move up, away from the end, brings the header back, and the content starts below its 56
  // pixels again.
  content.scrollTop = 1000
  await contentTop().toBe(56)
})

test.each<[string, (menu: Element) => void]>([
  ['a tap beside it', (menu) => menu.querySelector<HTMLElement>('.menu-background')?.click()],
  ['the back key', () => simulator.pressBackKey()],
  ['a swipe to the left', (menu) => swipe(menu, [250, 300], [100, 300])],
  ['the next page', () => (currentPage.value = { visit: 2 } as Page)],
])('the side menu is closed by %s', async (_, close) => {
  currentPage.value = { name: 'HomeScreen', visit: 1 } as Page
  const page = show({})
  await page.get('.app-menu-burger').trigger('click')
  // `get` throws until the menu is visible and `waitFor` tries again, so the closing starts from
  // an open menu. At the end the menu must be gone from the page, not merely hidden.
  close(await vi.waitFor(() => page.get('.menu--visible').element))
  await expect.poll(() => page.find('.menu').exists()).toBe(false)
})
