import { onUnmounted, watch } from 'vue'
import { readAddress, screens } from '@/app/core/addresses'
import { applicationLoad } from '@/app/core/application-load'
import type { ScreenExit } from '@/app/core/screen-exit'
import { HOME_PICTURE } from '@/app/screens/home/home-picture'
import { forgetEarlyCalls } from '@/platform/backend/head-start'
import { log } from '@/platform/log'
import { pendingFirstRunStep } from './start-up'

/** While the splash waits for the server, the home page's calls go out too, if the start will end there. */
export function giveHomeHeadStart(exit: ScreenExit): void {
  async function askAhead(HasPreviousScreen: boolean) {
    // Without it the page would be dark for a moment.
    new Image().src = HOME_PICTURE
    const [calls, step] = await Promise.all([import('@/ui/events/browse/home/home-page-calls'), pendingFirstRunStep()])
    if (!step && exit.isOpen()) calls.askAheadForHomePage(HasPreviousScreen)
  }

  watch(
    previousScreenOfHome,
    (input) => input !== undefined && askAhead(input).catch((error: unknown) => log.error('Kestrin', error)),
    { immediate: true },
  )
  // A home page that follows the splash has asked by then.
  onUnmounted(() => setTimeout(forgetEarlyCalls))
}

/** The home page's `HasPreviousScreen`, if the start leads there. */
function previousScreenOfHome(): boolean | undefined {
  const target = readAddress(applicationLoad.RedirectURL)
  const leadsHome = target?.name === 'DefaultHome' || target?.name === 'HomeScreen'
  return leadsHome ? { ...screens.HomeScreen.inputs(), ...target.inputs }.HasPreviousScreen : undefined
}
