/*
 * Drives the synchronisation endpoints through a test client: device registration, favourites and
 * event alerts, the start, ticket checks, sample alerts and questions. The start helper sends a
 * hardware id with optional inputs and reads typed records, while raw calls show the answer as
 * sent. Tests build their state by earlier calls, so the order of calls within a test matters.
 * Device numbers are expected to begin at 1 again in each test.
 */
import { describe, expect, it } from 'vitest'
import { LongInteger, Text } from '@/platform/records/kinds'
import {
  SyncAlerts,
  SyncEventSubscription,
  SyncFAQs,
  SyncFavoriteTeams,
  SyncModalities,
  SyncMultipleBetType,
  SyncTicketType,
} from '@/sync/data-set-records'
import { SyncTicket_Out } from '@/sync/ticket-records'
import { NOON, useClient } from '../testing/client'

const backend = useClient()

const LAGOA = 'T0101'
const SERRA_ALTA = 'T0103'
/**
 * The digits are year, month, day and place: 26122699 is place 99 on 26 December 2026, and
 * 26122799 is the same place a day later.
 */
const TONIGHT = 26122699
const TOMORROW = 26122799

const teams = (...ids: string[]) => ids.map((id) => ({ Text: id }))
const events = (...ids: number[]) => ids.map((id) => ({ LongInteger: id }))

const start = (HardwareDeviceId: string, inputs: object = {}) =>
  backend.call(
    'SyncOnSplash',
    { DeviceData: { HardwareDeviceId }, ...inputs },
    {
      SyncModalities,
      SyncTicketType,
      SyncMultipleBetType,
      SyncFavoriteTeams,
      SyncEventSubscription,
      SyncTicket_Out,
      DeviceId: LongInteger,
      BetradarEventStatisticsURL: Text,
    },
  )

describe('devices', () => {
  it('numbers them by hardware id, and keeps what a call leaves empty', async () => {
    const register = async (HardwareDeviceId: string, DevicePlatformId = 0) =>
      (await backend.raw('ActionCreateOrUpdate_Device', { DeviceData: { HardwareDeviceId, DevicePlatformId } }))
        .DeviceId

    // The empty hardware id gets 0 and uses up no number, so 'b' is 2. The second call for 'a'
    // finds device 1 again.
    expect([await register('a', 2), await register(''), await register('b'), await register('a')]).toEqual([1, 0, 2, 1])
    // That second call sent platform 0, which counts as empty and leaves the stored 2 in place.
    expect((await backend.devices()).map(({ platform }) => platform)).toEqual([2, 0])
  })

  it("gives nothing away for another device's number", async () => {
    await start('a', { TeamIdList_ToAdd: teams(LAGOA) })
    // The call carries the number of 'a' but the hardware id of 'b'. The hardware id decides, so
    // 'a' must keep its favourite.
    await backend.raw('OnTeamFavoritesChanges', {
      HardwareDeviceId: 'b',
      DeviceId: 1,
      TeamIdList_ToDelete: teams(LAGOA),
    })

    expect(await start('b', { DeviceId_In: 1 })).toMatchObject({
      DeviceId: 2,
      SyncFavoriteTeams: { LocalTeamFavoriteList: [] },
    })
    expect((await start('a')).SyncFavoriteTeams.LocalTeamFavoriteList).toEqual([
      { GlobalId: LAGOA, Label: 'Lagoa', ModalityId: 'football' },
    ])
  })

  it('deletes first, adds once and passes over unknown ids', async () => {
    await start('a', { TeamIdList_ToAdd: teams(LAGOA, SERRA_ALTA), EventExternalIdList_ToAdd: events(TONIGHT) })
    // Lagoa stands in both lists and survives only because deletion comes first; the other order
    // would leave no favourites. Its repetition in the additions must not give two entries.
    await backend.raw('OnTeamFavoritesChanges', {
      HardwareDeviceId: 'a',
      TeamIdList_ToAdd: teams(LAGOA, LAGOA, 'T9999'),
      TeamIdList_ToDelete: teams(LAGOA, SERRA_ALTA, 'T9999'),
    })
    // No event has the external id 5, so only tomorrow's event is added.
    await backend.raw('OnEventSubscriptionsChanges', {
      HardwareDeviceId: 'a',
      EventExternalIdList_ToAdd: events(TOMORROW, 5),
      EventExternalIdList_ToDelete: events(TONIGHT),
    })

    expect(await backend.devices()).toMatchObject([{ favouriteTeams: [LAGOA], eventAlerts: [TOMORROW] }])
  })

  it('takes no changes without a hardware id', async () => {
    await expect(backend.raw('OnTeamFavoritesChanges')).rejects.toThrow(/^400/)
    await expect(backend.raw('OnEventSubscriptionsChanges')).rejects.toThrow(/^400/)
    // The start does not reject a missing hardware id as the change calls do. It marks the two
    // device lists as failed, still sends the catalogues, and registers nothing.
    expect(await start('', { TeamIdList_ToAdd: teams(LAGOA) })).toMatchObject({
      DeviceId: 0,
      SyncFavoriteTeams: { Success: false, New_SyncOn: NOON },
      SyncEventSubscription: { Success: false },
      SyncModalities: { Success: true },
    })
    expect(await backend.devices()).toEqual([])
  })
})

