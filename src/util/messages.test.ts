/*
 * Checks alerts and questions as dialogs in the page, and what becomes of them when dialogs fail
 * or do not exist. The tests with a dialog start the message, act on it as a user would and only
 * then await the result. The toast shows which way was taken: it stays unset as long as dialogs
 * are there, even failing ones.
 */
import { describe, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { shownToast } from '@/platform/toast'
import { simulator, usePhone } from '@/testing/simulator'
import { Message_Alert, Message_Confirm } from './messages'

const dialog = (name: string) => page.getByRole('alertdialog', { name })

test.each([
  [true, 'Atenção'],
  [false, 'Informação'],
])('an alert (error: %s) is titled "%s", shows plain text and waits for its button', async (IsError, title) => {
  const goOn = vi.fn()
  // Not awaited yet: the promise ends only with the tap below, so waiting here would block the
  // test.
  const alert = Message_Alert({ Message: '<b>Onze</b> & Sol', IsError }).then(goOn)

  // The tags must be readable as text, not turned into bold. Waiting for the dialog also gives the
  // next check its meaning, as the alert is then really open.
  await expect.element(dialog(title).getByText('<b>Onze</b> & Sol')).toBeVisible()
  expect(goOn).not.toHaveBeenCalled()
  await dialog(title).getByRole('button', { name: 'Continuar' }).click()
  await alert
  expect(shownToast.value).toBeUndefined()
})

// An `undefined` title falls back to the default one, just like a title left out.
test.each([
  ['Sim', undefined, 'Confirmar Operação', true],
  ['Não', 'Apagar Bilhete', 'Apagar Bilhete', false],
])('a question answered "%s"', async (name, Title, shownTitle, isConfirmed) => {
  const answer = Message_Confirm({ Message: 'Pretende prosseguir?', Title })
  await dialog(shownTitle).getByRole('button', { name }).click()
  expect(await answer).toBe(isConfirmed)
})

test('a question closed with the back key is declined', async () => {
  const answer = Message_Confirm({ Message: 'Pretende prosseguir?' })
  simulator.pressBackKey()
  expect(await answer).toBe(false)
})

// Failing is not the same as missing: here a question is declined, whereas without dialogs it
// counts as accepted.
test('when dialogs fail, an alert just ends and a question is declined', async () => {
  usePhone({ failing: ['dialogs.alert', 'dialogs.confirm'] })
  await Message_Alert({ Message: 'Limite atingido', IsError: true })
  expect(await Message_Confirm({ Message: 'Pretende prosseguir?' })).toBe(false)
  expect(shownToast.value).toBeUndefined()
})

// The dialogs alone may be missing, or the whole bridge to the phone; both must lead to the toast.
describe.each(['dialogs', 'bridge'] as const)('with no %s', (missing) => {
  test.each([
    [true, 'error'],
    [false, 'info'],
  ])('an alert (error: %s) is a toast of the kind "%s"', async (IsError, kind) => {
    simulator.remove(missing)
    await Message_Alert({ Message: 'Limite atingido', IsError })
    expect(shownToast.value).toEqual({ kind, text: 'Limite atingido' })
  })

  test('a question is a toast and counts as accepted', async () => {
    simulator.remove(missing)
    expect(await Message_Confirm({ Message: 'Pretende prosseguir?' })).toBe(true)
    expect(shownToast.value).toEqual({ kind: 'info', text: 'Pretende prosseguir?' })
  })
})
