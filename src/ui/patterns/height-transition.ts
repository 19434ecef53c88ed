const GIVE_UP_AFTER_MS = 600

/** Lets the style sheet's transition take `element` from its inline height to `height`. */
export function transitionHeight(element: HTMLElement, height: number): Promise<void> {
  // Measuring also lays the start height out; without that no transition would run.
  if (element.getBoundingClientRect().height === height) return Promise.resolve()
  element.style.height = `${height}px`

  return new Promise((resolve) => {
    const timer = setTimeout(finish, GIVE_UP_AFTER_MS)
    element.addEventListener('transitionend', finishOnOwn)

    function finishOnOwn(event: TransitionEvent) {
      if (event.target === element && event.propertyName === 'height') finish()
    }

    function finish() {
      clearTimeout(timer)
      element.removeEventListener('transitionend', finishOnOwn)
      resolve()
    }
  })
}
