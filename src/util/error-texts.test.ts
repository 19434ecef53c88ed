/*
 * Checks which code and sentence a caught error gets, with the phone online and offline, and what
 * the bare kinds read.
 */
import { expect, test } from 'vitest'
import { CommunicationException, DatabaseException } from '@/platform/exceptions'
import { usePhone } from '@/testing/simulator'
import { errorTextOf, GetGenericErrorMSG } from './error-texts'

const GENERAL = 'Aconteceu um erro ao processar o seu pedido. Por favor tente mais tarde!'
const OFFLINE = 'Aplicação offline. Por favor verifique a sua ligação à Internet!'

// A timeout in the message wins over being offline, in any case of letters, but counts only for a
// `CommunicationException`: a database error with the same word stays "04".
test.each([
  [new CommunicationException('The request timed out (X)'), true, `Erro 01 : ${GENERAL}`],
  [new CommunicationException('Gateway TIMEOUT'), false, `Erro 01 : ${GENERAL}`],
  [new CommunicationException(''), false, `Erro 02 : ${OFFLINE}`],
  [new CommunicationException('status 500'), true, `Erro 03 : ${GENERAL}`],
  [new DatabaseException('timeout'), false, `Erro 04 : ${GENERAL}`],
  [new TypeError('timed out'), false, `Erro 06 : ${GENERAL}`],
  ['not even an error', true, `Erro 06 : ${GENERAL}`],
])('%s, online %s: %s', (error, isOnline, text) => {
  usePhone({ isOnline })
  expect(errorTextOf(error)).toBe(text)
})

// The kind is compared letter by letter, and `ErrorException` spells its communication kind with
// one "m".
test.each([
  ['SecurityException', `Erro 05 : ${GENERAL}`],
  ['CommunicationException', ''],
  ['', ''],
])('the kind "%s" reads "%s"', (ErrorExceptionId, text) => {
  expect(GetGenericErrorMSG({ ErrorExceptionId, ExceptionMessage: '' })).toBe(text)
})
