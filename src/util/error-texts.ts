/*
 * Turns a caught error into the Portuguese text of a toast. `errorTextOf` sorts the error into a
 * kind, adds its message and the state of the network, and lets `GetGenericErrorMSG` choose the
 * code and the sentence. Apart from that, the module keeps one flag about communication errors,
 * which callers set and read themselves.
 */
import { CommunicationException, DatabaseException, messageOf } from '@/platform/exceptions'
import { messages } from '@/platform/messages'
import { phone } from '@/platform/phone/phone'

export const ErrorException = {
  ComunicationException: 'ComunicationException',
  DatabaseException: 'DatabaseException',
  SecurityException: 'SecurityException',
  GeneralException: 'GeneralException',
} as const
export type ErrorException = (typeof ErrorException)[keyof typeof ErrorException]

export const ErrorCode = {
  Error01: '01',
  Error02: '02',
  Error03: '03',
  Error04: '04',
  Error05: '05',
  Error06: '06',
} as const

/**
 * `ErrorExceptionId` is any string, not just an `ErrorException`, which is why the switch needs
 * its default.
 */
interface Failure {
  ErrorExceptionId: string
  ExceptionMessage: string
  IsOffline?: boolean
}

const OFFLINE = 'Aplicação offline. Por favor verifique a sua ligação à Internet!'

const errorText = (code: string, sentence: string = messages.GeneralError) => `Erro ${code} : ${sentence}`

/** The text of an error toast; empty for a kind that is no `ErrorException`. */
export function GetGenericErrorMSG({ ErrorExceptionId, ExceptionMessage, IsOffline = false }: Failure): string {
  switch (ErrorExceptionId) {
    case ErrorException.ComunicationException:
      // This comes before the offline check: "Gateway TIMEOUT" on a phone without network gives
      // "01", not "02".
      if (/timed out|timeout/i.test(ExceptionMessage)) return errorText(ErrorCode.Error01)
      return IsOffline ? errorText(ErrorCode.Error02, OFFLINE) : errorText(ErrorCode.Error03)
    case ErrorException.DatabaseException:
      return errorText(ErrorCode.Error04)
    case ErrorException.SecurityException:
      return errorText(ErrorCode.Error05)
    case ErrorException.GeneralException:
      return errorText(ErrorCode.Error06)
    default:
      return ''
  }
}

/**
 * `SecurityException` is never returned here, so "05" appears only when a caller passes that kind
 * to `GetGenericErrorMSG` itself. Whatever is caught, even a plain string, ends up as the general
 * kind.
 */
export function errorKindOf(error: unknown): ErrorException {
  if (error instanceof CommunicationException) return ErrorException.ComunicationException
  if (error instanceof DatabaseException) return ErrorException.DatabaseException
  return ErrorException.GeneralException
}

/** The text of an error toast for something that was just caught. */
export function errorTextOf(error: unknown): string {
  // The network is asked now, when the text is made, not when the request failed.
  return GetGenericErrorMSG({
    ErrorExceptionId: errorKindOf(error),
    ExceptionMessage: messageOf(error),
    IsOffline: !phone.network.isOnline(),
  })
}

/**
 * One value for the whole module, and calling the setter without an argument puts it back to
 * false.
 */
let isFirstCommunicationException = false

/** Holds for every screen until the app ends. */
export function SetIsFirstCommunicationException(IsFirstException = false): void {
  isFirstCommunicationException = IsFirstException
}

export function GetIsFirstCommunicationException(): boolean {
  return isFirstCommunicationException
}
