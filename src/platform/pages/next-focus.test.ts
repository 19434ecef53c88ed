/*
 * Runs `followFocus` in a real browser against small hand-written pages: a control gets the focus,
 * is disabled or removed, and the test looks at where the focus ends up. The focus moves on after
 * a mutation, a frame and a timeout, so the tests poll for it. Everything stands in a `.page`,
 * without which the search for a neighbour gives up.
 */
import { expect, onTestFinished, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { followFocus } from './next-focus'

/**
 * The class matters: a removed row is replaced by a neighbour with the same first class, if there
 * is one.
 */
const row = (id: string) => `<li class="row" id="${id}"><button>${id}</button></li>`

test('a button that was disabled for a while has the focus again', async () => {
  // Calling it in every test is harmless: a listener added twice with the same capture flag counts
  // once.
  followFocus()
  document.body.innerHTML = '<div class="page"><button>save</button></div>'
  onTestFinished(() => document.body.replaceChildren())
  const button = document.querySelector('button')!
  button.focus()
  button.disabled = true
  // Enabled before the browser has dropped the focus, the button would have nothing to take back.
  await expect.poll(() => document.activeElement).toBe(document.body)
  button.disabled = false
  await expect.poll(() => document.activeElement).toBe(button)
})

test('what takes the focus is ringed after the Tab key, not after a touch and typing', async () => {
  followFocus()
  document.body.innerHTML = `<div class="page"><ul>${row('first') + row('second') + row('third')}</ul></div>`
  onTestFinished(() => document.body.replaceChildren())
  const focused = () => document.querySelector('button:focus')
  await userEvent.keyboard('{Tab}')
  document.querySelector('#first')?.remove()
  await expect.poll(() => focused()?.textContent).toBe('second')
  expect(focused()?.matches(':focus-visible')).toBe(true)

  document.body.dispatchEvent(new PointerEvent('pointerdown'))
  await userEvent.keyboard('a')
  document.querySelector('#second')?.remove()
  await expect.poll(() => focused()?.textContent).toBe('third')
  expect(focused()?.matches(':focus-visible')).toBe(false)
})

// In the second case the places after and before the gone row give "more", then "before"; the
// class `row` puts "before" first.
test.each([
  ['the next row', row('gone') + row('next'), 'next'],
  [
    'the row before the last one, not what follows the list',
    `${row('before') + row('gone')}<li><a href>more</a>`,
    'before',
  ],
  ['the text that says that the list is empty', `${row('gone')}<li></li><li>empty</li>`, 'empty'],
  [
    'no row on another page of a carousel',
    `${row('gone')}<li style="translate: 100vw"><a href>away</a></li><li>here`,
    'here',
  ],
])('the focus goes to %s', async (_, rows, expected) => {
  followFocus()
  document.body.innerHTML = `<div class="page"><ul>${rows}</ul></div>`
  onTestFinished(() => document.body.replaceChildren())
  document.querySelector<HTMLElement>('#gone button')?.focus()
  document.querySelector('#gone')?.remove()
  await expect.poll(() => document.querySelector(':focus')?.textContent).toBe(expected)
})
