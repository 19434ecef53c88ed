const SECOND_TAP_MS = 300
/** How far apart the two taps of a thumb may fall. */
const THUMB_PX = 30

interface Tap {
  at: number
  x: number
  y: number
  thing: Element
}

/** Those without a click as yet. A busy page hears of the second press before the first click. */
let presses: PointerEvent[] = []
let lastTap: Tap | undefined

/** The second tap of a double tap would do the work again, or hit what the first has moved under the thumb. */
export function dropSecondTaps(): void {
  addEventListener('pointerdown', keepPress, true)
  addEventListener('mousedown', judgeFocus, true)
  addEventListener('click', judgeClick, true)
}

const keepPress = (event: PointerEvent) => presses.push(event)

function pressOf(event: MouseEvent) {
  // Safari's clicks don't say whose they are.
  const { pointerId } = event as Partial<PointerEvent>
  return pointerId === undefined ? presses.at(-1) : presses.findLast((press) => press.pointerId === pointerId)
}

function judgeFocus(event: MouseEvent) {
  const press = pressOf(event)
  const placesCaret = event.target === document.activeElement
  if (press && isSecond(press) && !placesCaret) drop(event)
}

function judgeClick(event: MouseEvent) {
  const press = pressOf(event)
  // Keys, screen readers and labels click without a press.
  if (!press || event.detail === 0) return
  presses = presses.slice(presses.indexOf(press) + 1)
  if (lastTap && isSecond(press)) {
    // A third tap has the second one's 300 ms.
    lastTap.at = press.timeStamp
    drop(event)
  } else count(press, event.target as Element)
}

/** By the time at which the finger came down: a busy page hears of both taps late. */
function isSecond({ timeStamp, clientX, clientY, target }: PointerEvent) {
  if (!lastTap || timeStamp - lastTap.at >= SECOND_TAP_MS) return false
  if (isNextTo(lastTap.thing, controlOf(target as Element))) return false
  return Math.hypot(clientX - lastTap.x, clientY - lastTap.y) < THUMB_PX
}

const controlOf = (target: Element) => target.closest('button, a') ?? target
const stands = (thing: Element) => thing.isConnected && !thing.closest('[inert]')

/** The dots of a carousel are closer than a thumb is wide, yet whoever hits the next one means it. */
function isNextTo(tapped: Element, next: Element) {
  const isAlike = next.tagName === tapped.tagName && next.parentElement === tapped.parentElement
  return isAlike && next !== tapped && stands(tapped)
}

function drop(event: Event) {
  event.preventDefault()
  event.stopImmediatePropagation()
}

function count({ timeStamp, clientX, clientY }: PointerEvent, target: Element) {
  lastTap = { at: timeStamp, x: clientX, y: clientY, thing: controlOf(target) }
  departures.observe(document, { subtree: true, childList: true, attributeFilter: ['inert'] })
}

/** Had the work to wait for an answer, the next thing comes under the thumb only as the tapped one goes. */
const departures = new MutationObserver(() => {
  if (!lastTap || stands(lastTap.thing)) return
  departures.disconnect()
  if (performance.now() - lastTap.at > SECOND_TAP_MS) lastTap.at = performance.now()
})
