/*
 * Tests the two notification switches against the test back end and the simulated phone. A tap
 * moves its switch at once, then the change goes out; on failure the switch and the push topic go
 * back. The event switch also subscribes the phone to a topic, whereas the team switch makes no
 * topic call. Tests wait for `settled` before tapping and again before checking the outcome.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { messages } from '@/platform/messages'
import { shownToast } from '@/platform/toast'
import { useBackend } from '@/testing/backend'
import { useDatabase } from '@/testing/database'
import { deferred } from '@/testing/deferred'
import { simulator, usePhone } from '@/testing/simulator'
import NotificationsConfig_MB from './NotificationsConfig_MB.vue'

useDatabase()
const backend = useBackend()
enableAutoUnmount(afterEach)
// Keeps expected errors out of the test output and lets a later test count them.
beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}))

const EVENTS = 'Alertas de eventos'
const TEAMS = 'Equipa Favorita'

const usageEvents = () => simulator.callsOf('analytics.logEvent').map(([name]) => name)
/**
 * The ending matches both "push.subscribe" and "push.unsubscribe".
 */
const topicCalls = () => simulator.calls.filter(({ name }) => name.endsWith('subscribe'))
/**
 * Leaves out the requests that only read the settings.
 */
const changesSent = async () => (await backend.requests()).filter(({ path }) => path.includes('ActionDevice_'))
const failBackend = () => backend.endpoint({ path: '*', mode: 'fail' })

function show(DeviceId: string) {
  const errorHandler = vi.fn()
  const block = mount(NotificationsConfig_MB, { props: { DeviceId }, global: { config: { errorHandler } } })
  const control = (name: string) => block.get(`[aria-label="${name}"]`)
  const positions = () => block.findAll('[role="switch"]').map((each) => each.attributes('aria-checked') === 'true')
  // Both switches must have stopped being busy, so one finished change is not enough while the
  // other runs.
  const settled = () => expect.poll(() => block.findAll('[aria-busy="false"]')).toHaveLength(2)
  return { block, errorHandler, positions, settled, tap: (name: string) => control(name).trigger('click') }
}

test('a switch moves at once and takes one change at a time', async () => {
  const { tap, positions, settled } = show('phone-1')
  await settled()
  // The second tap on each switch falls while its first change is under way and must be ignored;
  // if it counted, both would end switched off.
  for (const name of [EVENTS, EVENTS, TEAMS, TEAMS]) await tap(name)
  // Read without waiting, so the new positions show before any answer has come.
  expect(positions()).toEqual([true, true])
  await settled()
  expect(await backend.devices()).toMatchObject([{ eventAlertsOn: true, favouriteTeamsOn: true }])
  expect((await changesSent()).map(({ inputs }) => inputs.RegistrationId)).toContain('token-of-test-phone')

  for (const name of [EVENTS, TEAMS]) await tap(name)
  await settled()
  expect(positions()).toEqual([false, false])
  expect(topicCalls()).toEqual([
    { name: 'push.subscribe', inputs: ['EventAlert'] },
    { name: 'push.unsubscribe', inputs: ['EventAlert'] },
  ])
  // The two switches run side by side, so their events may interleave; sorting makes the
  // comparison independent of that.
  expect(usageEvents().sort()).toEqual([
    'Event_Notification_Active',
    'Event_Notification_Inactive',
    'Favourite_Team_Notification_Active',
    'Favourite_Team_Notification_Inactive',
  ])
})

// The last column is the expected toast. Where it is undefined, the error must reach the app's
// error handler instead.
test.each([
  ['the topic is refused', EVENTS, () => simulator.fail('push.subscribe', 'Recusado'), 'Recusado'],
  ['the phone has no push', EVENTS, () => simulator.remove('push'), undefined],
  ['the phone has no push', TEAMS, () => simulator.remove('push'), messages.GeneralError],
  ['the token is refused', TEAMS, () => simulator.fail('push.token'), messages.GeneralError],
  ['the token is empty', TEAMS, () => usePhone({ pushToken: '' }), messages.GeneralError],
])('when %s, "%s" goes back and the back end hears nothing', async (_, name, spoil, toast) => {
  const { tap, positions, settled, errorHandler } = show('phone-1')
  await settled()
  // Runs after the page has loaded, so the fault hits the change and not the first read.
  spoil()
  await tap(name)
  await settled()
  expect(positions()).toEqual([false, false])
  expect(await changesSent()).toEqual([])
  expect(usageEvents()).toEqual([])
  expect(shownToast.value?.text).toBe(toast)
  // Exactly one of the two reports a failure: with a toast the handler stays silent, without one
  // it is called once.
  expect(errorHandler).toHaveBeenCalledTimes(toast ? 0 : 1)
})

