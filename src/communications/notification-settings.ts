import { call } from '@/platform/backend/call'
import type { InputsOf } from '@/platform/backend/endpoint'
import { messageOf } from '@/platform/exceptions'
import { log } from '@/platform/log'
import { phone } from '@/platform/phone/phone'
import * as device from './device-endpoints'
import type { NotificationTopic } from './notification-topic'

/** `DeviceId` is the hardware id, here and below. */
export async function fetchNotificationSettings(DeviceId: string) {
  const [favourites, topics] = await Promise.all([
    call(device.FetchIsFavoriteEventOn, { DeviceId }),
    call(device.GetNotificationTopics, { DeviceId }),
  ])
  return { ...favourites, ...topics }
}

interface TopicChange {
  TopicId: NotificationTopic
  IsActive?: boolean
  DeviceId: string
}

const newestChanges = new Map<NotificationTopic, TopicChange>()

/**
 * The outputs are the push service's answer. When the back end fails after it, the topic is put back and this throws,
 * unless a newer change has been made: that one stands.
 */
export async function SetSubscribe(change: TopicChange) {
  const { TopicId, IsActive = false, DeviceId } = change
  const { push } = phone
  if (!push) throw new Error('This phone has no push messages')
  const setTopic = (isOn: boolean) => (isOn ? push.subscribe(TopicId) : push.unsubscribe(TopicId))

  newestChanges.set(TopicId, change)
  try {
    await setTopic(IsActive)
  } catch (error) {
    return { IsSucess: false, Error: messageOf(error) }
  }
  try {
    const inputs = { HardwareDeviceId: DeviceId, IsFavoriteNotificationsOn: IsActive }
    await call(device.Device_UpdateIsTopicsSubscribed, inputs)
  } catch (error) {
    if (newestChanges.get(TopicId) !== change) {
      log.error('SetSubscribe', error)
      return { IsSucess: true, Error: '' }
    }
    await setTopic(!IsActive).catch((failure: unknown) => log.error('SetSubscribe', failure))
    throw error
  }
  return { IsSucess: true, Error: '' }
}

export async function Device_UpdateIsFavoriteNotificationsOn(
  inputs: InputsOf<typeof device.Device_UpdateIsFavoriteNotificationsOn>,
) {
  await call(device.Device_UpdateIsFavoriteNotificationsOn, inputs)
}

/** Empty when none can be had. */
export async function pushToken(): Promise<string> {
  try {
    return (await phone.push?.token()) ?? ''
  } catch (error) {
    log.error('PushToken', error)
    return ''
  }
}
