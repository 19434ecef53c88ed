import { detach } from '@/platform/errors'
import { mailbox } from '@/platform/listeners'
import type { Push, PushDelivery } from '@/platform/phone/phone'
import { FirebaseMessaging, isAndroid } from './plugins'
import { deliveryOf, tapReader } from './push-message'

const APPLE_TOKEN_WAIT_MS = 10_000

// The manifest names it as the channel of all messages.
const CHANNEL = { id: 'alerts', name: 'Alertas', description: 'Eventos e equipas favoritas', importance: 4 }

export function startPush(): Push {
  const deliveries = mailbox<PushDelivery>()
  const readTap = tapReader()
  const deliver = (delivery?: PushDelivery) => delivery && deliveries.send(delivery)

  // The plugin keeps what came before these listeners, such as the tap that started the app.
  detach(FirebaseMessaging.addListener('notificationReceived', (event) => deliver(deliveryOf(event.notification))))
  detach(FirebaseMessaging.addListener('notificationActionPerformed', (event) => deliver(readTap(event))))

  return {
    token: isAndroid ? token : () => token().catch(() => appleHasAnswered().then(token)),
    register,
    subscribe: (topic) => FirebaseMessaging.subscribeToTopic({ topic }),
    unsubscribe: (topic) => FirebaseMessaging.unsubscribeFromTopic({ topic }),
    listen: deliveries.listen,
  }
}

async function token() {
  return (await FirebaseMessaging.getToken()).token
}

/** Firebase refuses to give a token until Apple has given its own. */
function appleHasAnswered() {
  return new Promise<unknown>((resolve) => {
    detach(FirebaseMessaging.addListener('apnsTokenReceived', resolve))
    setTimeout(resolve, APPLE_TOKEN_WAIT_MS)
  })
}

/** A refused permission is the user's choice, not a failure: the open app still gets its messages. */
async function register() {
  // Before Android 8 there are no channels.
  if (isAndroid) await FirebaseMessaging.createChannel({ ...CHANNEL, vibration: true }).catch(() => {})
  await FirebaseMessaging.requestPermissions()
}
