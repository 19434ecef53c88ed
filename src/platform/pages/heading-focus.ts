import { saysSomething, takeFocus } from './taking-focus'

/**
 * Tells a screen reader that the page is there, unless the page has placed the focus itself.
 * Until a heading has come from the back end, the page holds the focus for it.
 */
export function focusHeading(page: HTMLElement): void {
  if (page.contains(document.activeElement) || focusFirstHeading(page)) return
  takeFocus(page)
  const arrivals = new MutationObserver(() => {
    if (document.activeElement !== page || focusFirstHeading(page)) arrivals.disconnect()
  })
  arrivals.observe(page, { subtree: true, childList: true, characterData: true })
}

function focusFirstHeading(page: HTMLElement) {
  return [...page.querySelectorAll('h1')].filter(saysSomething).some(takeFocus)
}
