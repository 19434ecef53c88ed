import { expect, test, vi } from 'vitest'
import { handleError } from './errors'
import { hideToast, shownToast } from './toast'

test('every failure is logged, a run of them is told once', () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  const isToldAt = (seconds: number) => {
    hideToast()
    vi.spyOn(performance, 'now').mockReturnValue(seconds * 1000)
    handleError(new Error('down'))
    return shownToast.value !== undefined
  }
  expect([0, 1, 5, 9, 20].map(isToldAt)).toEqual([true, false, false, false, true])
  expect(logged).toHaveBeenCalledTimes(5)
})
