/*
 * Checks what Notification_Handle makes of a push message: the topic it returns, the alert it
 * stores and the reason it logs. Messages are built by receive from a plain object, and a faulty
 * one is the valid alertData with some fields overwritten.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { db, transaction } from '@/platform/database/database'
import { log } from '@/platform/log'
import { useDatabase } from '@/testing/database'
import { alertTable } from './alert-table'
import { markAlertsRead } from './alerts'
import { NotificationData } from './notification-records'
import { Notification_Handle } from './push-messages'

const database = useDatabase()

const times = { ActivationDateTime: '2026-12-26T12:00:00Z', DeActivationDateTime: '2026-12-27T12:00:00Z' }
/**
 * The id is larger than 32 bits can hold (4,294,967,295 at most), so cutting it to that size would
 * show.
 */
const alertData = { NotificationTopic: 'EventAlert', AlertId: '5000000000', ...times }

function receive(data: Record<string, string>, Title = 'Evento adiado') {
  const DataKeyValues = Object.entries(data).map(([Key, Value]) => ({ Key, Value }))
  return Notification_Handle(NotificationData({ Title, Body: 'Nevoeiro', DataKeyValues }))
}

// Vitest runs a function that this hook returns as a cleanup, and a spy is a function; void keeps
// it from being returned.
beforeEach(() => void vi.spyOn(log, 'error').mockReturnValue())

it('stores an event alert under its own id, unread again when it comes again', async () => {
  await receive(alertData)
  await transaction((tx) => markAlertsRead([5_000_000_000], tx))

  expect(await receive(alertData, 'Nova data')).toBe('EventAlert')
  expect(await alertTable.all(db)).toEqual([
    { AlertId: 5_000_000_000, Title: 'Nova data', Subtitle: 'Nevoeiro', ...times, Read: false },
  ])
})

it("reads times without a zone as Lisbon's", async () => {
  // Lisbon is one hour ahead of UTC in June and level with it in December, so 10:00 becomes 09:00Z
  // in one and stays 10:00Z in the other.
  const lisbon = { ActivationDateTime: '2026-06-14 10:00:00', DeActivationDateTime: '2026-12-14 10:00:00' }
  expect(await receive({ ...alertData, ...lisbon })).toBe('EventAlert')
  expect(await alertTable.all(db)).toMatchObject([
    { ActivationDateTime: '2026-06-14T09:00:00Z', DeActivationDateTime: '2026-12-14T10:00:00Z' },
  ])
})

// Topics are compared with their letter case, so "eventalert" is unknown. An unknown topic is not
// an error, hence the empty log.
it.each([
  ['FavoriteTeam', 'FavoriteTeam'],
  ['eventalert', ''],
  ['', ''],
])('stores and logs nothing for the topic "%s"', async (NotificationTopic, topic) => {
  expect(await receive({ ...alertData, NotificationTopic })).toBe(topic)
  expect(await alertTable.all(db)).toEqual([])
  expect(log.error).not.toHaveBeenCalled()
})

// The first row has two faults and expects the id's, because the id is checked first. Number would
// read "1e3" as 1000 and " " as 0, so the digits are tested as text. 9007199254740993 is 2^53 + 1,
// which a number can't hold exactly. 30 February must be refused, not moved into March.
it.each<readonly [Record<string, string>, string]>([
  [{ AlertId: '', ActivationDateTime: '' }, 'AlertId missing'],
  [{ ActivationDateTime: '' }, 'ActivationDateTime missing'],
  [{ DeActivationDateTime: '' }, 'DeActivationDateTime missing'],
  ...['0', '-5', '1.5', '1e3', ' ', '9007199254740993'].map((AlertId) => [{ AlertId }, 'AlertId invalid'] as const),
  [{ ActivationDateTime: 'amanhã' }, 'ActivationDateTime invalid'],
  [{ DeActivationDateTime: '2026-02-30T12:00:00Z' }, 'DeActivationDateTime invalid'],
])('drops an alert with %o', async (fault, reason) => {
  expect(await receive({ ...alertData, ...fault })).toBe('')
  expect(await alertTable.all(db)).toEqual([])
  expect(log.error).toHaveBeenCalledWith('Notification', reason)
})

it('names no topic when the alert could not be stored', async () => {
  // The message itself is valid here, so the failure comes from the transaction and still reaches
  // the caller as a result, not as an exception.
  database.failWrites(/LocalAlert/)
  expect(await receive(alertData)).toBe('')
  expect(log.error).toHaveBeenCalledWith('Notification', 'disk I/O error')
})
