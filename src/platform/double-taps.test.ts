/*
 * Drives the tap filter with real DOM events whose times and places are made up. The filter
 * listens on the window in the capture phase, so it judges each event before the buttons' own
 * handlers, which note their names in hits. Its last tap is module state that outlives a test,
 * hence the moving start time. Most tests compare hits; the return value of tap tells which events
 * were prevented.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { dataSource } from './data-source'
import { dropSecondTaps } from './double-taps'

/** Each test begins where the taps of the one before are long past. */
let start = 0
let hits: string[] = []

beforeEach(() => {
  dropSecondTaps()
  // A minute is far beyond the 300 ms and 700 ms limits, so a tap left over from an earlier test
  // can't make the first one here a second.
  start += 60_000
  hits = []
})
afterEach(() => document.body.replaceChildren())

function button(name: string) {
  const made = Object.assign(document.createElement('button'), { onclick: () => hits.push(name) })
  document.body.append(made)
  return made
}

function middleOf(element: Element) {
  const { x, y, width, height } = element.getBoundingClientRect()
  return { clientX: x + width / 2, clientY: y + height / 2 }
}

/**
 * The default for all taps: two of them fall 0 px apart, well within the 30 px of a thumb, so only
 * time decides.
 */
const SOMEWHERE = { clientX: 100, clientY: 0 }

/** The page may hear of it later than at its time. Says of each event whether it was dropped. */
function tap(target: Element, atMs: number, spot = SOMEWHERE, types = ['pointerdown', 'mousedown', 'click']) {
  return types.map((type) => {
    // The time doubles as pointer id, which lets the filter match a click to its own press even
    // when several are waiting.
    const event = new PointerEvent(type, { pointerId: atMs, ...spot, detail: 1, bubbles: true, cancelable: true })
    // An event's own timeStamp is read-only and says when it was made, so it is covered by a
    // property of the event itself.
    Object.defineProperty(event, 'timeStamp', { value: start + atMs })
    target.dispatchEvent(event)
    return event.defaultPrevented
  })
}

// A dropped tap restarts the 300 ms: 600 counts in the first row, being 320 after 280, while 400
// in the second is only 200 after 200. In the last row 750 counts as the run began at 0, more than
// 700 ms before, and 900 is dropped as the second of a new run.
test.each([
  ['the second of a double tap is dropped, and the next one counts', [0, 280, 600], 2],
  ['so is the third of three', [0, 200, 400], 1],
  ['taps at 350 ms count', [0, 350, 700], 3],
  ['whoever taps on and on is heard after 700 ms', [0, 150, 300, 450, 600, 750, 900], 2],
])('%s', (_, times, count) => {
  const bin = button('bin')
  for (const time of times) tap(bin, time)
  expect(hits).toHaveLength(count)
})

test('a busy page hears of both presses first, and still drops the second click', () => {
  const bin = button('bin')
  // Both presses come before both clicks. The second is still judged by its press, 200 ms after
  // the first.
  for (const type of ['pointerdown', 'click']) for (const time of [0, 200]) tap(bin, time, SOMEWHERE, [type])
  expect(hits).toHaveLength(1)
})

test('a tap that hits nothing is no first one', () => {
  const page = Object.assign(document.createElement('div'), { className: 'page' })
  document.body.append(page)
  const veiled = Object.assign(document.createElement('div'), { className: 'is-outdated' })
  page.append(veiled)
  // The body holds a page, so a tap on it lies behind the pages; the other is veiled. Had either
  // counted, the tap at 200 would be dropped.
  const nothing = [document.body, veiled]
  for (const [index, target] of nothing.entries()) tap(target, index * 100)
  tap(button('bar'), 200)
  expect(hits).toEqual(['bar'])
})

test('what a veil covers is chosen neither by finger nor by key', () => {
  const list = Object.assign(document.createElement('div'), { className: 'is-outdated' })
  document.body.append(list)
  const odd = button('odd')
  list.append(odd)
  odd.click()
  tap(odd, 0)
  expect(hits).toEqual([])
  list.className = 'is-late'
  odd.click()
  expect(hits).toEqual(['odd'])
})

