/*
 * Runs what the app does once it has started: it announces an upgrade, locks the screen upright,
 * registers the phone for push messages and turns analytics on. The steps run in order, and a
 * condition that isn't met ends the rest quietly. Errors from the Play Services check onwards are
 * logged and shown as a toast.
 */
import { CreateOrUpdate_Device } from '@/communications/device-endpoints'
import { DeviceData_Str } from '@/communications/device-records'
import { platformIdOf } from '@/device/device-platform'
import { CheckScreenOrientationPlugin, LockOrientation } from '@/device/orientation'
import { call } from '@/platform/backend/call'
import { databaseOpened, transaction } from '@/platform/database/database'
import { detach } from '@/platform/errors'
import { messageOf } from '@/platform/exceptions'
import { log } from '@/platform/log'
import { phone } from '@/platform/phone/phone'
import { settings } from '@/platform/settings'
import { showToast } from '@/platform/toast'
import { FirebaseRegistrationId_Set } from '@/sync/device-data'
import { ErrorException, errorKindOf, errorTextOf } from '@/util/error-texts'
import { announceUpgrade } from './upgrade-notice'

class UserException1 extends Error {
  override name = 'Kestrin.UserException1'
}

/** Once for each start. Nobody waits for it, and the app works without any of it. */
export async function OnApplicationReady(): Promise<void> {
  // Detached, because the notice has to wait for the database while the steps below go on.
  detach(databaseOpened.then(() => announceUpgrade(settings.version)))
  if (!CheckScreenOrientationPlugin().IsAvailable) return
  LockOrientation('portrait')
  if (!phone.network.isOnline()) return
  try {
    // A phone without a `playServices` facility skips this check and carries on; one that has it
    // and reports them unavailable stops here.
    if (phone.playServices && !(await phone.playServices.areAvailable())) return
    await startPushAndAnalytics()
  } catch (error) {
    log.caught('OnApplicationReady', error)
    // A facility speaks for itself; the words of a failed call or query are meant for the log.
    showToast('info', errorKindOf(error) === ErrorException.GeneralException ? messageOf(error) : errorTextOf(error))
  }
}

async function startPushAndAnalytics() {
  const { analytics, push } = phone
  if (!analytics || !push) throw new UserException1('Plugin is not loaded.')

  const token = await push.token()
  // Without a token there is nothing to send, but the steps after this block still run.
  if (token !== '') {
    const { hardwareId, platform } = await phone.device()
    const DevicePlatformId = platformIdOf(platform)
    const DeviceData = DeviceData_Str({ HardwareDeviceId: hardwareId, RegistrationId: token, DevicePlatformId })
    await call(CreateOrUpdate_Device, { DeviceData })
  }
  // Stored after the call has succeeded, so a failed call leaves the earlier token in place. An
  // empty token is stored too and replaces the earlier one.
  await transaction((tx) => FirebaseRegistrationId_Set(token, tx))
  await push.register()
  await analytics.setEnabled(true)
}
