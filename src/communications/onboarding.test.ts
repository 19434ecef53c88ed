/*
 * Checks that completing one onboarding leaves the other's mark alone.
 */
import { expect, it } from 'vitest'
import { db, transaction } from '@/platform/database/database'
import { useDatabase } from '@/testing/database'
import { GetLocalConfigurations } from '@/util/configuration'
import { Config_CompleteFavoritesOnboarding, Config_CompleteOnboarding } from './onboarding'

useDatabase()

it('sets each mark alone on the one row, also when taps come at once', async () => {
  await transaction(Config_CompleteFavoritesOnboarding)
  expect(await GetLocalConfigurations(db)).toEqual({
    Id: 1,
    OnboardingCompleted: false,
    FavoritesOnboardingCompleted: true,
  })

  // The second call repeats a mark that is already set. Had it read the row before the first
  // call's write, it would put OnboardingCompleted back to false.
  await Promise.all([transaction(Config_CompleteOnboarding), transaction(Config_CompleteFavoritesOnboarding)])
  expect(await GetLocalConfigurations(db)).toEqual({
    Id: 1,
    OnboardingCompleted: true,
    FavoritesOnboardingCompleted: true,
  })
})
