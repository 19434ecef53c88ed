import { databaseOpened } from '@/platform/database/database'
import { syncRunner } from '@/platform/sync-runner'
import { SyncUnit } from '@/sync/sync-unit'

/** The one runner of this run. It starts nothing by itself and retries nothing. */
export const runner = syncRunner(OfflineDataSync)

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
