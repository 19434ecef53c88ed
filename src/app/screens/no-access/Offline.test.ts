/*
 * Stores an address, taps the offline screen's retry button and checks which address is handed to
 * the mocked navigation. Whatever was stored must be empty afterwards, even when it wasn't used.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { LastURLBeforeOffline } from '@/app/core/last-url-before-offline'
import { openAddress } from '@/app/core/navigation'
import { startUp } from '@/app/screens/start/start-up'
import { Config_CompleteFavoritesOnboarding, Config_CompleteOnboarding } from '@/communications/onboarding'
import { transaction } from '@/platform/database/database'
import { useDatabase } from '@/testing/database'
import Offline from './Offline.vue'

vi.mock('@/app/core/navigation')

useDatabase()
enableAutoUnmount(afterEach)

// Home takes the place of an empty address, of one outside the app and of `Onboarding`, although
// that is a screen of the app. An unfinished first run goes before a valid stored address.
test.each([
  { stored: '/Kestrin/AlertDetail?AlertId=7', isFirstRunOver: true, opens: '/Kestrin/AlertDetail?AlertId=7' },
  { stored: '', isFirstRunOver: true, opens: '/Kestrin/HomeScreen' },
  { stored: 'https://example.org/', isFirstRunOver: true, opens: '/Kestrin/HomeScreen' },
  { stored: '/Kestrin/Onboarding', isFirstRunOver: true, opens: '/Kestrin/HomeScreen' },
  { stored: '/Kestrin/Alerts', isFirstRunOver: false, opens: '/Kestrin/FavoriteTeams' },
])('the retry opens $opens for "$stored", and forgets it', async ({ stored, isFirstRunOver, opens }) => {
  // The mock outlives a row, and calls from the row before would break the check for exactly one.
  vi.mocked(openAddress).mockClear()
  startUp.hasFinished = true
  await transaction(async (tx) => {
    await LastURLBeforeOffline.set(stored, tx)
    // Done in each row, so that `isFirstRunOver` decides about the favourites step alone.
    await Config_CompleteOnboarding(tx)
    if (isFirstRunOver) await Config_CompleteFavoritesOnboarding(tx)
  })

  await mount(Offline).get('.btn-primary').trigger('click')
  await expect.poll(() => openAddress).toHaveBeenCalledExactlyOnceWith(opens)
  expect(LastURLBeforeOffline.get()).toBe('')
})
