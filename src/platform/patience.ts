import { onScopeDispose } from 'vue'

export const PATIENCE_MS = 2000

/** For a block that waits for the back end before it shows what it has. Gives the function that calls it off. */
export function whenPatienceEnds(goOn: () => unknown): () => void {
  const timer = setTimeout(goOn, PATIENCE_MS)
  const callOff = () => clearTimeout(timer)
  onScopeDispose(callOff, true)
  return callOff
}
