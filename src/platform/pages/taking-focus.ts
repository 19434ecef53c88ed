export function takeFocus(element: HTMLElement): boolean {
  if (element.tabIndex < 0) element.tabIndex = -1
  element.focus({ preventScroll: true })
  return document.activeElement === element
}

/** Also by its label, as a picture or a ring does. */
export const saysSomething = (element: HTMLElement): boolean =>
  element.textContent.trim() !== '' || element.ariaLabel !== null || element.querySelector('[aria-label]') !== null
