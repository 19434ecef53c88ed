import { expect, onTestFinished, test } from 'vitest'
import { followFocus } from './next-focus'

const row = (id: string) => `<li class="row" id="${id}"><button>${id}</button></li>`

test('a button that was disabled for a while has the focus again', async () => {
  followFocus()
  document.body.innerHTML = '<div class="page"><button>save</button></div>'
  onTestFinished(() => document.body.replaceChildren())
  const button = document.querySelector('button')!
  button.focus()
  button.disabled = true
  await expect.poll(() => document.activeElement).toBe(document.body)
  button.disabled = false
  await expect.poll(() => document.activeElement).toBe(button)
})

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
  await expect.poll(() => document.activeElement?.textContent).toBe(expected)
})
