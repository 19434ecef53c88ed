/*
 * Finds the flow that belongs to a sync unit and runs it. The promise lasts as long as the flow
 * and fails with it, so the runner knows when the next unit may start and whether this one went
 * wrong.
 */
import { SyncOnHomePage, SyncOnNotificationScreen } from './alert-sync'
import { SyncOnPlusScreen } from './faq-sync'
import { SyncOnTeamFavoritesChanges } from './favourite-team-sync'
import { SyncOnSplash } from './splash-sync'
import { SyncOnEventSubscriptionsChanges } from './subscription-sync'
import { SyncUnit } from './sync-unit'
import { SyncOnAppResume } from './ticket-sync'

/**
 * A map and not a plain object, so that an id such as 'constructor' finds nothing.
 */
const flows = new Map<string, () => Promise<void>>([
  [SyncUnit.Splash, SyncOnSplash],
  [SyncUnit.PlusScreen, SyncOnPlusScreen],
  [SyncUnit.HomeScreen, SyncOnHomePage],
  [SyncUnit.NotificationScreen, SyncOnNotificationScreen],
  [SyncUnit.TeamFavoritesChanges, SyncOnTeamFavoritesChanges],
  [SyncUnit.EventSubscriptionsChanges, SyncOnEventSubscriptionsChanges],
  [SyncUnit.OnAppResume, SyncOnAppResume],
])

/** For the sync runner, which lets one unit run at a time. An unknown unit does nothing. */
export async function OfflineDataSync_BySyncUnit(SyncUnitId: string): Promise<void> {
  await flows.get(SyncUnitId)?.()
}
