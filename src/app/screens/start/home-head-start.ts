import { onUnmounted, watch } from 'vue'
import { readAddress } from '@/app/core/addresses'
import { applicationLoad } from '@/app/core/application-load'
import type { ScreenExit } from '@/app/core/screen-exit'
import { forgetEarlyCalls } from '@/platform/backend/head-start'
import { log } from '@/platform/log'
import { pendingFirstRunStep } from './start-up'

/** While the splash waits for the server, the home page's calls go out too, if the start will end there. */
export function giveHomeHeadStart(exit: ScreenExit): void {
  async function askAhead() {
    const [calls, step] = await Promise.all([import('@/ui/events/browse/home/home-page-calls'), pendingFirstRunStep()])
    if (!step && exit.isOpen()) calls.askAheadForHomePage()
  }

  watch(leadsHome, (does) => does && askAhead().catch((error: unknown) => log.error('Kestrin', error)), {
    immediate: true,
  })
  // A home page that follows the splash has asked by then.
  onUnmounted(() => setTimeout(forgetEarlyCalls))
}

function leadsHome() {
  const name = readAddress(applicationLoad.RedirectURL)?.name
  return name === 'DefaultHome' || name === 'HomeScreen'
}
