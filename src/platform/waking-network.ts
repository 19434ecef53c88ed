import { PATIENCE_MS } from './patience'

/** A call that goes out as the phone wakes may never reach a server. */
const LOST_AFTER_MS = 4000

let awakeAt = -Infinity

/** A phone that wakes may say that it has a network a little before it does. */
export function networkWakes(): void {
  awakeAt = performance.now() + PATIENCE_MS
}

/** What fails or gets lost as the network wakes is asked for once more. */
export async function despiteWaking<T>(ask: () => Promise<T>, isWanted: () => boolean): Promise<T> {
  const isWaking = performance.now() < awakeAt
  const first = ask()
  if (!isWaking) return first
  const isAnswered = await Promise.race([first.then(() => true), after(LOST_AFTER_MS)]).catch(() => false)
  if (isAnswered) return first
  await after(awakeAt - performance.now())
  if (!isWanted()) return first
  const second = ask()
  return Promise.any([first, second]).catch(() => second)
}

const after = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds))
