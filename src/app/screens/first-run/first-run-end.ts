/*
 * Stores that the first run is over before it goes home, so a failed write opens nothing. `exit`
 * drops the navigation if another way out was taken first or the screen has gone.
 */
import { openScreen } from '@/app/core/navigation'
import type { ScreenExit } from '@/app/core/screen-exit'
import { Config_CompleteFavoritesOnboarding } from '@/communications/onboarding'
import { transaction } from '@/platform/database/database'

export async function endFirstRun(exit: ScreenExit): Promise<void> {
  await transaction(Config_CompleteFavoritesOnboarding)
  await exit.take(() => openScreen('HomeScreen'))
}
