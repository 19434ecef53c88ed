import { nextTick, onBeforeUnmount, onMounted, readonly, ref, type Ref } from 'vue'
import { isAnySourceLoading } from '@/platform/live-sources'
import { PATIENCE_MS } from '@/platform/patience'
import { remembered } from './page-memory'

interface Place {
  scrollTop: number
  /** The rows in sight that carry `data-place`, with their distance from the top of the screen. */
  rows: { id: string; top: number }[]
}

/** Nothing is loading and nothing has grown for this long: what isn't there by now won't come. */
const SETTLED_AFTER_MS = 300
/** As much of it passes between two frames at most: while a slow phone stalls, nothing can grow. */
const LONGEST_FRAME_MS = 50
/** A list that still runs after a flick is heard of at every frame. */
const RUNS_ON_MS = 100
/** Not the start of a touch: its tap would land on what has just been unveiled. */
const USER_TAKES_OVER = ['touchmove', 'wheel', 'mousedown', 'keydown']

let search: { isVeiled: Ref<boolean>; stop(): void } | undefined
let pageShown = { hold() {}, beginAtTopIfCut() {} }

/** The user has come back to a scrolled page, which is being put as it was: nothing else should scroll it now. */
export const isFindingPlace = (): boolean => search !== undefined

/** The page's content is hidden until its place is found, so nobody sees it being drawn. */
export const isPageVeiled = (): boolean => search?.isVeiled.value ?? false

/** Ahead of new data: the rows in sight stay where they are, whatever comes or goes above them. */
export function holdPlace(): void {
  pageShown.hold()
}

/** As data go: where they leave the page too short for its place, it is seen from its top. */
export function beginAtTopIfCut(): void {
  pageShown.beginAtTopIfCut()
}

/** Keeps the place of the page's scroller for the way back. Gives whether its content must stay hidden for now. */
export function scrollPlace(scroller: Readonly<Ref<HTMLElement | null>>): Readonly<Ref<boolean>> {
  const left = remembered<Place | undefined>('scrollPlace', undefined)
  const place = left.value
  const isVeiled = ref(place !== undefined)
  const own = { isVeiled, stop }
  let frame = 0
  let size = ''
  let lookedAt = performance.now()
  let quietMs = 0
  let unchangedMs = 0
  let scrolledAt = -Infinity

  function follow(element: HTMLElement, place: Place) {
    const before = size
    // The first rows of a list may fit into the height that was there.
    size = `${element.scrollHeight} ${element.querySelectorAll('[data-place]').length}`
    const now = performance.now()
    const passedMs = Math.min(now - lookedAt, LONGEST_FRAME_MS)
    lookedAt = now
    unchangedMs = size === before ? unchangedMs + passedMs : 0
    quietMs = isAnySourceLoading() ? 0 : Math.min(quietMs + passedMs, unchangedMs)
    const isSettled = quietMs > SETTLED_AFTER_MS
    const isOverdue = isVeiled.value && unchangedMs > PATIENCE_MS

    // Rows change their height when they come into sight, and others arrive above them: the place is held to the end.
    const distance = distanceTo(place, element)
    if (distance !== undefined && Math.abs(distance) < 1) isVeiled.value = false
    else if (distance !== undefined) element.scrollTop += distance

    // Once all that was in sight has gone, what stands there instead is held.
    const isLost = distance === undefined && !isVeiled.value
    const next = (isLost && rowsInSight(element)) || place

    if (isSettled || isOverdue) stop()
    else frame = requestAnimationFrame(() => follow(element, next))
  }

  function find(place: Place) {
    const element = scroller.value
    if (!element) return
    for (const type of USER_TAKES_OVER) addEventListener(type, stop, { capture: true, passive: true })
    frame = requestAnimationFrame(() => follow(element, place))
  }

  function hold() {
    const isRunning = performance.now() - scrolledAt < RUNS_ON_MS
    const present = scroller.value && rowsInSight(scroller.value)
    if (!present || search || isRunning) return
    search = own
    quietMs = 0
    find(present)
  }

  async function beginAtTopIfCut() {
    const before = scroller.value?.scrollTop ?? 0
    await nextTick()
    if (scroller.value && scroller.value.scrollTop < before) scroller.value.scrollTop = 0
  }

  function stop() {
    cancelAnimationFrame(frame)
    for (const type of USER_TAKES_OVER) removeEventListener(type, stop, { capture: true })
    isVeiled.value = false
    if (search === own) search = undefined
  }

  search?.stop()
  if (place) search = own

  onMounted(() => {
    pageShown = { hold, beginAtTopIfCut: () => void beginAtTopIfCut() }
    scroller.value?.addEventListener('scroll', () => (scrolledAt = performance.now()), { passive: true })
    if (place) find(place)
  })

  onBeforeUnmount(() => {
    if (scroller.value && !isVeiled.value) left.value = placeOf(scroller.value)
    stop()
  })

  return readonly(isVeiled)
}

function placeOf(scroller: HTMLElement): Place | undefined {
  if (scroller.scrollTop < 1) return undefined
  const sight = scroller.getBoundingClientRect()
  const rows = [...scroller.querySelectorAll<HTMLElement>('[data-place]')].flatMap((row) => {
    const { top, bottom } = row.getBoundingClientRect()
    return bottom > sight.top && top < sight.bottom ? { id: row.dataset.place ?? '', top } : []
  })
  return { scrollTop: scroller.scrollTop, rows }
}

function rowsInSight(scroller: HTMLElement): Place | undefined {
  const place = placeOf(scroller)
  return place?.rows.length ? place : undefined
}

/** `undefined` while none of the place's rows is on the page. */
function distanceTo({ scrollTop, rows }: Place, scroller: HTMLElement) {
  if (rows.length === 0) return scrollTop - scroller.scrollTop
  for (const { id, top } of rows) {
    const row = scroller.querySelector(`[data-place="${CSS.escape(id)}"]`)
    if (row) return row.getBoundingClientRect().top - top
  }
  return undefined
}
