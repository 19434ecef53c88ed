import { shallowReactive } from 'vue'
import { followStore, type Reader } from './database'

/** A reactive set of ids that is refilled from the store after every transaction that may have changed them. */
export interface Marks<Id> {
  has(id: Id): boolean
  /** Shows a change ahead of the store; the next transaction has the last word. */
  set(id: Id, on: boolean): void
  refill(from: Reader): Promise<void>
}

export function marks<Id>(stored: (from: Reader) => Promise<Id[]>): Marks<Id> {
  const marked = shallowReactive(new Set<Id>())

  // By difference, so that only the buttons that change are drawn again.
  async function refill(from: Reader) {
    const ids = new Set(await stored(from))
    for (const id of marked) if (!ids.has(id)) marked.delete(id)
    for (const id of ids) marked.add(id)
  }

  const follower = followStore(refill)
  return {
    has: (id) => marked.has(id),
    set(id, on) {
      if (on) marked.add(id)
      else marked.delete(id)
      follower.distrust()
    },
    refill,
  }
}
