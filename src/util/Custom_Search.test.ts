/*
 * Mounts the search box in a real browser, with the app's styles, and checks its clear icon, its
 * focus and its opening and closing. In each test `showSearch` plays the host: it owns the text
 * and passes it down again after every change, so the box empties only when the host reacts. The
 * tests about the magnifier swap in a fake `setTimeout` after mounting and then move the clock by
 * hand.
 */
import '@/assets/styles.css'
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { h, nextTick, ref } from 'vue'
import Custom_Search from './Custom_Search.vue'

// Boxes are attached to the document, so one left behind would give the page-wide locators below a
// second match.
enableAutoUnmount(afterEach)

const input = page.getByRole('searchbox')
const clearIcon = page.getByRole('button', { name: 'Limpar' })

async function showSearch(startText = '') {
  const text = ref(startText)
  const OnCollapse = vi.fn()
  const onInput = (event: Event) => (text.value = (event.target as HTMLInputElement).value)
  // Reading `text.value` while rendering makes a change of the text render the box and its input
  // slot again.
  const host = () =>
    h(
      Custom_Search,
      { ExtendedClass: 'margin-top-base', InputVal: text.value, OnInputClear: () => (text.value = ''), OnCollapse },
      { Input: () => h('input', { type: 'search', value: text.value, onInput }) },
    )
  const box = mount(host, { attachTo: document.body })
  await nextTick()
  return { box, text, OnCollapse, tapGlass: () => box.get('.search-glass').trigger('click') }
}

/**
 * Only `setTimeout` is faked, so promises and Vue's own updates go on as usual. The real one comes
 * back even when the test fails.
 */
function stopTimers() {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
}

test('the clear icon comes and goes with what is typed', async () => {
  await showSearch()
  expect(clearIcon.query()).toBeNull()
  await input.fill('s')
  await expect.element(clearIcon).toBeVisible()
  await input.clear()
  await expect.element(clearIcon).not.toBeInTheDocument()
})

test('a tap on the clear icon has the host empty the text, and the keyboard stays', async () => {
  await showSearch()
  await input.fill('sol')
  await clearIcon.click()
  await expect.element(input).toHaveValue('')
  await expect.element(clearIcon).not.toBeInTheDocument()
  await expect.element(input).toHaveFocus()
})

test('each tap on the magnifier of an empty box brings its input the focus a moment later', async () => {
  const { box, tapGlass } = await showSearch()
  expect(box.classes()).toEqual(['search', 'margin-top-base'])
  stopTimers()
  await tapGlass()
  expect(box.classes()).toEqual(['search', 'open', 'margin-top-base'])

  // The focus is due after exactly 300 ms: not yet at 299, there one millisecond later.
  vi.advanceTimersByTime(299)
  expect(document.activeElement).not.toBe(input.element())
  vi.advanceTimersByTime(1)
  expect(document.activeElement).toBe(input.element())

  ;(input.element() as HTMLElement).blur()
  // Without the blur above, the input would still have the focus from the first tap and the last
  // check would prove nothing.
  await tapGlass()
  vi.runAllTimers()
  expect(document.activeElement).toBe(input.element())
})

test('a filled box starts open, keeps its text when closed and takes no focus when opened again', async () => {
  const { box, text, OnCollapse, tapGlass } = await showSearch('sol')
  expect(box.classes()).toContain('open')
  stopTimers()

  await tapGlass()
  expect(box.classes()).not.toContain('open')
  await tapGlass()
  // Any delayed focus would happen here, so the check below cannot pass merely by coming too
  // early.
  vi.runAllTimers()

  expect(OnCollapse).toHaveBeenCalledOnce()
  expect(text.value).toBe('sol')
  expect(document.activeElement).not.toBe(input.element())
})
