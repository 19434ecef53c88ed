/*
 * Checks how raw messages become deliveries: the transport's keys are dropped, screen and picture
 * are taken out, and the sender's other entries are handed on as data. A tap reader remembers the
 * last message id, so each case makes its own.
 */
import { expect, test } from 'vitest'
import { deliveryOf, tapReader } from './push-message'

const alert = { NotificationTopic: 'EventAlert', AlertId: '7' }
const sent = { ...alert, Deeplink: 'AlertDetail' }
const texts = { title: 'Golo', body: '1 - 0' }
const image = 'https://example.com/golo.png'

/**
 * The picture lies in `fcm_options` here. That and `aps` are objects, so the filter for strings
 * drops them from the data.
 */
const fromApple = (id: string) => ({
  ...sent,
  aps: { alert: texts },
  fcm_options: { image },
  'gcm.message_id': id,
  'google.c.a.e': '1',
})
const fromAndroid = { ...sent, from: '/topics/x', collapse_key: 'pt.kestrin.app', 'google.ttl': 2419200 }

test.each([
  ['Android', { ...sent, Image: image }],
  ['iOS', fromApple('1')],
])("a notification on %s brings the sender's entries alone", (_, data) => {
  const delivery = deliveryOf({ ...texts, data })
  expect(delivery).toEqual({ kind: 'notification', ...texts, image, deepLink: 'AlertDetail', data: alert })
})

test('a message without texts is silent', () => {
  const data = { ...alert, aps: { 'content-available': 1 } }
  expect(deliveryOf({ data })).toEqual({ kind: 'silent', data: alert })
})

// Any id but `tap` and `dismiss` counts as an action; a tap without data still arrives, with no
// screen.
test.each([
  ['tap', fromAndroid, { kind: 'tap', screen: 'AlertDetail', data: alert }],
  ['tap', undefined, { kind: 'tap', screen: '', data: {} }],
  ['see-event', fromApple('1'), { kind: 'action', screen: 'AlertDetail', data: alert }],
  ['dismiss', fromApple('1'), undefined],
])('"%s" on a notification, case %#', (actionId, data, delivery) => {
  expect(tapReader()({ actionId, notification: { data } })).toEqual(delivery)
})

test('a tap that is told twice comes once, and the next message has its own', () => {
  const readTap = tapReader()
  // The second `1` equals the remembered id and is dropped. The Android taps carry no id, so both
  // come through.
  const told = [fromApple('1'), fromApple('1'), fromApple('2'), fromAndroid, fromAndroid]
  const kinds = told.map((data) => readTap({ actionId: 'tap', notification: { data } })?.kind)
  expect(kinds).toEqual(['tap', undefined, 'tap', 'tap', 'tap'])
})
