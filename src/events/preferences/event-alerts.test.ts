/*
 * Tests until when an alert can be switched on, what a tap on a bell does, and that the marks
 * agree with the stored rows. The clock is set by hand, and every time is written in UTC. Each
 * test counts on starting with an empty database and no recorded requests: the timing values are
 * fetched only while the stored lead is 0, so values left over from another test would change both
 * the answers and the number of requests.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { CommunicationException } from '@/platform/exceptions'
import { setNow } from '@/platform/time/clock'
import type { Instant } from '@/platform/time/instant'
import { useBackend } from '@/testing/backend'
import { useDatabase } from '@/testing/database'
import { simulator } from '@/testing/simulator'
import { useZone } from '@/testing/zone'
import { alertMarks } from './alert-marks'
import { Get_IsEventStillSubscribable } from './alert-timing'
import { LocalEventSubscription_AddOrRemove } from './subscription-toggle'
import { storedSubscriptions, switchAlert } from './testing/preferences'

const database = useDatabase()
const backend = useBackend()

const path = 'Kstrin_Event_MCS/ActionGetNotificationValues'
/**
 * Takes "MM-DD hh:mm:ss" and puts it in 2026, so "07-06 18:30:00" becomes 2026-07-06T18:30:00Z.
 */
const at = (text: string) => `2026-${text.replace(' ', 'T')}Z` as Instant

// The server's lead is 30 minutes. Its quiet hours, 01:00 to 08:00 in Lisbon, are 00:00 to 07:00 UTC in July.
describe('the timing rule', () => {
  // For a start at 02:00 on July 7 the limit is 30 minutes before the quiet hours begin at 00:00,
  // so 23:30 the evening before. A start at 07:00 sharp is no longer inside them and has a limit
  // of its own, 06:30.
  const cases: [why: string, now: string, start: string, isInTime: boolean][] = [
    ['a second before the lead', '07-06 18:29:59', '07-06 19:00:00', true],
    ['exactly at the lead', '07-06 18:30:00', '07-06 19:00:00', false],
    ['begun', '07-06 19:10:00', '07-06 19:00:00', false],
    ['a start in the night, before the lead of the quiet hours', '07-06 23:29:59', '07-07 02:00:00', true],
    ['a start in the night, at that lead', '07-06 23:30:00', '07-07 02:00:00', false],
    ['a start in the night, during it', '07-07 03:00:00', '07-07 06:59:59', false],
    ['a start as the quiet hours end', '07-06 23:45:00', '07-07 07:00:00', true],
    ['a start in a later night', '07-07 03:00:00', '07-08 02:00:00', true],
    ['in winter they begin an hour later in UTC', '01-06 00:29:59', '01-06 02:00:00', true],
    ['and end an hour later', '01-06 00:30:00', '01-06 07:30:00', false],
  ]

  // The Azores are an hour behind Lisbon, so quiet hours worked out in the phone's zone would be
  // an hour off and fail the cases at the edges.
  it.each(['Europe/Lisbon', 'Atlantic/Azores'])('goes by the clock of Lisbon on a phone in %s', async (zone) => {
    await useZone(zone)
    for (const [why, time, start, isInTime] of cases) {
      setNow(at(time))
      // A soft expectation lets the remaining cases run after a failure, and `why` tells which one
      // failed.
      expect.soft(await Get_IsEventStillSubscribable(at(start)), why).toBe(isInTime)
    }
    // Ten cases, one request: the first check stores the timing, and the others read it from the
    // variables.
    expect(await backend.requests()).toHaveLength(1)
  })

  it('judges quiet hours across midnight by the day on which they begin', async () => {
    // 480 minutes from 23:00 reach to 07:00 on the next day. Lisbon is on UTC in January.
    const outputs = { NotificationNotSend_MinTime: '23:00:00', NotificationNotSend_Duration: 480 }
    await backend.endpoint({ path, mode: 'answer', outputs })

    // On January 5 the quiet hours begin at 23:00 and the start falls into them, so the limit was
    // 22:30.
    setNow(at('01-05 22:45:00'))
    expect(await Get_IsEventStillSubscribable(at('01-06 05:00:00'))).toBe(false)
    // After midnight the day is January 6, whose quiet hours begin at 23:00 that evening. The
    // start at 05:00 lies before them, so the limit is 04:30.
    setNow(at('01-06 02:00:00'))
    expect(await Get_IsEventStillSubscribable(at('01-06 05:00:00'))).toBe(true)
  })

  it('asks the server again as long as the lead is 0', async () => {
    // The first answer brings no values, so the lead stays 0 and the limit is the start itself, a
    // second away. The second check asks again, gets the 30 minutes, and the limit moves to 18:30.
    await backend.endpoint({ path, mode: 'empty', times: 1 })
    setNow(at('07-06 18:59:59'))

    expect(await Get_IsEventStillSubscribable(at('07-06 19:00:00'))).toBe(true)
    expect(await Get_IsEventStillSubscribable(at('07-06 19:00:00'))).toBe(false)
  })
})

