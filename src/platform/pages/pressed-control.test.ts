import { expect, onTestFinished, test } from 'vitest'
import { finishPage } from './before-leaving'
import { followFocus } from './next-focus'
import { recallPage } from './page-memory'
import { arrivedPage, type Page } from './pages'
import { rememberPressedControls } from './pressed-control'

test.each([
  ['takes the focus when it comes', false, 'match'],
  ['comes too late for whoever touches the page before', true, 'title'],
])('what led away %s', async (_, isTouched, expected) => {
  followFocus()
  rememberPressedControls()
  recallPage(0, '/list', false)
  document.body.innerHTML = '<div class="page"><h1 tabindex="-1">title</h1><button>match</button></div>'
  onTestFinished(() => document.body.replaceChildren())
  const [title, match] = [document.querySelector('h1')!, document.querySelector('button')!]
  match.focus()
  await finishPage('EventDetail')

  match.remove()
  title.focus()
  arrivedPage.value = {} as Page
  await new Promise(requestAnimationFrame)
  if (isTouched) document.body.dispatchEvent(new PointerEvent('pointerdown'))
  title.after(match)
  await new Promise(requestAnimationFrame)
  expect(document.activeElement?.textContent).toBe(expected)
})
