import { getCurrentScope, nextTick, onScopeDispose, shallowReactive, watch, type EffectScope } from 'vue'
import { detach } from './errors'
import { liveSources } from './live-sources'
import { now } from './time/clock'
import { NO_INSTANT, type Instant } from './time/instant'
import { despiteWaking } from './waking-network'

const JUST_IN_MS = 300

/** For what has just taken the place of something else: a finger that came down for that may still be on its way. */
export function afterJustIn(takeTaps: () => void): void {
  // A slow phone may take as long to draw it.
  requestAnimationFrame(() => setTimeout(takeTaps, JUST_IN_MS))
}

/** What a block fetches. `data` is reactive as a whole: to change a row, assign a new list. */
export interface Source<T> {
  data: T
  /** An answer has come onto the page, and hasn't been forgotten since. */
  readonly isFetched: boolean
  readonly isLoading: boolean
  /** The last request failed. Data from before stay, unless they are forgotten. */
  readonly hasFailed: boolean
  /**
   * For the class of what shows the data. "is-outdated" and "is-just-in" keep taps and keys off them, "is-late" doesn't:
   * new ones are still to come since a return to the app.
   */
  veil: '' | 'is-outdated' | 'is-late' | 'is-just-in'
  readonly lastsADay: boolean
  /** When the request that is under way was made, or else that of the data. */
  askedAt(): Instant
  dataAskedAt(): Instant
  /** True when this answer came onto the page, false when it was overtaken or dropped. Throws when it failed. */
  fetch(): Promise<boolean>
  /** Voids what is under way. */
  drop(): void
  /** The data go, as before the first fetch. What is under way goes on. */
  forget(): void
  /** Voids what is under way and forgets the data. */
  reset(): void
}

interface Options<T> {
  /** Odds and days on offer: those of an earlier day go when new ones are late. */
  lastsADay?: boolean
  /** Works on a reply before it is shown. */
  prepare?(reply: T): T | Promise<T>
  /** Runs when the data are on the page. */
  afterFetch?(data: T): unknown
}

const sourcesOfBlock = new WeakMap<EffectScope, Pick<Source<unknown>, 'drop'>[]>()

/** When an answer last came onto the page, whichever source asked. */
export let newestAnswerAt = -Infinity

/** Nothing is fetched until the block asks: `onMounted(events.fetch)`. */
export function dataSource<T>(initial: T, load: () => Promise<T>, options: Options<T> = {}): Source<T> {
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
    lastsADay: options.lastsADay ?? false,
    askedAt: () => (source.isLoading ? askedAt : dataAskedAt),
    dataAskedAt: () => dataAskedAt,
    fetch,
    drop,
    forget,
    reset,
  })

  async function fetch() {
    if (isGone) return false
    const request = ++newest
    askedAt = now()
    const isNewest = () => request === newest
    Object.assign(source, { isLoading: true, hasFailed: false })
    try {
      const reply = await despiteWaking(load, isNewest)
      const data = options.prepare && isNewest() ? await options.prepare(reply) : reply
      if (!isNewest()) return false
      dataAskedAt = askedAt
      if (source.veil) guardNewData()
      Object.assign(source, { data, isFetched: true, isLoading: false })
    } catch (error) {
      if (!isNewest()) return false
      Object.assign(source, { isLoading: false, hasFailed: true })
      throw error
    }
    await nextTick()
    newestAnswerAt = performance.now()
    if (isNewest()) await options.afterFetch?.(source.data)
    return isNewest()
  }

  function guardNewData() {
    source.veil = 'is-just-in'
    afterJustIn(() => source.veil === 'is-just-in' && (source.veil = ''))
  }

  function drop() {
    newest++
    source.isLoading = false
  }

  function forget() {
    Object.assign(source, { isFetched: false, data: initial })
  }

  function reset() {
    drop()
    forget()
    dataAskedAt = NO_INSTANT
    source.hasFailed = false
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
