import { CommunicationException, describe } from './exceptions'
import { log } from './log'
import { messages } from './messages'
import { currentPage } from './pages/pages'
import { phone } from './phone/phone'
import { showToast } from './toast'

const TOLD_AGAIN_AFTER_MS = 5000

let lastTold = -Infinity

/** Where everything ends that no one caught: each failure is logged, and told unless one has just been. */
export function handleError(error: unknown, source = currentPage.value?.flow ?? 'Kestrin'): void {
  if (source !== 'Common') log.trace(source, describe(error))
  log.error(source, describe(error))
  // That there is no network is for the offline screen to say.
  if (error instanceof CommunicationException && !phone.network.isOnline()) return
  if (performance.now() - lastTold <= TOLD_AGAIN_AFTER_MS) return
  lastTold = performance.now()
  showToast('error', messages.GeneralError)
}

/** Lets work go on that nobody waits for; its failure still reaches the handler. */
export function detach(work: Promise<unknown>): void {
  work.catch((error: unknown) => handleError(error))
}
