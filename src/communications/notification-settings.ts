import { call, NoOutputs } from '@/platform/backend/call'
import { messageOf } from '@/platform/exceptions'
import { log } from '@/platform/log'
import { phone } from '@/platform/phone/phone'
import { Bool } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'
import type { NotificationTopic } from './notification-topic'

const MODULE = 'Kstrin_Communications_MCW'
const SETTINGS = `${MODULE}/NotifConfiguration/NotificationsConfig_MB`

const Favourites = record({ IsFavoriteEventOn: Bool })
const Topics = record({ IsSubscribed: Bool })

/** `DeviceId` is the hardware id, here and below. */
export async function fetchNotificationSettings(DeviceId: string) {
  const [favourites, topics] = await Promise.all([
    call(`${SETTINGS}/DataActionFetchIsFavoriteEventOn`, { DeviceId }, Favourites),
    call(`${SETTINGS}/DataActionGetNotificationTopics`, { DeviceId }, Topics),
  ])
  return { ...favourites, ...topics }
}

/** The outputs are the push service's answer. When the back end fails after it, the topic is put back and this throws. */
export async function SetSubscribe(change: { TopicId: NotificationTopic; IsActive?: boolean; DeviceId: string }) {
  const { TopicId, IsActive = false, DeviceId } = change
  const { push } = phone
  if (!push) throw new Error('This phone has no push messages')
  const setTopic = (isOn: boolean) => (isOn ? push.subscribe(TopicId) : push.unsubscribe(TopicId))

  try {
    await setTopic(IsActive)
  } catch (error) {
    return { IsSucess: false, Error: messageOf(error) }
  }
  try {
    await Device_UpdateIsTopicsSubscribed({ HardwareDeviceId: DeviceId, IsFavoriteNotificationsOn: IsActive })
  } catch (error) {
    await setTopic(!IsActive).catch((failure: unknown) => log.error('SetSubscribe', failure))
    throw error
  }
  return { IsSucess: true, Error: '' }
}

interface DeviceSwitch {
  HardwareDeviceId: string
  IsFavoriteNotificationsOn: boolean
}

/** Carries the switch for event alerts, in spite of the input's name. */
async function Device_UpdateIsTopicsSubscribed(inputs: DeviceSwitch) {
  await call(`${MODULE}/ActionDevice_UpdateIsTopicsSubscribed`, inputs, NoOutputs)
}

export async function Device_UpdateIsFavoriteNotificationsOn(inputs: DeviceSwitch & { RegistrationId: string }) {
  await call(`${SETTINGS}/ActionDevice_UpdateIsFavoriteNotificationsOn`, inputs, NoOutputs)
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
