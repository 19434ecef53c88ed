/*
 * Tells the server which phone is speaking: its number there, its hardware id, platform and push
 * token. The number and the token are kept as variables in the database, the rest is asked of the
 * phone each time.
 */
import { DeviceData_Str } from '@/communications/device-records'
import { platformIdOf } from '@/device/device-platform'
import { variable } from '@/platform/database/variables'
import { phone } from '@/platform/phone/phone'
import { LongInteger, Text } from '@/platform/records/kinds'

/** The server's number for this phone. */
export const deviceId = variable('DeviceId', LongInteger)
const pushToken = variable('FirebaseRegistrationId', Text)

export const FirebaseRegistrationId_Get = pushToken.get
export const FirebaseRegistrationId_Set = pushToken.set

/** Hardware id, platform and push token, up to the first that is missing. `Success` needs all three. */
export async function GetDeviceData(): Promise<{ DeviceData: DeviceData_Str; DeviceId: number; Success: boolean }> {
  const DeviceData = await describeDevice()
  // The token is filled in last, when the hardware id and the platform are known, so this one
  // check covers all three.
  const Success = DeviceData.RegistrationId !== ''
  return { DeviceData, DeviceId: Success ? deviceId.get() : 0, Success }
}

async function describeDevice() {
  if (!phone.hasBridge) return DeviceData_Str()
  const { hardwareId: HardwareDeviceId, platform } = await phone.device()
  if (HardwareDeviceId === '') return DeviceData_Str()
  const DevicePlatformId = platformIdOf(platform)
  // Platform 0 is one that isn't known. The hardware id is still handed on, but without a token
  // `Success` is false.
  if (DevicePlatformId === 0) return DeviceData_Str({ HardwareDeviceId })
  return DeviceData_Str({ HardwareDeviceId, DevicePlatformId, RegistrationId: FirebaseRegistrationId_Get() })
}
