import type { NotificationTopic } from '@/communications/notification-topic'
import type { SyncUnit } from '@/sync/sync-unit'

/** Reports on every unit, whichever screen asked for it. */
export interface SyncEvents {
  OnSyncStart?: (SyncUnit: SyncUnit) => unknown
  OnSyncComplete?: (SyncUnit: SyncUnit) => unknown
  OnSyncError?: (failure: { SyncUnit: SyncUnit; ErrorMessage: string }) => unknown
}

/** What every layout takes. */
export interface PageInputs extends SyncEvents {
  /** On unless switched off. */
  UseNetworkDetector?: boolean
  /** A message of a known topic reached the open app; an event alert is already stored. */
  NotificationReceived?: (NotificationTopic: NotificationTopic) => unknown
}

/** What every layout with a header takes. */
export interface LayoutInputs extends PageInputs {
  UsePullToRefresh?: boolean
  HideHeaderOnScroll?: boolean
  /** While the content's search takes its place. */
  IsHeaderHidden?: boolean
  /** The ring turns until this has ended. */
  OnPullToRefresh?: () => unknown
}
