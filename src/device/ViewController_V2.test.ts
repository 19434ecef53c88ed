/*
 * Checks when ViewController_V2 opens a page and when it tells its host through OnClosed. The
 * component is mounted once per test, visible and with a first address, which opens nothing by
 * itself. The tests then act by changing its inputs, as a host would, and look at the simulator's
 * calls.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { deferred } from '@/testing/deferred'
import { simulator } from '@/testing/simulator'
import { BrowserOptions } from './browser-options'
import ViewController_V2 from './ViewController_V2.vue'

enableAutoUnmount(afterEach)

const PAGE = 'https://example.org/live'

function placeBlock() {
  const OnClosed = vi.fn()
  const block = mount(ViewController_V2, { props: { Url: 'https://example.org/first', IsVisible: true, OnClosed } })
  async function change(inputs: Parameters<typeof block.setProps>[0]) {
    await block.setProps(inputs)
    // Opening is asynchronous; pending promises are settled before a test looks at the outcome.
    await flushPromises()
  }
  return { change, OnClosed }
}

test('opens on a change while visible, and the same page again once the host has re-armed it', async () => {
  const { change, OnClosed } = placeBlock()
  await change({ Options: BrowserOptions() })
  await change({ Url: 'https://example.org/unseen', IsVisible: false })
  // Neither the mounting, nor new options, nor an address that changed while hidden has opened
  // anything.
  expect(simulator.calls).toEqual([])

  await change({ Url: PAGE, IsVisible: true })
  // Hiding the block and showing it again re-arms it. The address stays the same, so it could not
  // cause the second opening.
  await change({ IsVisible: false })
  await change({ IsVisible: true, Target: '_system' })

  expect(simulator.callsOf('browser.open')).toEqual([
    [PAGE, '_blank', BrowserOptions()],
    [PAGE, '_system', BrowserOptions()],
  ])
  expect(OnClosed).toHaveBeenCalledTimes(2)
})

test('OnClosed waits for the opening', async () => {
  const opening = deferred()
  // The opening stays pending until the test resolves it, so an OnClosed that came too early would
  // be noticed.
  vi.spyOn(simulator.phone.browser!, 'open').mockReturnValue(opening.promise)
  const { change, OnClosed } = placeBlock()
  await change({ Url: PAGE })
  expect(OnClosed).not.toHaveBeenCalled()
  opening.resolve()
  await expect.poll(() => OnClosed).toHaveBeenCalledOnce()
})

// In each row no page is shown, yet OnClosed must come once, or a host that waits for it would be
// stuck.
test.each([
  ['the browser fails', PAGE, () => simulator.fail('browser.open')],
  ['the browser is missing', PAGE, () => simulator.remove('browser')],
  ['the address is a bare id', '48213', () => {}],
  ['a bare browser gets a script address', 'javascript:throw 1', () => simulator.remove('bridge')],
])('the host can go on when %s', async (_, Url, arrange) => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  arrange()
  const { change, OnClosed } = placeBlock()
  await change({ Url })
  expect(OnClosed).toHaveBeenCalledOnce()
})

test('in a bare browser the page itself goes to the address', async () => {
  const here = location.href
  // The component changes the test page's own address, so the old one is put back for the tests
  // that follow.
  onTestFinished(() => history.replaceState(null, '', here))
  simulator.remove('bridge')
  const { change, OnClosed } = placeBlock()

  // Only the fragment differs from the current address, so the browser doesn't reload and the test
  // keeps running.
  await change({ Url: new URL('#elsewhere', here).href })

  expect(location.hash).toBe('#elsewhere')
  expect(OnClosed).not.toHaveBeenCalled()
})
