import type { Notification, NotificationActionPerformedEvent } from '@capacitor-firebase/messaging'
import type { PushData, PushDelivery } from '@/platform/phone/phone'

// What Firebase, Apple and Android put beside the sender's entries.
const TRANSPORT_KEY = /^(google\.|gcm\.|android\.|from$|collapse_key$)/

interface Entries {
  fcm_options?: { image?: string }
  [key: string]: unknown
}

const entriesOf = (message: Notification) => (message.data ?? {}) as Entries

/** "Deeplink" names the screen to open. "Image" is for Android, whose plugin drops a notification's own picture. */
function read(message: Notification) {
  const entries = entriesOf(message)
  const own = Object.entries(entries).filter(([key, value]) => typeof value === 'string' && !TRANSPORT_KEY.test(key))
  const { Deeplink = '', Image = entries.fcm_options?.image ?? '', ...data } = Object.fromEntries(own) as PushData
  return { deepLink: Deeplink, image: Image, data }
}

export function deliveryOf(message: Notification): PushDelivery {
  const { title = '', body = '' } = message
  const content = read(message)
  return title || body ? { kind: 'notification', title, body, ...content } : { kind: 'silent', data: content.data }
}

/** Gives each tap once: iOS may tell the one that started the app to its scene and to its notification centre. */
export function tapReader() {
  let last: unknown
  return ({ actionId, notification }: NotificationActionPerformedEvent): PushDelivery | undefined => {
    const messageId = entriesOf(notification)['gcm.message_id']
    if (actionId === 'dismiss' || (messageId !== undefined && messageId === last)) return undefined
    last = messageId
    const { deepLink, data } = read(notification)
    return { kind: actionId === 'tap' ? 'tap' : 'action', screen: deepLink, data }
  }
}
