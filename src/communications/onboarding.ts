/*
 * Marks parts of the onboarding as completed in the local configuration.
 */
import type { Tx } from '@/platform/database/database'
import { GetLocalConfigurations, LocalConfig_CreateOrUpdate } from '@/util/configuration'
import { LocalConfiguration } from '@/util/configuration-tables'

export function Config_CompleteOnboarding(tx: Tx): Promise<void> {
  return configure({ OnboardingCompleted: true }, tx)
}

export function Config_CompleteFavoritesOnboarding(tx: Tx): Promise<void> {
  return configure({ FavoritesOnboardingCompleted: true }, tx)
}

async function configure(change: Partial<LocalConfiguration>, tx: Tx) {
  // The row is written back whole, so it is read in the same transaction. The change is spread
  // last to win over the stored value.
  const stored = await GetLocalConfigurations(tx)
  await LocalConfig_CreateOrUpdate(LocalConfiguration({ ...stored, ...change }), tx)
}
