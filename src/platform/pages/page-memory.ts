import { shallowRef, type ShallowRef } from 'vue'

type Memory = Map<string, ShallowRef<unknown>>

/** By position in the history, then by address: the offline screen stands in for a page and gives the position back. */
const memories: Map<string, Memory>[] = []
let shown: Memory | undefined

/**
 * A value that the page shown finds again when the user comes back to it; on any other visit it starts as `initial`.
 * For a screen or block being set up. The name must be the only one of its kind on the page.
 */
export function remembered<T>(name: string, initial: T): ShallowRef<T> {
  const value = shown?.get(name) ?? shallowRef(initial)
  shown?.set(name, value)
  return value as ShallowRef<T>
}

export function recallPage(position: number, address: string, startsAfresh: boolean): void {
  const ofPosition = (memories[position] ??= new Map())
  if (startsAfresh || !ofPosition.has(address)) ofPosition.set(address, new Map())
  shown = ofPosition.get(address)
}

export function forgetPagesAfter(position: number): void {
  memories.splice(position + 1)
}
