/*
 * Supplies the common error answers of the device functions: a code with a text, and an
 * availability flag derived from them. A facility passes in its own finding, and checkFacility
 * puts a missing bridge before it.
 */
import { messageOf } from '@/platform/exceptions'
import { log } from '@/platform/log'
import { phone } from '@/platform/phone/phone'

/** Both texts are empty when nothing went wrong. */
export interface DeviceError {
  readonly ErrorCode: string
  readonly ErrorMessage: string
}

export interface Availability {
  IsAvailable: boolean
  Error: DeviceError
}

export const ErrorCodes = { Missing: '1', Failed: '3', Unexpected: '-1' } as const
export const NO_ERROR: DeviceError = { ErrorCode: '', ErrorMessage: '' }

export const missing = (ErrorMessage: string): DeviceError => ({ ErrorCode: ErrorCodes.Missing, ErrorMessage })

/** A missing bridge is told before what the facility itself lacks. */
export function checkFacility(ownError: DeviceError): Availability {
  const Error = phone.hasBridge ? ownError : missing('The native bridge is not defined')
  // Compared by identity, so callers must pass NO_ERROR itself; another object with two empty
  // texts would count as unavailable.
  return { IsAvailable: Error === NO_ERROR, Error }
}

export function logUnexpected(action: string, error: unknown): DeviceError {
  log.caught(action, error)
  return { ErrorCode: ErrorCodes.Unexpected, ErrorMessage: messageOf(error) }
}
