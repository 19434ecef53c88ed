/*
 * Checks that phone and server agree again about event alerts after a change went wrong. Each
 * mishap ends with the server's switch on, the phone's topic off and the doubt still stored. The
 * shared test then visits the settings once more and expects the phone to follow the server. The
 * push service is replaced by functions that set isPhoneOn, and pushDelays holds up or refuses
 * their next calls.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { useBackend } from '@/testing/backend'
import { useDatabase } from '@/testing/database'
import { deferred } from '@/testing/deferred'
import { simulator } from '@/testing/simulator'
import { Device_UpdateIsTopicsSubscribed, GetNotificationTopics } from './device-endpoints'
import { fetchNotificationSettings, SetSubscribe } from './notification-settings'
import { NotificationTopic } from './notification-topic'

useDatabase()
const backend = useBackend()

const DeviceId = 'phone-1'
/**
 * Taken before a test replaces window.fetch, so that the replacement can still pass the request
 * on.
 */
const send = window.fetch.bind(window)

let isPhoneOn: boolean
/** What the push service does at its next calls, before it obeys. */
let pushDelays: (() => Promise<void>)[]

beforeEach(() => {
  isPhoneOn = false
  pushDelays = []
  const turn = (isOn: boolean) => async () => {
    // A delay that rejects leaves isPhoneOn as it was.
    await pushDelays.shift()?.()
    isPhoneOn = isOn
  }
  Object.assign(simulator.phone.push ?? {}, { subscribe: turn(true), unsubscribe: turn(false) })
  vi.spyOn(console, 'error').mockImplementation(() => {})
})

const visit = () => fetchNotificationSettings(DeviceId)
const change = (IsActive: boolean) => SetSubscribe({ TopicId: NotificationTopic.EventAlert, IsActive, DeviceId })

/** The server switches them on, and the phone doesn't hear of it. */
async function losesAnswer() {
  // SetSubscribe asks the server after an error. If this check worked too, it would find the
  // change there and count it as done.
  await backend.endpoint({ path: GetNotificationTopics.path, mode: 'fail', times: 1 })
  vi.spyOn(window, 'fetch').mockImplementationOnce(async (...request) => {
    await send(...request)
    throw new TypeError('Failed to fetch')
  })
  await expect(change(true)).rejects.toThrow()
}

const mishaps = {
  async 'the push service refused the second try'() {
    await losesAnswer()
    pushDelays = [() => Promise.reject(new Error('Recusado'))]
    expect(await change(true)).toEqual({ IsSucess: false, Error: 'Recusado' })
  },
  async 'an older change reached the server after a newer one'() {
    // The older change switches on but is held back, the newer one switches off, and then the
    // older one arrives last: the server ends on, the phone off.
    const arrival = deferred()
    const request = vi.spyOn(window, 'fetch').mockImplementationOnce(async (...request) => {
      await arrival.promise
      return send(...request)
    })
    const older = change(true)
    await expect.poll(() => request).toHaveBeenCalledOnce()
    await change(false)
    arrival.resolve()
    await older
  },
  async 'the settings that came after a change were from before it'() {
    const reply = deferred()
    vi.spyOn(window, 'fetch').mockImplementationOnce((...request) => reply.promise.then(() => send(...request)))
    const visited = visit()
    await expect.poll(backend.requests).toHaveLength(1)
    // The visit's answer is now out of date. If the phone followed it, the doubt would be cleared
    // and the next visit would mend nothing.
    await losesAnswer()
    reply.resolve()
    await visited
  },
  async 'the phone still followed the server as a change began'() {
    await backend.endpoint({ path: Device_UpdateIsTopicsSubscribed.path, mode: 'fail', times: 1 })
    await expect(change(true)).rejects.toThrow()
    const turn = deferred()
    pushDelays = [() => turn.promise]
    await visit()
    // An empty list means that the visit's unsubscribe has begun and waits for turn. It finishes
    // after the newer subscribe and so switches the phone off.
    await expect.poll(() => pushDelays).toEqual([])
    await change(true)
    turn.resolve()
  },
}

test.each(Object.entries(mishaps))(
  'after %s, the next visit makes the phone do what the switch says',
  async (_, meet) => {
    await meet()
    await expect.poll(() => isPhoneOn).toBe(false)
    expect(await visit()).toMatchObject({ IsSubscribed: true })
    // Polled because the visit returns its settings without waiting for the phone.
    await expect.poll(() => isPhoneOn).toBe(true)
  },
)
