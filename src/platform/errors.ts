import { CommunicationException, describe } from './exceptions'
import { log } from './log'
import { messages } from './messages'
import { currentPage } from './pages/pages'
import { phone } from './phone/phone'
import { showToast } from './toast'

const RUN_ENDS_AFTER_MS = 5000

let lastFailure = -Infinity

/** Where everything ends that no one caught: each failure is logged, a run of them is told once. */
export function handleError(error: unknown, source = currentPage.value?.flow ?? 'Kestrin'): void {
  if (source !== 'Common') log.trace(source, describe(error))
  log.error(source, describe(error))
  // That there is no network is for the offline screen to say.
  if (error instanceof CommunicationException && !phone.network.isOnline()) return
  if (performance.now() - lastFailure > RUN_ENDS_AFTER_MS) showToast('error', messages.GeneralError)
  lastFailure = performance.now()
}

/** Lets work go on that nobody waits for; its failure still reaches the handler. */
export function detach(work: Promise<unknown>): void {
  work.catch((error: unknown) => handleError(error))
}
