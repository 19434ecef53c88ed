/*
 * Tests that one tap at a time is handled, with the flag in a page's checkbox or, without one, in
 * the shared fallback. Deferred promises hold the work open, so the tests decide when it ends.
 */
import { expect, onTestFinished, test } from 'vitest'
import { deferred } from '@/testing/deferred'
import { whileSelecting } from './busy-flag'

function showPage() {
  const page = document.body.appendChild(document.createElement('div'))
  const flag = Object.assign(document.createElement('input'), { type: 'checkbox', className: 'IsSelectingBetCheckBox' })
  page.append(flag)
  onTestFinished(() => page.remove())
  return { page, flag }
}

const tap = () => whileSelecting(async () => 'handled')

test.each([true, false])(
  'a second tap is refused until the first has ended, even by failing (checkbox: %s)',
  async (has) => {
    if (has) showPage()
    const work = deferred()
    const first = whileSelecting(() => work.promise)
    expect(await tap()).toBeUndefined()
    // Asked twice because a refused tap must not clear the flag that the first one holds.
    expect(await tap()).toBeUndefined()

    work.reject(new Error('disk full'))
    await expect(first).rejects.toThrow('disk full')
    expect(await tap()).toBe('handled')
  },
)

test('a page that leaves neither blocks nor frees the one that comes in', async () => {
  const [leaving, oldWork, newWork] = [showPage(), deferred(), deferred()]
  const oldTap = whileSelecting(() => oldWork.promise)
  // The selector skips inert pages. Otherwise the old checkbox, first in the document, would be
  // found for the new tap.
  leaving.page.inert = true
  const coming = showPage()
  const newTap = whileSelecting(() => newWork.promise)

  oldWork.resolve()
  await oldTap
  // The old work clears the flag it took, not the one now on show.
  expect([leaving.flag.checked, coming.flag.checked]).toEqual([false, true])
  newWork.resolve()
  await newTap
  expect(coming.flag.checked).toBe(false)
})
