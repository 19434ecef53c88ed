/*
 * Looks up and registers devices in the kept state by hardware id. Registration finds or creates,
 * so repeated calls with one id update a single entry, and requireDevice builds on it to turn an
 * empty id into an HTTP 400.
 */
import type { DeviceData_Str } from '@/communications/device-records'
import { HttpError } from './http/messages'
import type { Kept } from './kept'
import { Device } from './model/devices'

type DeviceData = Partial<DeviceData_Str> & { HardwareDeviceId: string }

export function findDevice(kept: Kept, hardwareId: string): Device | undefined {
  return kept.devices.find((device) => device.hardwareId === hardwareId)
}

/** Finds or creates the device and stores what is known of it. Without a hardware id there is none. */
export function registerDevice(kept: Kept, { HardwareDeviceId, RegistrationId, DevicePlatformId }: DeviceData) {
  if (HardwareDeviceId === '') return undefined
  let device = findDevice(kept, HardwareDeviceId)
  if (!device) {
    // Numbers go up from the last entry: the first device gets 1, and one added after number 4
    // gets 5.
    device = Device({ number: (kept.devices.at(-1)?.number ?? 0) + 1, hardwareId: HardwareDeviceId })
    kept.devices.push(device)
  }
  // An empty or absent value leaves what an earlier call stored.
  if (RegistrationId) device.push.DeviceRegistrationId = RegistrationId
  if (DevicePlatformId) device.push.DevicePlatformId = DevicePlatformId
  return device
}

export function requireDevice(kept: Kept, data: DeviceData): Device {
  const device = registerDevice(kept, data)
  if (!device) throw new HttpError(400, 'HardwareDeviceId is empty')
  return device
}
