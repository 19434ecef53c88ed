import { beforeEach } from 'vitest'
import { db, transaction } from '@/platform/database/database'
import { FirebaseRegistrationId_Set } from '@/sync/device-data'
import { OfflineDataSync_BySyncUnit } from '@/sync/dispatch'
import { GetSyncProperties } from '@/sync/sync-properties'
import type { SyncUnit } from '@/sync/sync-unit'
import { useDatabase } from '@/testing/database'
import { useService } from '@/tickets/operations/testing/service'

export const paths: Record<SyncUnit, string> = {
  Splash: 'Kstrin_MSync/ActionServer_SyncOnSplash',
  PlusScreen: 'Kstrin_MSync/ActionServer_SyncOnPlusScreen',
  HomeScreen: 'Kstrin_MSync/ActionServer_SyncOnHomepage',
  NotificationScreen: 'Kstrin_MSync/ActionServer_SyncOnNotificationScreen',
  TeamFavoritesChanges: 'Kstrin_MSync/ActionServerSync_OnTeamFavoritesChanges',
  EventSubscriptionsChanges: 'Kstrin_MSync/ActionServerSync_OnEventSubscriptionsChanges',
  OnAppResume: 'Kstrin_MSync/ActionServerSync_LocalTickets',
}

export const sync = (unit: SyncUnit) => OfflineDataSync_BySyncUnit(unit)
export const syncTimes = () => GetSyncProperties(db)

/** A new installation with a push token, and its back end. */
export function useSynchronisedPhone() {
  const database = useDatabase()
  const backend = useService()

  beforeEach(() => transaction((tx) => FirebaseRegistrationId_Set('token', tx)))

  return {
    database,
    backend,
    lastInputs: async () => (await backend.requests()).at(-1)?.inputs,
    /** The unit's next answer has these outputs in place of its own. */
    answerNext: (unit: SyncUnit, outputs: Record<string, unknown>) =>
      backend.endpoint({ path: paths[unit], mode: 'answer', outputs, times: 1 }),
  }
}
