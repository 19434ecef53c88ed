/*
 * Covers what a start does besides favourites and alerts: it fills and updates the catalogues of
 * sports, ticket types and systems, stores the times of the data sets and tells the server about
 * the phone. Most tests make one ordinary start to fill the tables, change the back end or the
 * phone, and start again. What the phone has stored is then read from the tables, and what it has
 * sent from the inputs of the last request.
 */
import { expect, it, vi } from 'vitest'
import { modalityTable } from '@/events/preferences/modality-table'
import { db, transaction } from '@/platform/database/database'
import { log } from '@/platform/log'
import { setNow } from '@/platform/time/clock'
import { addMinutes, NO_INSTANT } from '@/platform/time/instant'
import { usePhone } from '@/testing/simulator'
import { MORNING } from '@/tickets/operations/testing/service'
import { multipleBetTypeTable, ticketTypeTable } from '@/tickets/store/bet-type-tables'
import { LocalProperty_GetValue } from '@/util/configuration'
import { FirebaseRegistrationId_Set } from './device-data'
import { syncPropertiesTable } from './sync-properties-table'
import { sync, syncTimes, useSynchronisedPhone } from './testing/synchronised-phone'

const { database, backend, lastInputs, answerNext } = useSynchronisedPhone()

/**
 * Differs from `MORNING`, so a stored time tells whether a catalogue was taken at the first start
 * or at the second.
 */
const NEXT_START = addMinutes(MORNING, 10)

const catalogues = async () => ({
  sports: (await modalityTable.all(db)).map((row) => row.Id),
  types: (await ticketTypeTable.all(db)).map((row) => row.TicketTypeId),
  systems: (await multipleBetTypeTable.all(db)).map((row) => row.MultipleBetTypeId),
})

/**
 * Prepares an answer in which tennis is both deleted and updated, then starts with it. The system
 * to delete is read from the table, so a first start must have filled that. `sports` is spread
 * last and can therefore override the outcome, for example with `Success: false`.
 */
async function startWithChanges(sports: object = {}) {
  const [system] = (await catalogues()).systems
  await backend.clock({ now: NEXT_START, stopped: true })
  await answerNext('Splash', {
    SyncModalities: {
      ModalitiesList_Deleted: ['rugby', 'tennis'],
      LocalModalitiesList_Updated: [{ Id: 'tennis', Label: 'Ténis e padel', Order: 1 }],
      ...sports,
    },
    SyncTicketType: { TicketType_Deleted: ['multiple'] },
    SyncMultipleBetType: { MultipleBetTypeList_Deleted: [system] },
  })
  await sync('Splash')
}

it('fills a new installation; preferences go by the phone’s clock, the rest by the server’s', async () => {
  const ahead = addMinutes(MORNING, 90)
  // With the phone 90 minutes ahead of the server, each stored time shows from which of the two
  // clocks it came.
  setNow(ahead)
  await sync('Splash')

  const { sports, types, systems } = await catalogues()
  expect([sports.length, types.length, systems.length > 0]).toEqual([16, 3, true])
  expect(await LocalProperty_GetValue('BetradarLiveScoreURL', db)).toContain('/sample/live')
  expect(await LocalProperty_GetValue('BetradarEventStatisticsURL', db)).toContain('/sample/statistics/')

  const times = {
    ModalitiesLastSyncOn: MORNING,
    TicketTypeLastSyncOn: MORNING,
    MultipleBetTypeLastSyncOn: MORNING,
    TeamFavoritesLastSyncOn: ahead,
    EventSubscriptionsLastSyncOn: ahead,
  }
  // Reopening shows that the times sent by the second start come from the stored database.
  await database.reopen()
  await sync('Splash')
  expect(await lastInputs()).toMatchObject({ ...times, DeviceId_In: 1 })
  // The expected list has a single entry: the second start must update the row, not add another.
  // Times that a start doesn't deal with remain "none".
  expect(await syncPropertiesTable.all(db)).toMatchObject([
    { FAQsLastSyncOn: NO_INSTANT, AlertsLastSyncOn: NO_INSTANT },
  ])
})

it('applies the changes of the catalogues at a later start, deletions first', async () => {
  await sync('Splash')
  const before = await catalogues()
  await startWithChanges()

  const { sports, types, systems } = await catalogues()
  // Rugby alone is gone. Tennis was in both lists and is still there with its new label; deleting
  // after updating would have lost it.
  expect(before.sports.filter((id) => !sports.includes(id))).toEqual(['rugby'])
  expect(await modalityTable.get('tennis', db)).toMatchObject({ Label: 'Ténis e padel' })
  expect([types, systems]).toEqual([['simple', 'combined'], before.systems.slice(1)])
})

// A failure reported by the server is not logged, one in the phone's database is. With `undefined`
// as the pattern, no write fails.
it.each([
  ['the server', { Success: false }, undefined, []],
  ['the phone', {}, /INTO "LocalModality"/, ['SyncModalities.SyncModalities']],
])('keeps the old sports and their time when they fail on %s, and goes on', async (_, sports, failing, logged) => {
  const errors = vi.spyOn(log, 'error').mockReturnValue()
  const traces = vi.spyOn(log, 'trace').mockReturnValue()
  await sync('Splash')
  const before = await modalityTable.all(db)

  database.failWrites(failing)
  await startWithChanges(sports)

  expect(await modalityTable.all(db)).toEqual(before)
  // Each catalogue stands by itself: the failed one keeps its old time and is asked for again from
  // there, while the two others move on to the new start.
  expect(await syncTimes()).toMatchObject({
    ModalitiesLastSyncOn: MORNING,
    TicketTypeLastSyncOn: NEXT_START,
    MultipleBetTypeLastSyncOn: NEXT_START,
  })
  expect(errors.mock.calls.map(([source]) => source)).toEqual(logged)
  expect(traces.mock.calls).toEqual(logged.map((source) => [source, expect.stringContaining('(DatabaseException)')]))
})

// The last column lists the hardware id, the platform's number, the push token and the phone's
// number at the server. The first start has stored number 1, yet it is sent only in the case where
// nothing is missing; otherwise 0 goes out.
it.each([
  ['everything', { platform: 'iOS' }, 'token', ['test-phone', 2, 'token', 1]],
  ['no push token', { platform: 'android' }, '', ['test-phone', 1, '', 0]],
  ['an unknown platform', { platform: 'web' }, 'token', ['test-phone', 0, '', 0]],
  ['no hardware id', { hardwareId: '' }, 'token', ['', 0, '', 0]],
  ['no bridge', { missing: ['bridge' as const] }, 'token', ['', 0, '', 0]],
])('starts on a phone with %s, and tells as much of it as is known', async (_, setup, token, sent) => {
  await sync('Splash')
  usePhone(setup)
  await transaction((tx) => FirebaseRegistrationId_Set(token, tx))
  await sync('Splash')

  const [HardwareDeviceId, DevicePlatformId, RegistrationId, DeviceId_In] = sent
  expect(await lastInputs()).toMatchObject({
    DeviceData: { HardwareDeviceId, DevicePlatformId, RegistrationId },
    DeviceId_In,
  })
})
