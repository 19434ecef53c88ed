import { endpoint } from '@/platform/backend/endpoint'
import { Bool, Integer, LongInteger, Text, Time } from '@/platform/records/kinds'
import { DeviceData_Str } from './device-records'

export const CreateOrUpdate_Device = endpoint(
  'Kestrin/ActionCreateOrUpdate_Device',
  { DeviceData: DeviceData_Str },
  { DeviceId: LongInteger },
)

/** `DeviceId` is the hardware id, here and in the next. */
export const FetchIsFavoriteEventOn = endpoint(
  'Kstrin_Communications_MCW/NotifConfiguration/NotificationsConfig_MB/DataActionFetchIsFavoriteEventOn',
  { DeviceId: Text },
  { IsFavoriteEventOn: Bool },
)

export const GetNotificationTopics = endpoint(
  'Kstrin_Communications_MCW/NotifConfiguration/NotificationsConfig_MB/DataActionGetNotificationTopics',
  { DeviceId: Text },
  { IsSubscribed: Bool },
)

export const Device_UpdateIsFavoriteNotificationsOn = endpoint(
  'Kstrin_Communications_MCW/NotifConfiguration/NotificationsConfig_MB/ActionDevice_UpdateIsFavoriteNotificationsOn',
  { HardwareDeviceId: Text, IsFavoriteNotificationsOn: Bool, RegistrationId: Text },
  {},
)

/** Carries the switch for event alerts, in spite of the input's name. */
export const Device_UpdateIsTopicsSubscribed = endpoint(
  'Kstrin_Communications_MCW/ActionDevice_UpdateIsTopicsSubscribed',
  { HardwareDeviceId: Text, IsFavoriteNotificationsOn: Bool },
  {},
)

/** When event alerts are sent: the minutes before the start, and the quiet hours. */
export const GetNotificationValues = endpoint(
  'Kstrin_Event_MCS/ActionGetNotificationValues',
  {},
  { NotificationNotSend_MinTime: Time, NotificationNotSend_Duration: Integer, MinutesToNotifyBeforeEvent: Integer },
)
