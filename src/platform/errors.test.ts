/*
 * Checks on a mocked clock how often handleError shows a toast, and that it logs regardless.
 */
import { expect, test, vi } from 'vitest'
import { handleError } from './errors'
import { hideToast, shownToast } from './toast'

test('every failure is logged, and told unless one has just been', () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  const isToldAt = (seconds: number) => {
    hideToast()
    vi.spyOn(performance, 'now').mockReturnValue(seconds * 1000)
    handleError(new Error('down'))
    return shownToast.value !== undefined
  }
  // 3 and 9 come three seconds after a toast; 6 and 12 come six after one, beyond the limit of
  // five.
  expect([0, 3, 6, 9, 12].map(isToldAt)).toEqual([true, false, true, false, true])
  expect(logged).toHaveBeenCalledTimes(5)
})
