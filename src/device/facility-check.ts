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

/** Looks for the native bridge first, then for the facility. */
export function checkFacility(name: keyof typeof phone, whenMissing: string): Availability {
  if (phone.hasBridge && phone[name]) return { IsAvailable: true, Error: NO_ERROR }
  const ErrorMessage = phone.hasBridge ? whenMissing : 'The native bridge is not defined'
  return { IsAvailable: false, Error: { ErrorCode: ErrorCodes.Missing, ErrorMessage } }
}

export function logUnexpected(source: string, error: unknown): DeviceError {
  log.error(source, error)
  return { ErrorCode: ErrorCodes.Unexpected, ErrorMessage: messageOf(error) }
}
