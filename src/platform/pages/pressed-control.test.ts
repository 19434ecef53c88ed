/*
 * Plays a visit to a list and the way back within one document: a button is held, the page is
 * finished, the button vanishes and returns late, and the focus shows whether it was recognised.
 */
import { expect, onTestFinished, test } from 'vitest'
import { finishPage } from './before-leaving'
import { followFocus } from './next-focus'
import { recallPage } from './page-memory'
import { arrivedPage, type Page } from './pages'
import { rememberPressedControls } from './pressed-control'

// In the last case the middle lies at -351 + 180 = -171, off the screen, so nothing is remembered
// although 9 px still show.
test.each<[string, string, (control: HTMLElement) => unknown, string]>([
  ['takes the focus when it comes', '', () => {}, 'match'],
  [
    'comes too late for whoever touches the page before',
    '',
    () => document.body.dispatchEvent(new PointerEvent('pointerdown')),
    'title',
  ],
  [
    'is found though it counts less by now',
    'data-place="ticket" aria-label="Bilhete 1, 1 prognóstico"',
    (ticket) => (ticket.ariaLabel = 'Simulador'),
    'match',
  ],
  [
    'takes no focus if its carousel had been turned since, though its edge still showed',
    'style="position: fixed; left: -351px; width: 360px"',
    () => {},
    'title',
  ],
])('what led away %s', async (_, attributes, change, expected) => {
  followFocus()
  rememberPressedControls()
  // Without a recalled page, what is remembered on leaving would be lost before the return.
  recallPage(0, '/list', false)
  document.body.innerHTML = `<div class="page"><h1 tabindex="-1">title</h1><button ${attributes}>match</button></div>`
  onTestFinished(() => document.body.replaceChildren())
  const [title, match] = [document.querySelector('h1')!, document.querySelector('button')!]
  match.focus()
  await finishPage('EventDetail')

  match.remove()
  // A focused heading counts as still waiting for the button.
  title.focus()
  arrivedPage.value = {} as Page
  // Lets the watcher run first, so that the search is under way when the button comes.
  await new Promise(requestAnimationFrame)
  change(match)
  title.after(match)
  await new Promise(requestAnimationFrame)
  expect(document.activeElement?.textContent).toBe(expected)
})