test('a tap counts for what the finger came down on, or close beside', () => {
  const veil = Object.assign(document.createElement('div'), { className: 'is-just-in' })
  document.body.append(veil)
  const [match, odd] = [button('match'), button('odd')]
  veil.append(odd)
  // The press lands on one element, the veil lifts, and the click arrives at another, as when
  // content appears under a resting finger.
  const liftsFromOdd = (pressed: Element, atMs: number, spot = middleOf(odd)) => {
    tap(pressed, atMs, spot, ['pointerdown'])
    veil.className = ''
    tap(odd, atMs, spot, ['mousedown', 'click'])
  }
  liftsFromOdd(veil, 0)
  liftsFromOdd(match, 1000)
  expect(hits).toEqual([])
  // The press is outside the button's box, so it passes for a near miss that the phone has given
  // to the button.
  liftsFromOdd(veil, 2000, SOMEWHERE)
  expect(hits).toEqual(['odd'])
})

test('a neighbour that has moved under the thumb is not the next thing to be tapped', () => {
  const tapped = button('4 de 5')
  const neighbour = button('2 de 5')
  const spot = middleOf(tapped)
  tap(tapped, 0, spot)
  // The line pushes the buttons down, but the filter compares with the place recorded at the first
  // tap. The thumb is still within it, so the neighbour gets no exemption.
  tapped.before(document.createElement('hr'))
  tap(neighbour, 200, spot)
  expect(hits).toEqual(['4 de 5'])
})

test('a list that comes as someone taps "try again" again takes no tap at first', async () => {
  const retry = button('retry')
  retry.className = 'tries-again'
  tap(retry, 0)
  retry.remove()
  await Promise.resolve()
  tap(document.body, 400)
  // The answer arrives at 600, so the tap at 700 is only 100 ms late and dropped. The one at 1000
  // comes 300 ms after that, which is just enough.
  vi.spyOn(performance, 'now').mockReturnValue(start + 600)
  await dataSource('', async () => 'list').fetch()
  const odd = button('odd')
  tap(odd, 700)
  tap(odd, 1000)
  expect(hits).toEqual(['retry', 'odd'])
})

test('two dots side by side are tapped at once, though the first grows; keys and labels never wait', () => {
  const [dot, next] = [button('dot'), button('next dot')]
  tap(dot, 0, middleOf(dot))
  dot.style.marginInline = '-8px 8px'
  tap(next, 50, middleOf(next))
  dot.click()
  expect(hits).toEqual(['dot', 'next dot', 'dot'])

  const label = document.createElement('label')
  const box = Object.assign(document.createElement('input'), { type: 'checkbox' })
  label.append(box)
  document.body.append(label)
  // The browser passes the label's click on to the checkbox. The first click has used up the
  // press, so the second isn't taken for a double tap.
  tap(label, 1000)
  expect(box.checked).toBe(true)
})

test.each<[string, (tapped: Element) => unknown]>([
  ['is gone', (tapped) => tapped.remove()],
  ['fades out', (tapped) => tapped.toggleAttribute('inert')],
])('after a long wait the 300 ms begin as the tapped thing %s', async (_, leave) => {
  const slow = button('slow')
  tap(slow, 0)
  vi.spyOn(performance, 'now').mockReturnValue(start + 1000)
  leave(slow)
  // Mutation observers report in a microtask; without this wait the filter wouldn't know yet that
  // the thing has left. The 300 ms then run from 1000: 1280 is dropped, and 1600 is 320 ms after
  // it.
  await Promise.resolve()

  const next = button('next')
  tap(next, 1280)
  expect(hits).toEqual(['slow'])
  tap(next, 1600)
  expect(hits).toEqual(['slow', 'next'])
})

test('a second tap opens no field that has come under the thumb, but places the caret in the open one', () => {
  const field = document.createElement('input')
  document.body.append(field)
  tap(button('search'), 0)
  // The three results are for pointerdown, mousedown and click. Preventing mousedown is what keeps
  // the focus out; pointerdown is only noted.
  expect(tap(field, 200)).toEqual([false, true, true])

  field.focus()
  tap(field, 1000)
  expect(tap(field, 1200)).toEqual([false, false, true])
})
