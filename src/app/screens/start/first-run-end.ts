/*
 * Waits for the transaction that completes the favourites step to succeed before it opens the home
 * screen.
 */
import { openScreen } from '@/app/core/navigation'
import { Config_CompleteFavoritesOnboarding } from '@/communications/onboarding'
import { transaction } from '@/platform/database/database'

export async function endFirstRun(): Promise<void> {
  await transaction(Config_CompleteFavoritesOnboarding)
  await openScreen('HomeScreen')
}
