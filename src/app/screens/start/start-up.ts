import { db } from '@/platform/database/database'
import { GetLocalConfigurations } from '@/util/configuration'

/** Finished once this run has been through the start's synchronisation and on to a page that needs it. */
export const startUp = { hasFinished: false }

/** Where the first run goes on; `undefined` when it is over. */
export async function pendingFirstRunStep() {
  const configuration = await GetLocalConfigurations(db)
  if (!configuration?.OnboardingCompleted) return 'Onboarding'
  return configuration.FavoritesOnboardingCompleted ? undefined : 'FavoriteTeams'
}
