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

/** Phone and server may differ about the event alerts: a change is under way, has failed or ended with the app. */
const isTopicInDoubt = variable('EventAlert_IsInDoubt', Bool)

let newestChange = 0
let changesUnderWay = 0

const DONE = { IsSucess: true, Error: '' }

/** `DeviceId` is the hardware id, here and below. */
export async function fetchNotificationSettings(DeviceId: string) {
  // An answer that was asked for before a change had ended may not know of it.
  const changeBefore = changesUnderWay === 0 ? newestChange : undefined
  const [favourites, topics] = await Promise.all([
    call(device.FetchIsFavoriteEventOn, { DeviceId }),
    call(device.GetNotificationTopics, { DeviceId }),
  ])
  if (isTopicInDoubt.get() && changeBefore === newestChange) void followServer(topics.IsSubscribed)
  return { ...favourites, ...topics }
}

/** Otherwise the switch would show what the phone doesn't do. */
async function followServer(isOn: boolean) {
  try {
    await changeInDoubt(async () => {
      await topicSwitch(NotificationTopic.EventAlert)(isOn)
      return DONE
    })
  } catch (error) {
    log.error('NotificationSettings', error)
  }
}

/** The doubt outlasts changes that overlap: nobody knows which of them the server took last. */
async function changeInDoubt(change: (isNewest: () => boolean) => Promise<typeof DONE>) {
  const number = ++newestChange
  const isNewest = () => number === newestChange
  const isFirst = changesUnderWay++ === 0
  try {
    await storeDoubt(true)
    const outcome = await change(isNewest)
    if (outcome.IsSucess && isFirst && isNewest()) await storeDoubt(false)
    return outcome
  } finally {
    changesUnderWay--
  }
}

/** A phone that can store nothing changes its alerts all the same. */
async function storeDoubt(isInDoubt: boolean) {
  const stored = transaction((tx) => isTopicInDoubt.set(isInDoubt, tx))
  await stored.catch((error: unknown) => log.error('NotificationSettings', error))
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

/**
 * The outputs are the push service's answer. When the back end fails after it, the topic is put back and this throws,
 * unless a newer change has been made: that one stands.
 */
export function SetSubscribe(change: TopicChange) {
  return changeInDoubt((isNewest) => subscribe(change, isNewest))
}

async function subscribe({ TopicId, IsActive = false, DeviceId }: TopicChange, isNewest: () => boolean) {
  const setTopic = topicSwitch(TopicId)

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
    if (!isNewest()) {
      log.error('SetSubscribe', error)
      return DONE
    }
    await setTopic(!IsActive).catch((failure: unknown) => log.error('SetSubscribe', failure))
    throw error
  }
  return DONE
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
