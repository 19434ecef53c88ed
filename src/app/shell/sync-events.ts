/*
 * Connects a screen's optional sync handlers to the runner, choosing one by the kind of each
 * event.
 */
import { onScopeDispose } from 'vue'
import { runner } from '@/app/core/sync-triggers'
import { detach } from '@/platform/errors'
import type { SyncEvent } from '@/platform/sync-runner'
import type { SyncUnit } from '@/sync/sync-unit'
import type { SyncEvents } from './layout-inputs'

/** Passes the runner's reports on to the screen for as long as it lives. */
export function OfflineDataSyncEvents(screen: SyncEvents): void {
  async function relay(event: SyncEvent<SyncUnit>) {
    if (event.kind === 'error') await screen.OnSyncError?.({ SyncUnit: event.unit, ErrorMessage: event.message })
    else if (event.kind === 'start') await screen.OnSyncStart?.(event.unit)
    else await screen.OnSyncComplete?.(event.unit)
  }

  // Listening gives back the function that stops it, which runs when the scope ends. Call this
  // inside an active scope, such as a component's setup.
  onScopeDispose(runner.listen((event) => detach(relay(event))))
}
