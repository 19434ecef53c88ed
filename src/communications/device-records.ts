/*
 * Record shapes for a device's registration, a favourite team and an event subscription. Each is
 * declared as a runtime record with a type of the same name, so one import serves both.
 */
import { Integer, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const DeviceData_Str = record({
  HardwareDeviceId: Text,
  /** The push token. */
  RegistrationId: Text,
  DevicePlatformId: Integer,
})
export type DeviceData_Str = RecordOf<typeof DeviceData_Str>

export const TeamFavorite_Str = record({ GlobalId: Text, Label: Text, ModalityId: Text })
export type TeamFavorite_Str = RecordOf<typeof TeamFavorite_Str>

export const EventSubscription_Str = record({ EventExternalId: LongInteger })
export type EventSubscription_Str = RecordOf<typeof EventSubscription_Str>
