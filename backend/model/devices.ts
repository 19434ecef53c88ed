/*
 * Describes registered devices and what they follow. Device, DeviceFavoriteTeam and
 * DeviceEventSubscription are also what Kept stores, so a change to their fields affects files
 * already saved.
 */
import { Bool, DateTime, Integer, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'
import { FirebaseDevice } from './push'

export const Device = record({
  number: LongInteger,
  hardwareId: Text,
  push: FirebaseDevice,
  eventAlertsOn: Bool,
  favouriteTeamsOn: Bool,
  /** It has been sent its list of event alerts at least once. */
  knowsItsAlerts: Bool,
})
export type Device = RecordOf<typeof Device>

export const DeviceFavoriteTeam = record({ Id: Text, DeviceId: LongInteger, TeamId: Text, LastUpdatedOn: DateTime })

/**
 * Refers to an event by its numeric external id, not by the text id that cards carry as
 * EventGlobalId.
 */
export const DeviceEventSubscription = record({
  Id: Text,
  DeviceId: LongInteger,
  EventExternalId: LongInteger,
  LastUpdatedOn: DateTime,
})

/**
 * Just the pair that links device and team, without the row's own Id and time.
 */
export const DeviceFavoriteTeamData_Str = record({ DeviceId: LongInteger, TeamId: Text })

export const DeviceEventSubscriptionData_Str = record({ DeviceId: LongInteger, EventExternalId: LongInteger })

export const DuplicateDevice_Str = record({ HardwareDeviceId: Text, Count: Integer })
