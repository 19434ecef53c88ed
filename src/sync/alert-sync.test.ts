/*
 * Runs the two alert synchronisations against a test server and looks at what the phone has stored
 * afterwards. The cases set what the user does (reading, deleting) and what a push brings against
 * an answer of the server, before it is asked, while it answers and after a restart. Most start
 * with a first run that brings alerts 501 to 505 and the server's time MORNING, from which the
 * next run asks.
 */
import { describe, expect, it } from 'vitest'
import { LocalAlert } from '@/communications/alert-records'
import { alertTable } from '@/communications/alert-table'
import { deleteAlerts, LocalAlert_CreateOrUpdate, markAlertsRead } from '@/communications/alerts'
import { db, transaction } from '@/platform/database/database'
import { loadVariables } from '@/platform/database/variables'
import { setNow } from '@/platform/time/clock'
import { addMinutes } from '@/platform/time/instant'
import { useZone } from '@/testing/zone'
import { duringNextReply, MORNING } from '@/tickets/operations/testing/service'
import { sync, syncTimes, useSynchronisedPhone } from './testing/synchronised-phone'

const { database, backend, lastInputs, answerNext } = useSynchronisedPhone()

const LATER = addMinutes(MORNING, 10)

/**
 * Times are minutes from MORNING, which is also the first sync time. A negative `from` is thus an
 * alert that was active before that synchronisation, a positive one an alert that became active
 * after it.
 */
const alert = (AlertId: number, from: number, until = 600) =>
  LocalAlert({
    AlertId,
    Title: 'Novo',
    ActivationDateTime: addMinutes(MORNING, from),
    DeActivationDateTime: addMinutes(MORNING, until),
  })

const push = (pushed: LocalAlert) => transaction((tx) => LocalAlert_CreateOrUpdate(pushed, tx))
const read = (...ids: number[]) => transaction((tx) => markAlertsRead(ids, tx))
const remove = (...ids: number[]) => transaction((tx) => deleteAlerts(ids, tx))

/** A read one has a tick. */
const stored = async () => (await alertTable.all(db)).map((row) => row.AlertId + (row.Read ? '✓' : '')).join(' ')

/**
 * The server's clock stands still at LATER, so the next sync time can be foretold.
 */
async function publish(...alerts: LocalAlert[]) {
  await backend.clock({ now: LATER, stopped: true })
  for (const published of alerts) await backend.alert(published)
}

describe.each(['HomeScreen', 'NotificationScreen'] as const)('%s', (unit) => {
  it('brings all alerts, then the changes by the server’s time, on a phone in the Azores that is ahead', async () => {
    await useZone('Atlantic/Azores')
    // The phone is 90 minutes ahead. Had its own clock been taken for the sync time, the second
    // run would ask from then on and miss alert 600.
    setNow(addMinutes(MORNING, 90))
    await sync(unit)
    expect(await stored()).toBe('501 502 503 504 505')

    await read(501)
    await publish(alert(600, 5))
    await backend.alert({ AlertId: 502, deleted: true })
    await sync(unit)

    expect(await lastInputs()).toEqual({ AlertsLastSyncOn: MORNING })
    expect(await stored()).toBe('501✓ 503 504 505 600')
    expect(await syncTimes()).toMatchObject({ AlertsLastSyncOn: LATER })
  })
})

// Alert 501 became active an hour before the last sync time, so its coming again means a change
// and it is unread again. Alert 600 became active five minutes after it, so the phone can know it
// from a push alone and the tick stays.
it('keeps the read mark of an alert that came by push, but not of an old one that has changed', async () => {
  await sync('HomeScreen')
  await push(alert(600, 5))
  await read(501, 600)
  await publish(alert(501, -60), alert(600, 5))
  await sync('HomeScreen')

  expect(await stored()).toBe('501 502 503 504 505 600✓')
})

it('undoes neither a reading nor a deletion made while the server answers', async () => {
  await sync('HomeScreen')
  await publish(alert(501, -60), alert(502, -60))
  // Both happen after the phone has noted its alerts for the request and before the answer is
  // stored. That 501 was unread when asked is what saves its tick.
  duringNextReply(() => Promise.all([read(501), remove(502)]))
  await sync('NotificationScreen')

  expect(await stored()).toBe('501✓ 503 504 505')
  // The tick must not cost the change: the new title is stored with it.
  expect(await alertTable.get(501, db)).toMatchObject({ Title: 'Novo' })
})

it('leaves out a pushed alert that was deleted, also after an older answer and a restart, until it changes or is pushed again', async () => {
  await sync('HomeScreen')
  await Promise.all([push(alert(600, 5)), push(alert(601, 5))])
  // The deletion of 600 comes after the request has gone out, so this run must keep it on the list
  // of deletions for the next answer.
  duringNextReply(() => remove(600))
  await sync('HomeScreen')
  await remove(601)
  await push(alert(601, 5))
  // Reads the variables from the database again, as a restart would.
  await loadVariables(db)
  await publish(alert(600, 5), alert(601, 5))
  await sync('NotificationScreen')
  expect(await stored()).toBe('501 502 503 504 505 601')

  // The run before has used up the deletion of 600, so when the server sends it once more it
  // counts as changed and is stored.
  await publish(alert(600, 5))
  await sync('HomeScreen')
  expect(await stored()).toBe('501 502 503 504 505 600 601')
})

it('stores nothing of a failed data set, but still drops deleted and expired alerts', async () => {
  // Alert 1 ended a minute ago and goes. Alert 2 ends at this very moment and stays, because only
  // an earlier end counts as expired. Alert 3 is still running, but the server names it as
  // deleted.
  await Promise.all([push(alert(1, -60, -1)), push(alert(2, -60, 0)), push(alert(3, -60))])
  const before = await syncTimes()
  await answerNext('HomeScreen', { SyncAlerts: { Success: false, DeletedAlertList: [3] } })
  await sync('HomeScreen')

  expect([await stored(), await syncTimes()]).toEqual(['2', before])
})

it('changes nothing when a write fails, and catches up with the next run', async () => {
  await push(alert(1, -60, -1))
  // Deleting is the last step of the transaction, so the alerts of the answer have been written by
  // then and must be rolled back with it.
  database.failWrites(/DELETE/)
  await expect(sync('HomeScreen')).rejects.toThrow('disk I/O error')
  expect(await stored()).toBe('1')

  database.failWrites()
  await sync('HomeScreen')
  expect(await stored()).toBe('501 502 503 504 505')
})
