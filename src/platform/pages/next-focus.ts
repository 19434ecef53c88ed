import { saysSomething, takeFocus } from './taking-focus'

/** Not a text field: it would open the keyboard. */
const CONTROLS = 'button, a, [tabindex="0"]'

/** What the user pressed or moved to last. On an iPhone a tap gives a button no focus. */
let held: Element | undefined
/** Where that stands. The browser keeps a range in its place, whatever comes and goes around it. */
const place = document.createRange()

/** When the thing that had the focus goes, the next one in its place takes it. */
export function followFocus(): void {
  // Not "focusin": by then a search may have taken away what had the focus before.
  addEventListener('focus', hold, true)
  addEventListener('click', hold, true)
}

export const heldControl = (): Element | undefined => (held?.matches(CONTROLS) ? held : undefined)

/** Itself among them. */
export const controlsIn = (element: HTMLElement): HTMLElement[] =>
  [element, ...element.querySelectorAll<HTMLElement>(CONTROLS)].filter((each) => each.matches(CONTROLS))

function hold({ type, target }: Event) {
  // The window has the focus too.
  if (!(target instanceof Element)) return
  const thing = type === 'click' ? target.closest(CONTROLS) : target
  if (!thing || thing === held) return
  held = thing
  place.setStartBefore(thing)
  place.collapse(true)
  departures.disconnect()
  departures.observe(thing, { attributeFilter: ['disabled'] })
  for (let parent = thing.parentElement; parent; parent = parent.parentElement)
    departures.observe(parent, { childList: true })
}

const departures = new MutationObserver((changes) => {
  // A button that was disabled for a while takes back what it has lost.
  const isSwitched = changes.some(({ type }) => type === 'attributes')
  if (isSwitched && document.activeElement === document.body) takeFocus(held as HTMLElement)
  if (!held || held.isConnected) return
  departures.disconnect()
  // After the frame: it isn't held up, and a new carousel stands at its page.
  requestAnimationFrame(() => setTimeout(passFocusOn))
})

function passFocusOn() {
  const isTyping = document.activeElement?.matches('input, textarea')
  if (!held || held.isConnected || isTyping) return
  const gone = held.getRootNode() as Element
  focusNext(gone.classList[0])
}

/** The next of its kind, or else the one before; where there is none, what stands in its place. */
function focusNext(kind: string | undefined) {
  const { startContainer: parent, startOffset } = place
  // A page that goes leaves the focus to the next one.
  if (!(parent as Element).closest('.page')) return
  const siblings = [...parent.childNodes]
  const near = [...siblings.slice(startOffset), ...siblings.slice(0, startOffset).reverse()].filter(
    (node) => node instanceof HTMLElement,
  )
  const alike = near.filter((element) => element.classList[0] === kind)
  if ([...alike, ...near].some(focusWithin)) return
  place.setStartAfter(parent)
  place.collapse(true)
  focusNext(kind)
}

const focusWithin = (element: HTMLElement) =>
  [...controlsIn(element), element].some((each) => isOnScreen(each) && saysSomething(each) && takeFocus(each))

/** Not on another page of a carousel, which would turn to it. The neighbours' edges show. */
export function isOnScreen(element: Element): boolean {
  const { left, width } = element.getBoundingClientRect()
  const middle = left + width / 2
  return middle > 0 && middle < innerWidth
}
