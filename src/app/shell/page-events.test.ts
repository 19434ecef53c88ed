/*
 * Checks which events of synchronisation and push messages reach the screen on show. Each test
 * mounts a layout with listeners that write into one list, so order and number are compared
 * together. Units are requested through the real trigger against a test back end that can fail or
 * delay, and messages are handed straight to the delivery function. The database shows what was
 * stored.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import '@/app/core/all-tables'
import { OnApplicationResume } from '@/app/core/application-resume'
import { TriggerOfflineDataSync } from '@/app/core/sync-triggers'
import { alertTable } from '@/communications/alert-table'
import { db } from '@/platform/database/database'
import type { PushData } from '@/platform/phone/phone'
import { useBackend } from '@/testing/backend'
import { useDatabase } from '@/testing/database'
import type { PageInputs } from './layout-inputs'
import Layout from './Layout.vue'
import LayoutBlank from './LayoutBlank.vue'
import { takeDelivery } from './push-deliveries'

useDatabase()
const backend = useBackend()
enableAutoUnmount(afterEach)

function listeningScreen() {
  const heard: string[] = []
  const props: PageInputs = {
    OnSyncStart: (unit) => heard.push(`start ${unit}`),
    OnSyncComplete: (unit) => heard.push(`complete ${unit}`),
    // Keeps only the status from the message, for example `error PlusScreen status 503`, so the
    // rest of its wording is free to change.
    OnSyncError: ({ SyncUnit, ErrorMessage }) =>
      heard.push(`error ${SyncUnit} ${/status \d+/.exec(ErrorMessage)?.[0]}`),
    NotificationReceived: (topic) => heard.push(topic),
  }
  return { heard, props }
}

const soon = (heard: string[]) => expect.poll(() => heard, { timeout: 15_000 })

test('a request before the first page is heard, a failure ends its unit alone, and the resume raises nothing', async () => {
  await backend.endpoint({ path: 'Kstrin_MSync/ActionServer_SyncOnPlusScreen', mode: 'fail', status: 503 })
  // Nothing is mounted yet, so the events have to be kept until a page listens. The resume is
  // started between the two units and not awaited before the second, which puts its work between
  // theirs.
  TriggerOfflineDataSync({ SyncUnit: 'PlusScreen' })
  const resumed = OnApplicationResume()
  TriggerOfflineDataSync({ SyncUnit: 'HomeScreen' })
  await resumed

  const { heard, props } = listeningScreen()
  mount(LayoutBlank, { props })

  await soon(heard).toEqual([
    'start PlusScreen',
    'error PlusScreen status 503',
    'start HomeScreen',
    'complete HomeScreen',
  ])
  // Cuts each path to what follows its last underscore:
  // `Kstrin_MSync/ActionServer_SyncOnPlusScreen` becomes `SyncOnPlusScreen`. The ticket request in
  // the middle belongs to the resume, of which the screen heard nothing.
  const asked = (await backend.requests()).map(({ path }) => path.split('_').at(-1))
  expect(asked).toEqual(['SyncOnPlusScreen', 'LocalTickets', 'SyncOnHomepage'])
})

test('the end of a unit goes to the page then shown', async () => {
  await backend.endpoint({ path: '*', mode: 'late', delay: 60_000 })
  const [first, second] = [listeningScreen(), listeningScreen()]
  const leaving = mount(Layout, { props: first.props })
  TriggerOfflineDataSync({ SyncUnit: 'PlusScreen' })
  // The unit must have started while the first page is still there. The reset further down then
  // lets it end under the second page, which is not told of the start.
  await vi.waitUntil(async () => (await backend.requests()).length > 0, 15_000)

  leaving.unmount()
  mount(Layout, { props: second.props })
  await backend.reset()

  await soon(second.heard).toEqual(['complete PlusScreen'])
  expect(first.heard).toEqual(['start PlusScreen'])
})

const alert = {
  NotificationTopic: 'EventAlert',
  AlertId: '7',
  ActivationDateTime: '2026-03-15T20:00:00Z',
  DeActivationDateTime: '2026-03-16T20:00:00Z',
}
const notification = (data: PushData) =>
  ({ kind: 'notification', title: 'Golo', body: '1 - 0', image: '', deepLink: '', data }) as const

// The silent message and the tap carry the same data as the alert, yet neither is heard nor
// stored: the kind decides first. Among notifications the topic decides, and only the event alert
// is stored as well.
test.each([
  ['an event alert', notification(alert), ['EventAlert'], ['Golo']],
  ['news of a favourite team', notification({ NotificationTopic: 'FavoriteTeam' }), ['FavoriteTeam'], []],
  ['a notification without a topic', notification({}), [], []],
  ['a silent message', { kind: 'silent', data: alert } as const, [], []],
  ['a tap', { kind: 'tap', screen: '', data: alert } as const, [], []],
])('what %s tells the screen and stores', async (_, delivery, topics, titles) => {
  const { heard, props } = listeningScreen()
  mount(Layout, { props })
  await takeDelivery(delivery)
  expect(heard).toEqual(topics)
  expect((await alertTable.all(db)).map((stored) => stored.Title)).toEqual(titles)
})
