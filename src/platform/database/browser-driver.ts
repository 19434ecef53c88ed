/*
 * Runs SQLite in a worker of its own and turns each call of the driver into a message to it. Every
 * attempt to open starts a new worker, until one gets the storage or the time is up. Answers carry
 * no number: they are matched to questions by their order alone.
 */
import { DatabaseInUse, type Driver } from './driver'
import type { Answer, Commands, Question } from './browser-worker'

const PATIENCE_MS = 3000
const PAUSE_MS = 100

/** SQLite's WebAssembly build in a worker. The name ":memory:" stores nothing. */
export async function openBrowserDriver(name: string): Promise<Driver> {
  const giveUp = performance.now() + PATIENCE_MS
  for (;;) {
    const { ask, stop } = startWorker()
    // Only `false` leads to another attempt. An error from `open` rejects here and ends the loop
    // at once.
    if (await ask('open', name)) {
      return {
        query: (text, values) => ask('query', text, values),
        run: (text, values) => ask('run', text, values),
        begin: () => ask('run', 'BEGIN', []),
        commit: () => ask('run', 'COMMIT', []),
        rollback: () => ask('run', 'ROLLBACK', []),
        // The worker's lock goes with it, and a transaction still open is left uncommitted.
        close: async () => stop(),
      }
    }
    // Only one page can hold the storage, and the one before a reload lets go a moment later.
    stop()
    if (performance.now() > giveUp) throw new DatabaseInUse('Another page holds the database')
    await new Promise((resolve) => setTimeout(resolve, PAUSE_MS))
  }
}

function startWorker() {
  const worker = new Worker(new URL('./browser-worker.ts', import.meta.url), { type: 'module' })
  const waiting: ((answer: Answer) => void)[] = []
  // The oldest question takes the answer, which is why the driver is to be asked one thing at a
  // time.
  worker.onmessage = ({ data }: MessageEvent<Answer>) => waiting.shift()?.(data)
  worker.onerror = ({ message }) => {
    for (const settle of waiting.splice(0)) settle({ error: message || "The database's worker didn't start" })
  }

  function ask<Name extends keyof Commands>(command: Name, ...inputs: Parameters<Commands[Name]>) {
    return new Promise<Awaited<ReturnType<Commands[Name]>>>((resolve, reject) => {
      worker.postMessage({ command, inputs } satisfies Question)
      waiting.push((answer) => ('error' in answer ? reject(new Error(answer.error)) : resolve(answer.result as never)))
    })
  }

  return { ask, stop: () => worker.terminate() }
}
