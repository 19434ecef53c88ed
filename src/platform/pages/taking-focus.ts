let isTouched = false
addEventListener('pointerdown', () => (isTouched = true), true)
// Any other key may be typing.
addEventListener('keydown', ({ key }) => (isTouched &&= key !== 'Tab'), true)

export function takeFocus(element: HTMLElement): boolean {
  if (element.tabIndex < 0) element.tabIndex = -1
  // An iPhone would draw the focus ring after a touch too.
  element.focus({ preventScroll: true, focusVisible: isTouched ? false : undefined })
  return document.activeElement === element
}

/** Also by its label, as a picture or a ring does. */
export const saysSomething = (element: HTMLElement): boolean =>
  element.textContent.trim() !== '' || element.ariaLabel !== null || element.querySelector('[aria-label]') !== null
