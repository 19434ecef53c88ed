import { call } from '@/platform/backend/call'
import type { InputsOf } from '@/platform/backend/endpoint'
import { transaction } from '@/platform/database/database'
import { variable } from '@/platform/database/variables'
import { messageOf } from '@/platform/exceptions'
import { log } from '@/platform/log'
import { phone } from '@/platform/phone/phone'
import { Bool } from '@/platform/records/kinds'
import * as device from './device-endpoints'
import { NotificationTopic } from './notification-topic'

/** A change of the event alerts was taken back, and may yet have reached the server. */
const isTopicInDoubt = variable('EventAlert_IsInDoubt', Bool)

/** `DeviceId` is the hardware id, here and below. */
export async function fetchNotificationSettings(DeviceId: string) {
  const [favourites, topics] = await Promise.all([
    call(device.FetchIsFavoriteEventOn, { DeviceId }),
    call(device.GetNotificationTopics, { DeviceId }),
  ])
  if (isTopicInDoubt.get()) void followServer(topics.IsSubscribed)
  return { ...favourites, ...topics }
}

/** Otherwise the switch would show what the phone doesn't do. */
async function followServer(isOn: boolean) {
  try {
    await topicSwitch(NotificationTopic.EventAlert)(isOn)
    await transaction((tx) => isTopicInDoubt.set(false, tx))
  } catch (error) {
    log.error('NotificationSettings', error)
  }
}

function topicSwitch(topic: NotificationTopic) {
  const { push } = phone
  if (!push) throw new Error('This phone has no push messages')
  return (isOn: boolean) => (isOn ? push.subscribe(topic) : push.unsubscribe(topic))
}

/** Before a change counts as failed the server is asked whether it has it: perhaps only the answer was lost. */
async function report(sending: Promise<unknown>, isTaken: () => Promise<boolean>) {
  try {
    await sending
  } catch (error) {
    if (!(await isTaken().catch(() => false))) throw error
    log.error('NotificationSettings', error)
  }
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
  const setTopic = topicSwitch(TopicId)

  newestChanges.set(TopicId, change)
  try {
    await setTopic(IsActive)
  } catch (error) {
    return { IsSucess: false, Error: messageOf(error) }
  }
  try {
    const inputs = { HardwareDeviceId: DeviceId, IsFavoriteNotificationsOn: IsActive }
    await report(
      call(device.Device_UpdateIsTopicsSubscribed, inputs),
      async () => (await call(device.GetNotificationTopics, { DeviceId })).IsSubscribed === IsActive,
    )
  } catch (error) {
    if (newestChanges.get(TopicId) !== change) {
      log.error('SetSubscribe', error)
      return { IsSucess: true, Error: '' }
    }
    await setTopic(!IsActive).catch((failure: unknown) => log.error('SetSubscribe', failure))
    await transaction((tx) => isTopicInDoubt.set(true, tx))
    throw error
  }
  return { IsSucess: true, Error: '' }
}

export async function Device_UpdateIsFavoriteNotificationsOn(
  inputs: InputsOf<typeof device.Device_UpdateIsFavoriteNotificationsOn>,
) {
  const { HardwareDeviceId: DeviceId, IsFavoriteNotificationsOn } = inputs
  await report(
    call(device.Device_UpdateIsFavoriteNotificationsOn, inputs),
    async () =>
      (await call(device.FetchIsFavoriteEventOn, { DeviceId })).IsFavoriteEventOn === IsFavoriteNotificationsOn,
  )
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
