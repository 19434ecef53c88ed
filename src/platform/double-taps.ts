import { newestAnswerAt } from './data-source'

/*
 * What was tapped      What comes next                                 What happens
 *
 * a button             a tap within 300 ms, less than 30 px away       dropped, whatever stands there by then
 *                      tap upon tap                                    one counts every 700 ms
 *                      a tap into the text field that has the focus    places the caret
 * a dot of a carousel  a tap on the dot beside it                      counts, unless that came under a thumb at rest
 * what had to wait     its answer takes it away, then a tap            the 300 ms begin with the answer
 * "try again"          the list comes, then a tap                      the 300 ms begin with the list
 *                      a tap on no button, as the list is on its way   no first tap
 * a veil               a tap or a key                                  dropped, and no first tap
 * something that goes  the finger lifts from what has come under it    dropped, and no first tap
 *
 * Keys, screen readers and labels never wait.
 */

const SECOND_TAP_MS = 300
/** Whoever taps on and on means it. */
const LONGEST_RUN_MS = 700
/** How far apart the two taps of a thumb may fall. */
const THUMB_PX = 30

interface Tap {
  heardAt: number
  /** When the last of its run came down. */
  at: number
  x: number
  y: number
  thing: Element
  /** Of the thing. */
  place: DOMRect
}

interface Press {
  event: PointerEvent
  /** What lay under the finger as it came down. */
  thing: Element
}

/** Those without a click as yet. A busy page hears of the second press before the first click. */
let presses: Press[] = []
let lastTap: Tap | undefined

/** The second tap of a double tap would do the work again, or hit what the first has moved under the thumb. */
export function dropSecondTaps(): void {
  addEventListener('pointerdown', keepPress, true)
  addEventListener('mousedown', judgeFocus, true)
  addEventListener('click', judgeClick, true)
}

const keepPress = (event: PointerEvent) => presses.push({ event, thing: controlOf(event.target as Element) })

function pressOf(event: MouseEvent) {
  // Safari's clicks don't say whose they are.
  const { pointerId } = event as Partial<PointerEvent>
  return pointerId === undefined ? presses.at(-1) : presses.findLast(({ event }) => event.pointerId === pointerId)
}

function judgeFocus(event: MouseEvent) {
  const press = pressOf(event)
  const placesCaret = event.target === document.activeElement
  if (press && isSecond(press) && !placesCaret) drop(event)
}

function judgeClick(event: MouseEvent) {
  const target = event.target as Element
  const press = pressOf(event)
  // Keys, screen readers and labels click without a press.
  const isTap = press !== undefined && event.detail > 0
  if (isTap) presses = presses.slice(presses.indexOf(press) + 1)

  if (target.closest(VEILED) || (isTap && hasComeUnder(press, controlOf(target)))) drop(event)
  else if (!isTap || hitsNothing(target)) return
  else if (lastTap && isSecond(press)) {
    // A third tap has the second one's 300 ms.
    lastTap.at = press.event.timeStamp
    drop(event)
  } else count(press.event, target)
}

/** What a veil covers can't be chosen by key either. */
const VEILED = '.is-outdated, .is-just-in'

/** The finger came down on something else, such as a veil. An iPhone also gives a button the taps just beside it. */
const hasComeUnder = ({ event, thing }: Press, hit: Element) =>
  !hit.contains(thing) && isIn(hit.getBoundingClientRect(), event)

/** The page is still sliding in, or the list that was asked for again is still to come. */
function hitsNothing(target: Element) {
  const isBehindPages = target.querySelector('.page') !== null
  return isBehindPages || (lastTap && triesAgain(lastTap) && !target.closest('button, a'))
}

/** By the time at which the finger came down: a busy page hears of both taps late. */
function isSecond(press: Press) {
  if (!lastTap) return false
  const { timeStamp, clientX, clientY } = press.event
  // What had failed to load may come just as someone taps "try again" again.
  const answeredAt = triesAgain(lastTap) ? newestAnswerAt : -Infinity
  const isLate = timeStamp - Math.max(lastTap.at, answeredAt) >= SECOND_TAP_MS
  const isRunOver = timeStamp - Math.max(lastTap.heardAt, answeredAt) >= LONGEST_RUN_MS
  if (isLate || isRunOver || isNextTo(lastTap, press)) return false
  return Math.hypot(clientX - lastTap.x, clientY - lastTap.y) < THUMB_PX
}

const triesAgain = ({ thing }: Tap) => thing.matches('.tries-again')

const controlOf = (target: Element) => target.closest('button, a') ?? target
const stands = (thing: Element) => thing.isConnected && !thing.closest('[inert]')

/**
 * The dots of a carousel are closer than a thumb is wide, yet whoever hits the next one means it: unless that has moved,
 * and the thumb hasn't.
 */
function isNextTo({ thing, place }: Tap, next: Press) {
  const isAlike = next.thing.tagName === thing.tagName && next.thing.parentElement === thing.parentElement
  return isAlike && next.thing !== thing && stands(thing) && !isIn(place, next.event)
}

const isIn = ({ left, right, top, bottom }: DOMRect, { clientX, clientY }: PointerEvent) =>
  clientX >= left && clientX < right && clientY >= top && clientY < bottom

function drop(event: Event) {
  event.preventDefault()
  event.stopImmediatePropagation()
}

function count({ timeStamp, clientX, clientY }: PointerEvent, target: Element) {
  const thing = controlOf(target)
  const place = thing.getBoundingClientRect()
  lastTap = { heardAt: timeStamp, at: timeStamp, x: clientX, y: clientY, thing, place }
  departures.observe(document, { subtree: true, childList: true, attributeFilter: ['inert'] })
}

/** Had the work to wait for an answer, the next thing comes under the thumb only as the tapped one goes. */
const departures = new MutationObserver(() => {
  if (!lastTap || stands(lastTap.thing)) return
  departures.disconnect()
  const now = performance.now()
  if (now - lastTap.at > SECOND_TAP_MS) lastTap.heardAt = lastTap.at = now
})
