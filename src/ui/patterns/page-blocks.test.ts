/*
 * Mounts the small blocks that pages are built from and drives them through the simulator, which
 * plays the phone's back key and keyboard. What counts is the life of a block: its effect must
 * begin when it is mounted and end when it leaves the page, so most tests also unmount or replace
 * it.
 */
import '@/assets/styles.css'
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { h, nextTick, ref } from 'vue'
import { log } from '@/platform/log'
import { shownToast } from '@/platform/toast'
import { simulator } from '@/testing/simulator'
import { SelectingBet_IsOngoing } from '@/tickets/store/busy-flag'
import AndroidBackKey_Wrapper from './AndroidBackKey_Wrapper.vue'
import BackButton from './BackButton.vue'
import HideElementsOnInputFocus from './HideElementsOnInputFocus.vue'
import IsSelectingBet_Block from './IsSelectingBet_Block.vue'

enableAutoUnmount(afterEach)

const onPage = { attachTo: document.body }

test('the arrow and the back key do the same, unless a wrapper was placed later', async () => {
  const heard: string[] = []
  const isSelecting = ref(false)
  const screen = mount(
    () => [
      h(BackButton, { BackOnClick: () => heard.push('back') }),
      isSelecting.value && h(AndroidBackKey_Wrapper, { OnAndroidBackKey: () => heard.push('stop selecting') }),
    ],
    onPage,
  )
  await page.getByRole('button', { name: 'Voltar' }).click()
  // The loop assigns straight to the ref. With true the wrapper is mounted and hears the key; with
  // false it is gone and the arrow hears it again.
  for (isSelecting.value of [true, false]) {
    await nextTick()
    simulator.pressBackKey()
  }
  screen.unmount()
  // Nobody is left to hear this press, so `heard` stays at three entries.
  simulator.pressBackKey()
  expect(heard).toEqual(['back', 'stop selecting', 'back'])
})

test('marked elements are hidden while the keyboard is open, as long as the block is on the page', () => {
  const bar = mount(() => h('nav', { class: 'hide-on-keyboard-open' }, 'Início'), onPage).get('nav')
  const block = mount(HideElementsOnInputFocus)
  const showsAfterKeyboard = (isOpen: boolean) => {
    simulator.setKeyboard(isOpen)
    return bar.element.checkVisibility()
  }

  // `map` runs in order: open, open again, closed. The repeated opening must change nothing.
  expect([true, true, false].map(showsAfterKeyboard)).toEqual([false, false, true])
  expect(simulator.callsOf('keyboard.showAccessoryBar')).toHaveLength(1)
  block.unmount()
  // With the block gone, an open keyboard no longer hides the bar.
  expect(showsAfterKeyboard(true)).toBe(true)
})

test('a refused accessory bar is only logged, and without a keyboard nothing is asked', async () => {
  const logged = vi.spyOn(log, 'error').mockImplementation(() => {})
  simulator.fail('keyboard.showAccessoryBar')
  mount(HideElementsOnInputFocus)
  await expect.poll(() => logged).toHaveBeenCalledOnce()
  expect(shownToast.value).toBeUndefined()

  simulator.remove('keyboard')
  mount(HideElementsOnInputFocus)
  // The one call is the refused one from before; the second mount added none.
  expect(simulator.calls).toHaveLength(1)
})

test('the busy flag outlasts a redraw, and a new page starts free', async () => {
  const [visit, odds] = [ref(1), ref('2,35')]
  // A new `odds` value only redraws this element, while a new `visit` changes its key, so Vue
  // discards it and mounts a fresh block.
  mount(() => h('main', { key: visit.value }, [h(IsSelectingBet_Block), odds.value]), onPage)
  expect(SelectingBet_IsOngoing()).toBe(false)

  odds.value = '2,40'
  await nextTick()
  expect(SelectingBet_IsOngoing()).toBe(true)
  visit.value++
  await nextTick()
  expect(SelectingBet_IsOngoing()).toBe(false)
})
