/*
 * Sends hand-made `transitionend` events under fake timers to see which of them settles
 * `transitionHeight`.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { transitionHeight } from './height-transition'

test.each([
  { what: 'its own height transition', from: 'box', propertyName: 'height', ends: true },
  { what: 'another property', from: 'box', propertyName: 'color', ends: false },
  { what: 'a transition inside', from: 'child', propertyName: 'height', ends: false },
] as const)('ended by $what: $ends; in any case by the time-out', async ({ from, propertyName, ends }) => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  // Outside the document the box measures 0, not 100, so the function does wait.
  const box = document.createElement('div')
  const elements = { box, child: box.appendChild(document.createElement('p')) }
  const ended = vi.fn()
  void transitionHeight(box, 100).then(ended)

  // Bubbling brings the child's event to the box's listener, where only its target tells it apart.
  elements[from].dispatchEvent(new TransitionEvent('transitionend', { propertyName, bubbles: true }))
  // Lets pending promises settle without reaching the time-out of 600 ms.
  await vi.advanceTimersByTimeAsync(0)
  expect(ended).toHaveBeenCalledTimes(ends ? 1 : 0)

  await vi.advanceTimersByTimeAsync(1000)
  expect(ended).toHaveBeenCalledOnce()
})
