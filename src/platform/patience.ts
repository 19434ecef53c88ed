import { onScopeDispose } from 'vue'
import { MINUTE } from './time/instant'

export const PATIENCE_MS = 2000
/** Older data are fetched again when the app comes back to the foreground. */
export const FRESH_FOR_MS = 5 * MINUTE

/** For a block that waits for the back end before it shows what it has. Gives the function that calls it off. */
export function whenPatienceEnds(goOn: () => unknown): () => void {
  const timer = setTimeout(goOn, PATIENCE_MS)
  const callOff = () => clearTimeout(timer)
  onScopeDispose(callOff, true)
  return callOff
}