describe('a tap on a bell', () => {
  const tap = (EventExternalId: number, start = '07-06 19:00:00') =>
    LocalEventSubscription_AddOrRemove({ EventExternalId, StartDateTime: at(start) })
  // Reads the table and the marks separately, since a failed or refused tap has to leave both
  // untouched.
  const state = async () => ({ rows: await storedSubscriptions(), isMarked: alertMarks.has(47) })

  beforeEach(() => setNow(at('07-06 12:00:00')))

  it('switches the alert on, and off again even after the start', async () => {
    await tap(47)
    expect(await state()).toEqual({ rows: { 47: true }, isMarked: true })

    setNow(at('07-06 20:00:00'))
    await tap(47)
    expect(await state()).toEqual({ rows: { 47: false }, isMarked: false })
    // Two taps, one entry: switching off isn't logged.
    expect(simulator.callsOf('analytics.logEvent')).toEqual([['Single_event_subscribed', {}]])
  })

  it('is refused shortly before the start, and counted all the same', async () => {
    simulator.answerDialogs(() => true)
    // At 12:00 the limit for a start at 12:20 has passed by ten minutes.
    await tap(47, '07-06 12:20:00')

    const message = 'O evento vai iniciar-se em breve. Já não é possível subscrever a notificação.'
    expect(simulator.callsOf('dialogs.alert')).toEqual([[{ title: 'Atenção', message, button: 'Continuar' }]])
    expect(simulator.callsOf('analytics.logEvent')).toHaveLength(1)
    expect(await state()).toEqual({ rows: {}, isMarked: false })
  })

  it('is not undone by an impatient second tap, and holds up no other bell', async () => {
    // Carried out one after the other, two taps on 47 would end with the alert off.
    await Promise.all([tap(47), tap(47), tap(48)])
    expect(await state()).toEqual({ rows: { 47: true, 48: true }, isMarked: true })
  })

  it('does nothing for an event without an id', async () => {
    await tap(0)
    expect([await storedSubscriptions(), simulator.calls, await backend.requests()]).toEqual([{}, [], []])
  })

  it('leaves the bell off when server or store fail, and works at the next try', async () => {
    // The failed request leaves the lead at 0, so the next tap fetches the timing again, gets past
    // it and fails at the row instead.
    await backend.endpoint({ path, mode: 'fail', times: 1 })
    await expect(tap(47)).rejects.toThrow(CommunicationException)
    database.failWrites(/LocalEventSubscription/)
    await expect(tap(47)).rejects.toThrow('disk I/O error')
    expect(await state()).toEqual({ rows: {}, isMarked: false })

    // Without a pattern, writes succeed again.
    database.failWrites()
    await tap(47)
    expect(await state()).toEqual({ rows: { 47: true }, isMarked: true })
  })
})

it('marks every active alert, however many', async () => {
  const ids = Array.from({ length: 25 }, (_, index) => index + 1)
  // Only id 3 is switched to off, so it must be the only one without a mark.
  await Promise.all(ids.map((id) => switchAlert(id, id !== 3)))
  expect(ids.filter((id) => !alertMarks.has(id))).toEqual([3])
})
