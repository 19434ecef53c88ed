import { databaseOpened } from '@/platform/database/database'
import { syncRunner } from '@/platform/sync-runner'
import type { SyncUnit } from '@/sync/sync-unit'

/** The one runner of this run. It starts nothing by itself and retries nothing. */
export const runner = syncRunner(OfflineDataSync)

/** Returns at once. The outcome reaches the page then shown, as its layout's `OnSyncComplete` or `OnSyncError`. */
export function TriggerOfflineDataSync(request: { SyncUnit: SyncUnit; DiscardPendingSyncUnits?: boolean }): void {
  runner.request(request.SyncUnit, request.DiscardPendingSyncUnits)
}

async function OfflineDataSync(unit: SyncUnit) {
  const [{ OfflineDataSync_BySyncUnit }] = await Promise.all([import('@/sync/dispatch'), databaseOpened])
  await OfflineDataSync_BySyncUnit(unit)
}
