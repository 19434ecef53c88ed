import { TriggerOfflineDataSync } from '@/app/core/sync-triggers'
import type { SyncEvents } from '@/app/shell/layout-inputs'
import { SyncUnit } from '@/sync/sync-unit'

interface Outcomes {
  /** A run that an earlier screen asked for counts too: it has brought the same data. */
  OnComplete(): unknown
  /** Only for the run asked for here. When an earlier one fails, this one is still to come. */
  OnError(ErrorMessage: string): unknown
}

/** The unit `Splash` as one screen sees it. `events` go to the screen's layout. */
export function startUpSync({ OnComplete, OnError }: Outcomes) {
  let ownRun: 'none' | 'requested' | 'running' = 'none'

  function request() {
    ownRun = 'requested'
    TriggerOfflineDataSync({ SyncUnit: SyncUnit.Splash })
  }

  const events: SyncEvents = {
    OnSyncStart(unit) {
      if (unit === SyncUnit.Splash && ownRun === 'requested') ownRun = 'running'
    },
    OnSyncComplete: (unit) => unit === SyncUnit.Splash && OnComplete(),
    OnSyncError({ SyncUnit: unit, ErrorMessage }) {
      if (unit !== SyncUnit.Splash || ownRun !== 'running') return
      ownRun = 'none'
      return OnError(ErrorMessage)
    },
  }

  return { request, events }
}
