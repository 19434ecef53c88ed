/*
 * Runs the synchronisation of favourite teams and event alerts against a test database and back
 * end, and compares three views after each run: the stored rows, what the app shows, and what the
 * server has. The first group puts both kinds through the same cases, once by their own unit and
 * once by `Splash`, which reports both together. The later groups deal with the size of a report,
 * a server that no longer knows the phone, and the lists that come back at a start. In the tables,
 * small numbers stand for ids. A row with `false` is a removal that has not been reported yet.
 */
import { describe, expect, it } from 'vitest'
import { TeamFavorite_Str } from '@/communications/device-records'
import { alertMarks } from '@/events/preferences/alert-marks'
import { favouriteTeamTable } from '@/events/preferences/favourite-tables'
import { LocalTeamFavorite_CreateOrUpdateAll, GetFavoriteTeamsList } from '@/events/preferences/favourite-teams'
import {
  addTeam,
  removeTeam,
  storedSubscriptions,
  storedTeams,
  switchAlert,
} from '@/events/preferences/testing/preferences'
import { db, transaction } from '@/platform/database/database'
import { CommunicationException } from '@/platform/exceptions'
import { setNow } from '@/platform/time/clock'
import { addMinutes } from '@/platform/time/instant'
import { usePhone } from '@/testing/simulator'
import { useZone } from '@/testing/zone'
import { duringNextReply, MORNING } from '@/tickets/operations/testing/service'
import { CheckIfIdIsFavorite } from '@/util/id-lists'
import { FirebaseRegistrationId_Set } from './device-data'
import { paths, sync, syncTimes, useSynchronisedPhone } from './testing/synchronised-phone'

const { database, backend, lastInputs, answerNext } = useSynchronisedPhone()

// The first five of each are known to the server, and the events are tomorrow.
const team = (n: number) => `T${1000 + n}`
/**
 * An event's id is a number, so `event(1)` is 26122701, while a team's id is a text such as
 * `T1001`. Hence the two kinds of id record in the requests.
 */
const event = (n: number) => 26122700 + n
/**
 * Looks at the first device in the back end's list. With an empty list this is undefined, so the
 * readers below use `?.`.
 */
const device = async () => (await backend.devices())[0]
/**
 * Minutes count from `MORNING`, not from the previous call, and a negative number puts the phone's
 * clock behind.
 */
const later = (minutes: number) => setNow(addMinutes(MORNING, minutes))

// Both kinds, with small numbers standing for their ids.
const teams = {
  id: team,
  turn: (n: number, on: boolean) => (on ? addTeam(team(n)) : removeTeam(team(n))),
  rows: storedTeams,
  // Reads the list that the app keeps at hand, without touching the database, so a list that lags
  // behind the table makes the tests fail.
  isShown: (n: number) => CheckIfIdIsFavorite({ FavoriteIdList: GetFavoriteTeamsList(), Id: team(n) }),
  atServer: async () => (await device())?.favouriteTeams,
}
const alerts = {
  id: event,
  turn: (n: number, on: boolean) => switchAlert(event(n), on),
  rows: storedSubscriptions,
  isShown: (n: number) => alertMarks.has(event(n)),
  atServer: async () => (await device())?.eventAlerts,
}

