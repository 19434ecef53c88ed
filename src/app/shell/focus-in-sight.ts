/** The browser takes an element under a sticky bar or the ticket button for one in sight; this scrolls it free. */
export function keepFocusInSight({ target, currentTarget: scroller }: FocusEvent): void {
  if (!(target instanceof HTMLElement && scroller instanceof HTMLElement)) return
  if (target.tabIndex < 0 || !target.matches(':focus-visible')) return

  requestAnimationFrame(() => {
    const { left, width, top, bottom, height } = target.getBoundingClientRect()
    if (height > scroller.clientHeight / 2 || stickyAround(target)) return
    const onTop = [top + 1, bottom - 1].map((y) => document.elementFromPoint(left + width / 2, y))
    const isCovered = onTop.some((other) => !scroller.contains(other) || stickyAround(other))
    if (isCovered) target.scrollIntoView({ block: 'center', inline: 'nearest' })
  })
}

function stickyAround(element: Element | null): boolean {
  return element !== null && (getComputedStyle(element).position === 'sticky' || stickyAround(element.parentElement))
}
