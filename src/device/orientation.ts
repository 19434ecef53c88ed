/*
 * Locks and unlocks the screen's orientation through the phone and answers synchronously with an
 * error pair. Both actions go through request, which starts the call and then reports
 * availability, not the outcome of the turn.
 */
import { log } from '@/platform/log'
import { phone } from '@/platform/phone/phone'
import { checkFacility, logUnexpected, missing, NO_ERROR, type Availability, type DeviceError } from './facility-check'

export function PluginIsLoaded(): { IsLoaded: boolean; Error: DeviceError } {
  const IsLoaded = phone.orientation !== undefined
  return { IsLoaded, Error: IsLoaded ? NO_ERROR : missing('the ScreenOrientation is not define') }
}

export function CheckScreenOrientationPlugin(): Availability {
  return checkFacility(PluginIsLoaded().Error)
}

/** "portrait" or "landscape". Returns before the screen has turned; a later refusal is only logged. */
export function LockOrientation(Orientation: string): DeviceError {
  return request('LockOrientation', () => phone.orientation?.lock(Orientation))
}

export function UnlockOrientation(): DeviceError {
  return request('UnlockOrientation', () => phone.orientation?.unlock())
}

function request(action: string, start: () => Promise<void> | undefined): DeviceError {
  try {
    // Without an orientation facility start gives undefined, the handler is skipped, and the check
    // below answers with code 1. The handler also keeps a late refusal from becoming an unhandled
    // rejection.
    start()?.catch((refusal: unknown) => log.error(action, refusal))
    return CheckScreenOrientationPlugin().Error
  } catch (error) {
    return logUnexpected(action, error)
  }
}