describe('the start', () => {
  it('sends each catalogue until its own time has come back', async () => {
    const counts = async (times: object) => {
      const answer = await start('a', times)
      return [
        answer.SyncModalities.LocalModalitiesList_Updated.length,
        answer.SyncTicketType.LocalTicketTypeList_Updated.length,
        answer.SyncMultipleBetType.LocalMultipleBetTypeList_Updated.length,
      ]
    }

    // Each time holds back its own catalogue alone: here the modalities are up to date, while all
    // 3 ticket types and 6 multiple bet types still come.
    expect(await counts({ ModalitiesLastSyncOn: NOON })).toEqual([0, 3, 6])
    expect(await counts({ TicketTypeLastSyncOn: NOON })).toEqual([16, 0, 6])
    expect(await counts({ MultipleBetTypeLastSyncOn: NOON })).toEqual([16, 3, 0])
  })

  it("calls it a first synchronisation when either side has never had the device's alerts", async () => {
    const isFirst = async (inputs: object) => (await start('a', inputs)).SyncEventSubscription.IsFirstSync
    const known = { EventSubscriptionsLastSyncOn: NOON }
    await backend.raw('ActionCreateOrUpdate_Device', { DeviceData: { HardwareDeviceId: 'a' } })

    // The first call is a first synchronisation although it sends a time, because registration
    // alone gave the device no alerts. The second is not, and the third is again, because it sends
    // no time. The calls are awaited one by one, and the result depends on that order.
    expect([await isFirst(known), await isFirst(known), await isFirst({})]).toEqual([true, false, true])
  })

  it('leaves out the alerts of events that have begun', async () => {
    await start('a', { EventExternalIdList_ToAdd: events(TONIGHT, TOMORROW) })
    // Tonight's event starts at exactly 20:00 UTC, so an event counts as begun from its first
    // second.
    await backend.clock({ now: '2026-12-26T20:00:00Z' })

    expect((await start('a')).SyncEventSubscription.LocalEventSubscriptionList).toEqual([{ EventExternalId: TOMORROW }])
  })

  it('names a statistics page that opens', async () => {
    const page = await fetch(`${(await start('a')).BetradarEventStatisticsURL}26122698`)

    expect(await page.text()).toMatch(/Estatísticas.*26122698/s)
  })
})

