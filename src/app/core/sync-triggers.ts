import { databaseOpened } from '@/platform/database/database'
import { syncRunner } from '@/platform/sync-runner'
import { SyncUnit } from '@/sync/sync-unit'

export function OfflineDataSyncConfiguration() {
  return {
    SyncOnOnline: false,
    SyncOnLogin: false,
    SyncOnResume: false,
    RetryOnError: false,
    RetryIntervalInSeconds: 30,
  } as const
}

/** The one runner of this run. */
export const runner = syncRunner(OfflineDataSync, OfflineDataSyncConfiguration())

/** Returns at once. The outcome reaches the page then shown, as its layout's `OnSyncComplete` or `OnSyncError`. */
export function TriggerOfflineDataSync(request: { SyncUnit: SyncUnit; DiscardPendingSyncUnits?: boolean }): void {
  runner.request(request.SyncUnit, request.DiscardPendingSyncUnits)
}

export function TriggerFavoriteTeamsSync(): void {
  TriggerOfflineDataSync({ SyncUnit: SyncUnit.TeamFavoritesChanges })
}

async function OfflineDataSync(unit: SyncUnit) {
  const [{ OfflineDataSync_BySyncUnit }] = await Promise.all([import('@/sync/dispatch'), databaseOpened])
  await OfflineDataSync_BySyncUnit(unit)
}
