/*
 * Mounts a list of buttons through `FadingRows` and `inPortions` and asks the browser itself which
 * rows are being animated. `show` draws the list and hands back readers for it, along with
 * `readAgain`, which replaces the rows. A test looks while fades are still running, then calls
 * `endFades` to reach the state after them.
 */
import '@/assets/styles.css'
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { defineComponent, h, nextTick, shallowRef } from 'vue'
import { isFindingPlace } from '@/platform/pages/scroll-place'
import { FadingRows } from './fading-rows'
import { inPortions, SHORT_ROWS } from './portions'

// Unless a test says otherwise `isFindingPlace` returns undefined, so new rows do fade in; an
// unveiled page keeps later portions at eight rows.
vi.mock('@/platform/pages/scroll-place', () => ({ isFindingPlace: vi.fn(), isPageVeiled: () => false }))
enableAutoUnmount(afterEach)

const numbered = (count: number) => Array.from({ length: count }, (_, place) => `Equipa ${place + 1}`)

async function endFades() {
  // Finishing settles the `finished` promises for which a leaving row waits before it is removed.
  for (const fade of document.getAnimations()) fade.finish()
  await new Promise(requestAnimationFrame)
}

async function show(names: string[]) {
  const rows = shallowRef(names.map((name) => ({ name })))
  const List = defineComponent(() => {
    const drawn = inPortions(
      () => rows.value,
      ({ name }) => name,
      SHORT_ROWS,
    )
    const rowsOf = () => drawn.value.map(({ key, row }) => h('button', { key }, [row.name]))
    return () => h('div', { style: '--calm: 60s; --fast: 60s' }, [h(FadingRows, { fadesOut: true }, rowsOf)])
  })
  const list = mount(List, { attachTo: document.body })
  await nextTick()
  const buttons = () => list.findAll('button').map(({ element }) => element)
  return {
    buttons,
    fading: () => buttons().flatMap((row) => (row.getAnimations().length > 0 ? row.textContent : [])),
    readAgain: (names: string[]) => ((rows.value = names.map((name) => ({ name }))), nextTick()),
  }
}

test('only a new row fades in: not a later portion, nor one that is read again or moves', async () => {
  const names = numbered(40)
  const { buttons, fading, readAgain } = await show(names)
  expect(fading()).toEqual(names.slice(0, SHORT_ROWS.firstScreenful))
  // The timer draws the rest: 14 rows, then 22, 30, 38 and all 40.
  await expect.poll(buttons).toHaveLength(40)
  expect(fading()).toEqual(names.slice(0, SHORT_ROWS.firstScreenful))

  await endFades()
  // The first 14 places now hold Nova and 13 rows that were already drawn, so only Nova's key is
  // new.
  await readAgain(['Nova', ...names.toReversed()])
  expect(fading()).toEqual(['Nova'])
})

test('nothing fades in on a page that is finding its place', async () => {
  vi.mocked(isFindingPlace).mockReturnValue(true)
  expect((await show(numbered(3))).fading()).toEqual([])
})

test('a row that goes fades out where it stands, and takes no more taps', async () => {
  const { buttons, readAgain } = await show(numbered(3))
  const [going, next] = buttons()
  const { x, y } = going!.getBoundingClientRect()
  await readAgain(numbered(3).slice(1))

  expect(buttons()).toHaveLength(3)
  expect(Number(getComputedStyle(going!).opacity)).toBeLessThan(1)
  // An inert row is passed over by hit testing, though it still covers the spot.
  expect(document.elementFromPoint(x + 5, y + 5)).not.toBe(going)
  await endFades()
  expect(buttons()).toHaveLength(2)
  expect(document.elementFromPoint(x + 5, y + 5)).toBe(next)
})
