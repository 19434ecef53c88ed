/*
 * Checks that Confirm tells a refusal from a dismissal: both leave Confirmed false, but Success is
 * true only after a button.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { simulator } from '@/testing/simulator'
import { Confirm } from './dialogs'

test.each([
  ['"Não"', () => page.getByRole('button', { name: 'Não' }).click(), true],
  ['the back key', async () => simulator.pressBackKey(), false],
])('%s declines a question, but only a button answers it', async (_, close, Success) => {
  // Not awaited yet, since the dialog must first be closed.
  const asked = Confirm({ Title: 'Apagar Bilhete', Message: 'Pretende prosseguir?' })
  await close()
  expect(await asked).toEqual({ Confirmed: false, Success, ErrorMessage: '' })
})
