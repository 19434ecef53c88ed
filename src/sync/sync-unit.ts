/**
 * Names the occasions for synchronising, both as values and as a type, so a map by unit can be
 * checked for completeness.
 */
export const SyncUnit = {
  Splash: 'Splash',
  PlusScreen: 'PlusScreen',
  HomeScreen: 'HomeScreen',
  NotificationScreen: 'NotificationScreen',
  TeamFavoritesChanges: 'TeamFavoritesChanges',
  EventSubscriptionsChanges: 'EventSubscriptionsChanges',
  OnAppResume: 'OnAppResume',
} as const
export type SyncUnit = (typeof SyncUnit)[keyof typeof SyncUnit]