test('when the back end fails, switches and topic are as before', async () => {
  const { tap, positions, settled, errorHandler } = show('phone-1')
  await settled()
  await failBackend()
  for (const name of [EVENTS, TEAMS]) await tap(name)
  await settled()
  expect(positions()).toEqual([false, false])
  // The subscription had succeeded before the back end refused, so it is taken back. Both calls
  // come from the event switch.
  expect(topicCalls().map(({ name }) => name)).toEqual(['push.subscribe', 'push.unsubscribe'])
  expect(usageEvents()).toEqual([])
  expect(errorHandler).toHaveBeenCalledOnce()
})

test('a change that the server took stands, though its answer was lost', async () => {
  const { tap, positions, settled, errorHandler } = show('phone-1')
  await settled()
  // The real `fetch` is kept before the spy replaces it; otherwise the mock would end up calling
  // itself.
  const send = window.fetch.bind(window)
  vi.spyOn(window, 'fetch').mockImplementation(async (address, init) => {
    const response = await send(address, init)
    // Thrown only after `send` has returned, so the server has already handled the change when the
    // phone sees a failure.
    if (String(address).includes('ActionDevice_')) throw new TypeError('Failed to fetch')
    return response
  })
  for (const name of [EVENTS, TEAMS]) await tap(name)
  await settled()
  expect(positions()).toEqual([true, true])
  // No unsubscribe follows, because the change did take effect.
  expect(topicCalls().map(({ name }) => name)).toEqual(['push.subscribe'])
  expect(errorHandler).not.toHaveBeenCalled()
})

test('a change that fails after the page was left takes back none that was made since', async () => {
  // Two mounted pages for one phone stand for the page that was left and the one opened after it.
  const [left, back] = [show('phone-1'), show('phone-1')]
  await Promise.all([left.settled(), back.settled()])
  const answer = deferred<Response>()
  // Only the next request hangs on `answer`; later ones go to the real `fetch`.
  const send = vi.spyOn(window, 'fetch').mockReturnValueOnce(answer.promise)
  await left.tap(EVENTS)
  // Waits until the left page has sent its request. Tapping the other page sooner could give it
  // the hanging answer.
  await expect.poll(() => send).toHaveBeenCalledOnce()
  left.block.unmount()

  await back.tap(EVENTS)
  await back.settled()
  // The first page's change fails only now, after the second page has made the same change with
  // success.
  answer.resolve(new Response('', { status: 500 }))
  await expect.poll(() => console.error).toHaveBeenCalledOnce()
  // Two subscriptions and no unsubscribe: undoing the old change would have switched off the newer
  // one.
  expect(topicCalls().map(({ name }) => name)).toEqual(['push.subscribe', 'push.subscribe'])
})

test("the switches show only what was answered for this phone's id", async () => {
  const { block, tap, positions, settled } = show('')
  await block.setProps({ DeviceId: 'phone-1' })
  await settled()
  // Both reads carry "phone-1", so none was sent for the id that the page was mounted with.
  expect((await backend.requests()).map(({ inputs }) => inputs.DeviceId)).toEqual(['phone-1', 'phone-1'])
  // Makes the first phone's settings differ from those expected for the second, so a position
  // carried over would show.
  await tap(TEAMS)
  await settled()

  await failBackend()
  await block.setProps({ DeviceId: 'phone-2' })
  await expect.poll(() => block.text()).toContain('Não foi possível carregar')
  // The back end must work again before the retry is tapped, as that tap sends the new read.
  await backend.endpoint({ path: '*', mode: 'ok' })
  await block.get('.btn').trigger('click')
  await expect.poll(positions).toEqual([false, false])
})
