const TICK_MS = 250

/** Calls `onIdle` when nothing was done for so long. It counts ticks, so time in the background doesn't count. */
export function idleWatch(limitMs: number, onIdle: () => void) {
  let idleMs = 0
  let busy = 0
  const timer = setInterval(() => {
    if (busy > 0 || document.hidden) return
    idleMs += TICK_MS
    if (idleMs >= limitMs) onIdle()
  }, TICK_MS)

  return {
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
