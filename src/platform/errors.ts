import { log } from './log'
import { messages } from './messages'
import { showToast } from './toast'

const RUN_ENDS_AFTER_MS = 5000

let lastFailure = -Infinity

/** Where everything ends that no one caught: each failure is logged, a run of them is told once. */
export function handleError(error: unknown, source = 'Kestrin'): void {
  log.error(source, error instanceof Error ? `${error.name}: ${error.message}` : error)
  if (performance.now() - lastFailure > RUN_ENDS_AFTER_MS) showToast('error', messages.GeneralError)
  lastFailure = performance.now()
}

/** Lets work go on that nobody waits for; its failure still reaches the handler. */
export function detach(work: Promise<unknown>): void {
  work.catch((error: unknown) => handleError(error))
}
