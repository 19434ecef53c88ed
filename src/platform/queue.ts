export type Queue = <T>(work: () => Promise<T>) => Promise<T>

/** Runs pieces of work one after the other, in the order of asking. One that fails doesn't stop the next. */
export function queue(after: Promise<unknown> = Promise.resolve()): Queue {
  let last = after
  return (work) => {
    const turn = last.then(work)
    last = turn.catch(() => {})
    return turn
  }
}
