/*
 * Drives the simulated phone from both sides in a real browser page: the app's side through
 * `phone`, the person's side through `simulator` or a press on the dialog's buttons. A question is
 * asked without awaiting it, because its promise settles only once the dialog is closed.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { onBackKey } from '@/platform/phone/back-key'
import { phone } from '@/platform/phone/phone'
import { simulator, usePhone } from '@/testing/simulator'

const question = { title: 'Confirmar Operação', message: '<b>Apagar?</b>', yes: 'Sim', no: 'Não' }

test.each([
  ['Sim', true],
  ['Não', false],
])('a question stands in the page as plain text until "%s" is pressed', async (name, answer) => {
  const asked = phone.dialogs?.confirm(question)
  await expect.element(page.getByText('<b>Apagar?</b>')).toBeVisible()
  await page.getByRole('button', { name }).click()
  expect(await asked).toBe(answer)
  expect(page.getByRole('alertdialog').query()).toBeNull()
})

test('the back key closes a dialog first, then reaches the handler placed last', async () => {
  const pressed: string[] = []
  const [stopFirst, stopLast] = ['first', 'last'].map((name) => onBackKey(() => pressed.push(name)))
  const asked = phone.dialogs?.confirm(question)
  simulator.pressBackKey()
  expect(await asked).toBeUndefined()
  simulator.pressBackKey()
  stopLast?.()
  simulator.pressBackKey()
  stopFirst?.()
  simulator.pressBackKey()
  // The first press went to the dialog, the second to "last", the third to "first" once "last" had
  // stopped, and the fourth found nobody.
  expect(pressed).toEqual(['last', 'first'])
})

test('a tap from before the start waits for a page, and comes once', async () => {
  const tap = { kind: 'tap', screen: 'Alerts', data: {} } as const
  usePhone({ deliveries: [tap] })
  const heard = vi.fn()
  phone.push?.listen(heard)
  // Listening again must not bring the tap a second time.
  phone.push?.listen(heard)
  await vi.waitFor(() => expect(heard.mock.calls).toEqual([[tap]]))
})
