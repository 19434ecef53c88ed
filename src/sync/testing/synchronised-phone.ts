/*
 * Gives the tests a phone whose synchronisation runs through the real dispatcher against a test
 * back end. `useSynchronisedPhone` registers its hook when called, so it belongs at the top of a
 * test file, before the tests run.
 */
import { beforeEach } from 'vitest'
import { db, transaction } from '@/platform/database/database'
import { FirebaseRegistrationId_Set } from '@/sync/device-data'
import { OfflineDataSync_BySyncUnit } from '@/sync/dispatch'
import * as endpoints from '@/sync/sync-endpoints'
import { GetSyncProperties } from '@/sync/sync-properties'
import type { SyncUnit } from '@/sync/sync-unit'
import { useDatabase } from '@/testing/database'
import { useService } from '@/tickets/operations/testing/service'

/**
 * `satisfies` makes a unit without a path a type error. The names differ in places: `OnAppResume`
 * leads to the action that judges tickets.
 */
export const paths = {
  Splash: endpoints.Server_SyncOnSplash.path,
  PlusScreen: endpoints.Server_SyncOnPlusScreen.path,
  HomeScreen: endpoints.Server_SyncOnHomepage.path,
  NotificationScreen: endpoints.Server_SyncOnNotificationScreen.path,
  TeamFavoritesChanges: endpoints.ServerSync_OnTeamFavoritesChanges.path,
  EventSubscriptionsChanges: endpoints.ServerSync_OnEventSubscriptionsChanges.path,
  OnAppResume: endpoints.ServerSync_LocalTickets.path,
} satisfies Record<SyncUnit, string>

export const sync = (unit: SyncUnit) => OfflineDataSync_BySyncUnit(unit)
export const syncTimes = () => GetSyncProperties(db)

/** A new installation with a push token, and its back end. */
export function useSynchronisedPhone() {
  const database = useDatabase()
  const backend = useService()

  // Without a token the units for changes send nothing, so each test begins with one.
  beforeEach(() => transaction((tx) => FirebaseRegistrationId_Set('token', tx)))

  return {
    database,
    backend,
    // Gives undefined as long as there has been no request.
    lastInputs: async () => (await backend.requests()).at(-1)?.inputs,
    /** The unit's next answer has these outputs in place of its own. */
    answerNext: (unit: SyncUnit, outputs: Record<string, unknown>) =>
      backend.endpoint({ path: paths[unit], mode: 'answer', outputs, times: 1 }),
  }
}