it('lists a ticket as invalid only for an outcome that is gone, or on request for a closed sale', async () => {
  // Ticket 1 has no outcomes and so nothing to lose. Ticket 2 holds a suspended event and a hidden
  // outcome, which both still exist. Ticket 3 is for yesterday's event, still known but closed for
  // sale, so only the strict call lists it. Ticket 4 has one good outcome and one that is gone,
  // and a single lost outcome is enough.
  const SyncTicket_InList = [
    { LocalTicketId: 1, OutcomesGlobalId_List: '' },
    { LocalTicketId: 2, OutcomesGlobalId_List: 'O261226830101,O261226840102' },
    { LocalTicketId: 3, OutcomesGlobalId_List: 'O261225990101' },
    {
      LocalTicketId: 4,
      OutcomesGlobalId_List: 'O261226990101,O261224990101',
      IsQRCodeGenerated: true,
      IsSelected: false,
    },
  ]
  const strict = await backend.call(
    'ActionServerSync_LocalTickets',
    { SyncTicket_InList, IsToValidateRetailSaleDateTime: true },
    { SyncTicket_Out },
  )

  expect((await start('a', { SyncTicket_InList })).SyncTicket_Out).toMatchObject({
    AtLeastOneInvalidTicket: true,
    SyncTicket_Record_List: [{ LocalTicketId: 4, IsQRCodeGenerated: true, IsSelected: false }],
  })
  expect(strict.SyncTicket_Out.SyncTicket_Record_List.map(({ LocalTicketId }) => LocalTicketId)).toEqual([3, 4])
})

describe('alerts', () => {
  // Gives two lists of ids: the alerts to store and the alerts to delete.
  async function changesSince(AlertsLastSyncOn?: string, screen = 'Homepage') {
    const answer = await backend.call(`SyncOn${screen}`, { AlertsLastSyncOn }, { SyncAlerts })
    return [answer.SyncAlerts.LocalAlertList.map(({ AlertId }) => AlertId), answer.SyncAlerts.DeletedAlertList]
  }

  it('sends the samples once a day', async () => {
    expect(await changesSince()).toEqual([[501, 502, 503, 504, 505], []])
    expect(await changesSince(NOON, 'NotificationScreen')).toEqual([[], []])

    // A device that synchronised at noon gets nothing more that day, but past midnight the same
    // five samples count as changed again.
    await backend.clock({ now: '2026-12-27T00:00:00Z' })
    expect(await changesSince(NOON)).toEqual([[501, 502, 503, 504, 505], []])
  })

  it('brings what changed in the very second of the last synchronisation, unless it has ended', async () => {
    const alert = { Title: 'Novo', ActivationDateTime: NOON, DeActivationDateTime: '2026-12-27T12:00:00Z' }
    await backend.alert({ AlertId: 600, ...alert, Richtext: '<p>Texto</p>' })
    // This alert ended before noon, so it is neither sent as a row nor reported as deleted.
    await backend.alert({ AlertId: 502, ...alert, DeActivationDateTime: '2026-12-26T11:00:00Z' })
    await backend.alert({ AlertId: 501, deleted: true })

    expect(await changesSince(NOON)).toEqual([[600], [501]])
    expect(await backend.raw('GetRichtext', { AlertId: 600 })).toEqual({ Richtext: '<p>Texto</p>' })
    expect(await backend.raw('GetRichtext', { AlertId: 501 })).toEqual({ Richtext: '' })
  })
})

it('sends the questions once, and has an answer for each', async () => {
  const first = (await backend.call('SyncOnPlusScreen', {}, { SyncFAQs })).SyncFAQs
  const second = (await backend.call('SyncOnPlusScreen', { FAQsLastSyncOn: first.New_SyncOn }, { SyncFAQs })).SyncFAQs

  expect(first.LocalFAQList).toHaveLength(32)
  expect(first.FAQIdWithKeywordUpdateList).toEqual(first.LocalFAQList.map(({ Id }) => Id))
  expect(first.LocalFAQKeywordList[0]).toEqual({ Id: 1001, InformationItemId: 101, Keyword: 'aposta' })
  // Sending back the time of the first answer must give an otherwise empty record, or the
  // questions would travel again on each visit.
  expect(second).toEqual(SyncFAQs({ New_SyncOn: first.New_SyncOn }))
  for (const { Id, Title } of first.LocalFAQList) {
    expect(await backend.raw('ById/DataActionGetInformationItem', { InformationItemId: Id })).toMatchObject({
      InformationItem: { InformationItemTypeId: 'FAQ', Title, Richtext: expect.stringMatching(/^<p>.+<\/p>$/) },
    })
  }
})
