/*
 * Sorts incoming push deliveries by kind. A silent one ends here, a notification goes into shared
 * state for the dialog and then to the message handler, and what remains opens a screen. A topic
 * that the handler gives back is broadcast through receivedTopics.
 */
import { shallowRef } from 'vue'
import { openFromOutside } from '@/app/core/outside-links'
import { NotificationData } from '@/communications/notification-records'
import type { NotificationTopic } from '@/communications/notification-topic'
import { broadcast } from '@/platform/listeners'
import type { PushDelivery } from '@/platform/phone/phone'

export type DeliveredNotification = Extract<PushDelivery, { kind: 'notification' }>

/** What the dialog shows. It outlasts a change of page: the splash, for one, leaves by itself. */
export const DefaultNotification = shallowRef<DeliveredNotification>()

export const receivedTopics = broadcast<NotificationTopic>()

export async function takeDelivery(delivery: PushDelivery): Promise<void> {
  if (delivery.kind === 'silent') return
  if (delivery.kind !== 'notification') return openFromOutside(delivery.screen, delivery.data)

  // Set before the await, so the dialog neither waits for the handler's module to load nor depends
  // on its success.
  DefaultNotification.value = delivery
  await OnNotificationReceived(
    NotificationData({
      Title: delivery.title,
      Body: delivery.body,
      Deeplink: delivery.deepLink,
      DataKeyValues: Object.entries(delivery.data).map(([Key, Value]) => ({ Key, Value })),
    }),
  )
}

async function OnNotificationReceived(message: NotificationData) {
  const { Notification_Handle } = await import('@/communications/push-messages')
  const topic = await Notification_Handle(message)
  // The handler may give no topic, and then listeners hear nothing.
  if (topic) receivedTopics.send(topic)
}
