import { getCurrentInstance, onScopeDispose, shallowRef, watch, type Ref } from 'vue'
import { isPageVeiled } from '@/platform/pages/scroll-place'
import { keyedRows, type KeyedRow } from './keyed-rows'
import { guardMovedRows } from './moved-rows'

const CARDS = { firstScreenful: 4, portion: 2 }
export const SHORT_ROWS = { firstScreenful: 14, portion: 8 }
const PORTION_UNSEEN = 40
const PAUSE_MS = 8

/**
 * The rows to draw of a long list: its first screenful at once, then a few more at a time. When the list is
 * replaced, a row that is still in it keeps its place on the page until its portion brings the new data.
 */
export function inPortions<Row>(
  list: () => readonly Row[],
  idOf: (row: Row) => string,
  size = CARDS,
): Readonly<Ref<readonly KeyedRow<Row>[]>> {
  const drawn = shallowRef<readonly KeyedRow<Row>[]>([])
  let rows: readonly KeyedRow<Row>[] = []
  let timer: ReturnType<typeof setTimeout> | undefined
  const block = getCurrentInstance()
  let held: HTMLElement | undefined

  /** New rows come after the old ones have gone: without the height that they had, the page would lose its place. */
  function replace() {
    rows = keyedRows(list(), idOf)
    const root: unknown = block?.proxy?.$el
    if (root instanceof HTMLElement) {
      held = root
      held.style.minHeight = `${held.offsetHeight}px`
    }
    draw(size.firstScreenful)
  }

  function draw(count: number) {
    clearTimeout(timer)
    const before = new Map(drawn.value.map((drawnRow) => [drawnRow.key, drawnRow]))
    drawn.value = rows.flatMap((row, place) => (place < count ? row : (before.get(row.key) ?? [])))
    // Not in an animation frame, where it would add to the task that scrolls and paints.
    if (rows.some((row, place) => row !== drawn.value[place]))
      timer = setTimeout(() => draw(count + (isPageVeiled() ? PORTION_UNSEEN : size.portion)), PAUSE_MS)
    else held?.style.removeProperty('min-height')
  }

  watch(list, replace, { immediate: true })
  if (size === CARDS) {
    guardMovedRows(
      () => drawn.value.map(({ key }) => key),
      () => block?.proxy?.$el,
    )
  }
  onScopeDispose(() => clearTimeout(timer))
  return drawn
}
