import { DatabaseException } from '@/platform/exceptions'

const LIMIT_MS = 5000
const TICK_MS = 250

/**
 * For work that has the database to itself: `idle` rejects when that runs no statement for so long. Ticks are counted,
 * so time in the background doesn't count.
 */
export function idleWatch(who: string, reader: string) {
  let idleMs = 0
  let busy = 0
  let giveUp: (error: Error) => void
  const idle = new Promise<never>((_, reject) => (giveUp = reject))
  const timer = setInterval(() => {
    if (busy > 0 || document.hidden) return
    idleMs += TICK_MS
    if (idleMs < LIMIT_MS) return
    giveUp(
      new DatabaseException(
        `${who} ran no statement for 5 seconds: does it wait for \`db\` in place of \`${reader}\`?`,
      ),
    )
  }, TICK_MS)

  return {
    idle,
    async during<T>(work: () => Promise<T>): Promise<T> {
      busy++
      try {
        return await work()
      } finally {
        busy--
        idleMs = 0
      }
    },
    stop: () => clearInterval(timer),
  }
}