// Each kind runs by its own unit and by `Splash`, because a start gathers and settles the same
// changes by another route.
describe.each([
  ['favourite teams', 'TeamFavoritesChanges', teams],
  ['favourite teams', 'Splash', teams],
  ['event alerts', 'EventSubscriptionsChanges', alerts],
  ['event alerts', 'Splash', alerts],
] as const)('%s by the unit %s', (_, unit, kind) => {
  // Turns on first, then off, one after the other, so a number in both lists ends up off:
  // `change([1, 2, 3], [3])` leaves 1 and 2 on and 3 as a removal.
  async function change(on: number[], off: number[] = []) {
    for (const n of on) await kind.turn(n, true)
    for (const n of off) await kind.turn(n, false)
  }

  // Tries the numbers in rising order, so the numbers expected of it must be given in rising order
  // too.
  const shown = () => [1, 2, 3, 4, 5].filter(kind.isShown)

  // Demands exactly these rows, each `true`, so a leftover row with `false` fails the test as
  // well: no removal may still be waiting. The server's ids are compared as sets, because their
  // order doesn't matter.
  async function expectBothToHave(...numbers: number[]) {
    const ids = numbers.map((n) => kind.id(n))
    expect(await kind.rows()).toEqual(Object.fromEntries(ids.map((id) => [id, true])))
    expect(shown()).toEqual(numbers)
    expect(new Set<unknown>(await kind.atServer())).toEqual(new Set(ids))
  }

  // The three numbers are the minutes at the first changes, at the later changes and at the second
  // run. In the last case the first run is at minute 60 and the later changes at minute 1, so by
  // the bare clock they would look older than the report before them and never be sent.
  it.each([
    ['in step, all in one second', 'Europe/Lisbon', [0, 0, 0]],
    ['in the Azores', 'Atlantic/Azores', [1, 2, 3]],
    ['an hour ahead', 'Europe/Lisbon', [60, 61, 62]],
    ['an hour behind', 'Europe/Lisbon', [-60, -59, -58]],
    ['ahead and then put right', 'Europe/Lisbon', [60, 1, 90]],
  ] as const)('agree after a first and a later run, with a clock %s', async (_, zone, [first, changing, second]) => {
    await useZone(zone)
    later(first)
    // Number 3 comes and goes before the server has heard of it, so the first report already has a
    // removal to settle.
    await change([1, 2, 3], [3])
    await sync(unit)
    await expectBothToHave(1, 2)

    later(changing)
    await change([4], [1])
    later(second)
    await sync(unit)
    await expectBothToHave(2, 4)
  })

  it.each(['first', 'later'])('keep what the user does during a %s run, and report it with the next', async (run) => {
    if (run === 'later') await sync(unit)
    await change([1, 2, 3], [3])
    // These changes fall between gathering the report and settling it. The report holds the
    // removal of 3 and the addition of 1, and the user reverses both meanwhile. Settling must
    // neither delete the new 3 nor mark the removal of 1 as reported.
    duringNextReply(() => change([3, 4], [1]))

    await sync(unit)
    // The server isn't compared yet, since it learns of the changes made during the reply from the
    // next run.
    expect(shown()).toEqual([2, 3, 4])

    await sync(unit)
    await expectBothToHave(2, 3, 4)
  })

  // The last case breaks the writing of the times, which comes after other writes of the same
  // transaction, so those have to be undone with it.
  it.each([
    ['the server', () => backend.endpoint({ path: paths[unit], mode: 'fail', times: 1 }), CommunicationException],
    ['the reply', () => backend.endpoint({ path: paths[unit], mode: 'broken', times: 1 }), CommunicationException],
    ['the last write', () => database.failWrites(/SyncProperties/), 'disk I/O error'],
  ])('stay pending when %s fails', async (_, fail, failure) => {
    await change([1, 2])
    await sync(unit)
    await change([3], [1])
    // Taken with an addition and a removal pending. A failed run must leave both the rows and the
    // times like this, or the next run would miss something.
    const before = [await kind.rows(), await syncTimes()]

    await fail()
    await expect(sync(unit)).rejects.toThrow(failure)
    expect([await kind.rows(), await syncTimes()]).toEqual(before)

    // Without a pattern no write fails any more. The failures of the endpoint end by themselves,
    // after one request.
    database.failWrites()
    await sync(unit)
    await expectBothToHave(2, 3)
  })
})

