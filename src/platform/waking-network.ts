import { PATIENCE_MS } from './patience'

const TRIES_AGAIN_AFTER_MS = 500
/** A call that goes out as the phone wakes may never reach a server. */
const LOST_AFTER_MS = 4000

let awakeAt = -Infinity

/** A phone that wakes may say that it has a network a little before it does. */
export function networkWakes(): void {
  awakeAt = performance.now() + PATIENCE_MS
}

/** What fails or gets lost as the network wakes is asked for again. */
export async function despiteWaking<T>(ask: () => Promise<T>, isWanted: () => boolean): Promise<T> {
  const isWaking = performance.now() < awakeAt
  const asked = ask()
  if (!isWaking) return asked
  const answered = asked.then(() => true)
  const isAnswered = await Promise.race([answered, after(LOST_AFTER_MS)]).catch(() => after(TRIES_AGAIN_AFTER_MS))
  if (isAnswered || !isWanted()) return asked
  const askedAgain = despiteWaking(ask, isWanted)
  return Promise.any([asked, askedAgain]).catch(() => askedAgain)
}

const after = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds))
