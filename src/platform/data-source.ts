import { getCurrentScope, nextTick, onScopeDispose, shallowReactive, watch, type EffectScope } from 'vue'
import { detach } from './errors'
import { now } from './time/clock'
import { NO_INSTANT, type Instant } from './time/instant'

/** What a block fetches. `data` is reactive as a whole: to change a row, assign a new list. */
export interface Source<T> {
  data: T
  /** An answer has come onto the page at least once. */
  readonly isFetched: boolean
  readonly isLoading: boolean
  /** The last request failed; the data are still those from before. */
  readonly hasFailed: boolean
  /** For the class of what shows the data: keeps taps off them while they are old, and as new ones take their place. */
  veil: '' | 'is-outdated' | 'is-just-in'
  /** When the request that is under way was made, or else that of the data. */
  askedAt(): Instant
  /** True when this answer came onto the page, false when it was overtaken or dropped. Throws when it failed. */
  fetch(): Promise<boolean>
  /** Voids what is under way. */
  drop(): void
  /** Voids what is under way and forgets the data, as before the first fetch. */
  reset(): void
}

interface Steps<T> {
  /** Works on a reply before it is shown. */
  prepare?(reply: T): T | Promise<T>
  /** Runs when the data are on the page. */
  afterFetch?(data: T): unknown
}

const sourcesOfBlock = new WeakMap<EffectScope, Pick<Source<unknown>, 'drop'>[]>()

const liveSources = new Set<Pick<Source<unknown>, 'isLoading'>>()

export const isAnySourceLoading = (): boolean => [...liveSources].some((source) => source.isLoading)

/** Nothing is fetched until the block asks: `onMounted(events.fetch)`. */
export function dataSource<T>(initial: T, load: () => Promise<T>, steps: Steps<T> = {}): Source<T> {
  let newest = 0
  let isGone = false
  let askedAt = NO_INSTANT
  let dataAskedAt = NO_INSTANT

  const source = shallowReactive({
    data: initial,
    isFetched: false,
    isLoading: false,
    hasFailed: false,
    veil: '' as Source<T>['veil'],
    askedAt: () => (source.isLoading ? askedAt : dataAskedAt),
    fetch,
    drop,
    reset,
  })

  async function fetch() {
    if (isGone) return false
    const request = ++newest
    askedAt = now()
    const isNewest = () => request === newest
    Object.assign(source, { isLoading: true, hasFailed: false })
    try {
      const reply = await load()
      const data = steps.prepare && isNewest() ? await steps.prepare(reply) : reply
      if (!isNewest()) return false
      dataAskedAt = askedAt
      Object.assign(source, { data, isFetched: true, isLoading: false, veil: source.veil && 'is-just-in' })
    } catch (error) {
      if (!isNewest()) return false
      Object.assign(source, { isLoading: false, hasFailed: true })
      throw error
    }
    await nextTick()
    if (isNewest()) await steps.afterFetch?.(source.data)
    return isNewest()
  }

  function drop() {
    newest++
    source.isLoading = false
  }

  function reset() {
    drop()
    dataAskedAt = NO_INSTANT
    Object.assign(source, { data: initial, isFetched: false, hasFailed: false })
  }

  const block = getCurrentScope()
  if (block) {
    sourcesOfBlock.set(block, [...(sourcesOfBlock.get(block) ?? []), source])
    liveSources.add(source)
    onScopeDispose(() => {
      isGone = true
      liveSources.delete(source)
      drop()
    })
  }
  return source
}

/** When one of the inputs changes, all sources of the block are dropped; then `refetch` runs. */
export function onInputsChanged<const Inputs extends readonly unknown[]>(
  inputs: () => Inputs,
  refetch: (before: Inputs) => unknown,
): void {
  const block = getCurrentScope()
  watch(inputs, (current, before) => {
    if (current.every((value, index) => Object.is(value, before[index]))) return
    for (const source of (block && sourcesOfBlock.get(block)) ?? []) source.drop()
    detach(Promise.resolve(refetch(before)))
  })
}