it('reports only what has changed since the last report, also within its second', async () => {
  await addTeam(team(1))
  await sync('TeamFavoritesChanges')
  await addTeam(team(2))
  await sync('TeamFavoritesChanges')

  // `team(1)` is missing because the first report covered it, although both additions may carry
  // the same second.
  expect(await lastInputs()).toEqual({
    DeviceId: 0,
    HardwareDeviceId: 'test-phone',
    TeamIdList_ToAdd: [{ Text: team(2) }],
    TeamIdList_ToDelete: [],
  })
})

it('keeps the changes for the next start while there is no push token', async () => {
  // Replaces the token that is set before each test. Without one the two change units send no
  // request at all, whereas a start does send, and takes the waiting changes of both kinds along.
  await transaction((tx) => FirebaseRegistrationId_Set('', tx))
  await Promise.all([addTeam(team(1)), switchAlert(event(1), true)])

  await sync('TeamFavoritesChanges')
  await sync('EventSubscriptionsChanges')
  expect(await backend.requests()).toEqual([])

  await sync('Splash')
  expect(await device()).toMatchObject({ favouriteTeams: [team(1)], eventAlerts: [event(1)] })
})

// A portion holds at most 999 ids, so 1200 teams make portions of 999 and 201.
it.each(['TeamFavoritesChanges', 'Splash'] as const)('%s sends more than 999 changes in portions', async (unit) => {
  const list = Array.from({ length: 1200 }, (_, n) => TeamFavorite_Str({ GlobalId: team(n) }))
  await transaction((tx) => LocalTeamFavorite_CreateOrUpdateAll({ LocalTeamFavoriteStrList: list, Began: MORNING }, tx))

  await sync(unit)

  const portions = (await backend.requests()).map(({ inputs }) => inputs.TeamIdList_ToAdd as unknown[])
  // A start sends the further portions ahead and the first one with its own request, so the sizes
  // can arrive as 201 and 999. Sorting makes the order irrelevant for both units.
  expect(portions.map((portion) => portion.length).sort()).toEqual([201, 999])
  expect(new Set(portions.flat())).toEqual(new Set(list.map((item) => ({ Text: item.GlobalId }))))
})

describe('a server without the record of the phone', () => {
  // After the reset the clock has to be stopped at `MORNING` again, to keep the server's time
  // fixed for the rest of the test.
  async function loseRecord() {
    await backend.reset()
    await backend.clock({ now: MORNING, stopped: true })
  }

  // The request does reach the server; what gets lost is the reply. The server has then noted the
  // phone, and won't call the next start a first one.
  async function startWithoutReply() {
    duringNextReply(() => Promise.reject(new TypeError('Failed to fetch')))
    await expect(sync('Splash')).rejects.toThrow(CommunicationException)
  }

  // The failure is arranged while the first reply is on its way, so it hits the second request,
  // with which the same start sends everything again. The times have been set back by then, so the
  // following start can still make up for it.
  async function startThatFailsToResend() {
    duringNextReply(() => backend.endpoint({ path: paths.Splash, mode: 'fail', times: 1 }))
    await expect(sync('Splash')).rejects.toThrow(CommunicationException)
  }

  it.each([
    ['it has lost it', [loseRecord]],
    ['it has lost it and the first try fails', [loseRecord, startThatFailsToResend]],
    ['the phone has a new id and the first reply is lost', [() => usePhone({ hardwareId: 'new' }), startWithoutReply]],
  ])('gets all favourites and alerts back at the start when %s', async (_, mishaps) => {
    // This start gives the alerts a last time. Without one the phone would count as new, and the
    // loss of its record couldn't be noticed.
    await sync('Splash')
    for (const kind of [teams, alerts]) await Promise.all([kind.turn(1, true), kind.turn(2, true)])
    await sync('TeamFavoritesChanges')
    await sync('EventSubscriptionsChanges')
    // Now 1 is long reported, while the removal of 2 and the addition of 3 are pending. A report
    // of the latest changes alone would leave the server without 1.
    for (const kind of [teams, alerts]) await Promise.all([kind.turn(2, false), kind.turn(3, true)])
    for (const mishap of mishaps) await mishap()

    await sync('Splash')
    // A phone with a new hardware id is a further device at the server, so the last one is the one
    // to look at.
    const { favouriteTeams, eventAlerts } = (await backend.devices()).at(-1) ?? {}
    expect(new Set(favouriteTeams)).toEqual(new Set([team(1), team(3)]))
    expect(new Set(eventAlerts)).toEqual(new Set([event(1), event(3)]))

    // Once everything has been sent again, a start is back to a single request. More than one
    // would mean that the loss is still being detected.
    const asked = (await backend.requests()).length
    await sync('Splash')
    expect(await backend.requests()).toHaveLength(asked + 1)
    expect(await storedSubscriptions()).toEqual({ [event(1)]: true, [event(3)]: true })
  })
})

