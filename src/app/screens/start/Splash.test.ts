/*
 * Mounts the splash with navigation, synchronisation and the connection test replaced, and plays
 * the synchronisation's part by calling the handlers it gives its layout. The load's state is
 * shared by the whole app, so each test starts from a completed load and changes it to suit. What
 * counts is which screens have been opened, and when.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { applicationLoad } from '@/app/core/application-load'
import { openScreen } from '@/app/core/navigation'
import LayoutBlank from '@/app/shell/LayoutBlank.vue'
import { db, transaction } from '@/platform/database/database'
import { DatabaseException } from '@/platform/exceptions'
import { SyncUnit } from '@/sync/sync-unit'
import { useDatabase } from '@/testing/database'
import { TestConnection } from './connection-test'
import Splash from './Splash.vue'

vi.mock('@/app/core/navigation')
// Plain functions, so the reset before each test leaves them working.
vi.mock('@/app/core/sync-triggers', () => ({ TriggerOfflineDataSync() {}, runner: { listen: () => () => {} } }))
vi.mock('./connection-test')

useDatabase()
enableAutoUnmount(afterEach)

beforeEach(() => {
  // This clears recorded calls and set results alike, so the connection test needs its answer
  // again right after.
  vi.resetAllMocks()
  vi.mocked(TestConnection).mockResolvedValue(true)
  Object.assign(applicationLoad, { Completed: 0, Total: 0, RedirectURL: '/Kestrin/DefaultHome' })
})

function showSplash() {
  const layout = mount(Splash).getComponent(LayoutBlank).props()
  layout.OnSyncStart?.(SyncUnit.Splash)
  return layout
}

/** What has been opened once the queries under way have ended. */
async function opened() {
  // The second transaction also waits for queries that began while the first was waiting.
  await transaction(async () => {})
  await transaction(async () => {})
  return vi.mocked(openScreen).mock.calls.map(([screen]) => screen)
}

// A total of 0 must not end in a division by zero. Percentages are rounded down, 66.67 to 66, but
// 29 / 100 * 100 comes to 28.999999999999996 in floating point and must still show as 29.
test.each([
  [0, 0, '0%'],
  [2, 3, '66%'],
  [29, 100, '29%'],
])('%i of %i fill the bar to %s', (Completed, Total, width) => {
  Object.assign(applicationLoad, { Completed, Total })
  expect(mount(Splash).get<HTMLElement>('.loader > *').element.style.width).toBe(width)
})

test('it waits for the load and for its own unit, whatever other units do', async () => {
  const layout = showSplash()
  layout.OnSyncComplete?.(SyncUnit.HomeScreen)
  layout.OnSyncError?.({ SyncUnit: SyncUnit.HomeScreen, ErrorMessage: 'timed out' })
  expect(await opened()).toEqual([])

  // With the address emptied the load counts as unfinished, so the splash's own completed unit
  // isn't enough.
  applicationLoad.RedirectURL = ''
  layout.OnSyncComplete?.(SyncUnit.Splash)
  expect(await opened()).toEqual([])

  // The unit has already completed, so the arriving address sets the splash going. It opens
  // `Onboarding` and not the alerts, because this test has completed no first run.
  applicationLoad.RedirectURL = '/Kestrin/Alerts'
  expect(await opened()).toEqual(['Onboarding'])
})

test('after a failed connection test a completion opens nothing more', async () => {
  vi.mocked(TestConnection).mockResolvedValue(false)
  const layout = showSplash()
  await opened()
  // The failed test has already led away, and this late completion must not add a second screen.
  layout.OnSyncComplete?.(SyncUnit.Splash)
  expect(await opened()).toEqual(['AppUnavalilable'])
})

test('a configuration that cannot be read counts as a failed synchronisation', async () => {
  // The synchronisation itself completes here; it is the reading afterwards that fails.
  vi.spyOn(db, 'query').mockRejectedValue(new DatabaseException('disk I/O error'))
  showSplash().OnSyncComplete?.(SyncUnit.Splash)
  expect(await opened()).toEqual(['AppUnavalilable'])
})
