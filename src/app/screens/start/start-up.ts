import { db } from '@/platform/database/database'
import { GetLocalConfigurations } from '@/util/configuration'

export const startUp = {
  /** This run has been through the start's synchronisation and on to a page that needs it. */
  hasFinished: false,
  /** The synchronisation ended when the splash had given up, but the next page wasn't there to hear it. */
  hasSyncedUnheard: false,
}

/** Where the first run goes on; `undefined` when it is over. */
export async function pendingFirstRunStep() {
  const configuration = await GetLocalConfigurations(db)
  if (!configuration?.OnboardingCompleted) return 'Onboarding'
  return configuration.FavoritesOnboardingCompleted ? undefined : 'FavoriteTeams'
}