describe('at the start', () => {
  it('a new installation gets back the favourites and alerts that the server has for the phone', async () => {
    await answerNext('Splash', {
      SyncFavoriteTeams: { LocalTeamFavoriteList: [{ GlobalId: team(1), Label: 'Lagoa', ModalityId: 'football' }] },
      SyncEventSubscription: { LocalEventSubscriptionList: [{ EventExternalId: event(1) }] },
    })
    await sync('Splash')

    expect(await favouriteTeamTable.all(db)).toMatchObject([{ Label: 'Lagoa', ModalityId: 'football' }])
    expect([teams.isShown(1), alerts.isShown(1)]).toEqual([true, true])
  })

  it('the alert of an event that has begun goes, but only by a whole list', async () => {
    const today = 26122600
    await Promise.all([switchAlert(today, true), switchAlert(event(1), true)])
    // The alerts have to be reported first, because those in the report under way are spared
    // whatever the server lists.
    await sync('Splash')
    await sync('EventSubscriptionsChanges')
    await backend.clock({ forwardMinutes: 6 * 60 })

    // Neither an empty list nor one with an empty entry counts as whole, so no alert is removed on
    // its account.
    for (const LocalEventSubscriptionList of [[], [null]]) {
      await answerNext('Splash', { SyncEventSubscription: { LocalEventSubscriptionList } })
      await sync('Splash')
      expect(await storedSubscriptions()).toEqual({ [today]: true, [event(1)]: true })
    }

    // Here the server answers with its own list. Six hours on, that no longer has today's event,
    // so its alert goes.
    await sync('Splash')
    expect(await storedSubscriptions()).toEqual({ [event(1)]: true })
  })

  it('an alert whose report had failed stays, also when the server lists its alerts before it takes new ones', async () => {
    await switchAlert(event(1), true)
    await sync('Splash')
    await switchAlert(event(2), true)
    await backend.endpoint({ path: paths.EventSubscriptionsChanges, mode: 'fail', times: 1 })
    await expect(sync('EventSubscriptionsChanges')).rejects.toThrow(CommunicationException)

    // The list names event 1 alone, while the same request reports event 2. Taken literally it
    // would remove the alert that the server is just being told of.
    const LocalEventSubscriptionList = [{ EventExternalId: event(1) }]
    await answerNext('Splash', { SyncEventSubscription: { LocalEventSubscriptionList } })
    await sync('Splash')
    expect(await storedSubscriptions()).toEqual({ [event(1)]: true, [event(2)]: true })
  })

  it('a removal stays pending when its data set has failed', async () => {
    await Promise.all([addTeam(team(1)), removeTeam(team(1)), switchAlert(event(1), false)])
    // Data sets without success are not settled, so the rows with `false` remain and go out again
    // with the next report.
    await answerNext('Splash', { SyncFavoriteTeams: { Success: false }, SyncEventSubscription: { Success: false } })
    await sync('Splash')

    expect([await storedTeams(), await storedSubscriptions()]).toEqual([{ [team(1)]: false }, { [event(1)]: false }])
  })
})
