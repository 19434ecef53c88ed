import { onScopeDispose, shallowRef, watch, type Ref } from 'vue'

const FIRST_SCREENFUL = 4
const PORTION = 2
const PAUSE_MS = 8

/**
 * The rows to draw of a long list: its first screenful at once, then a few more at a time. When the list is
 * replaced, a row that is still in it keeps its place on the page until its portion brings the new data.
 */
export function inPortions<Row>(
  list: () => readonly Row[],
  keyOf: (row: Row) => string,
): Readonly<Ref<readonly Row[]>> {
  const drawn = shallowRef<readonly Row[]>([])
  let timer: ReturnType<typeof setTimeout> | undefined

  function draw(count: number) {
    clearTimeout(timer)
    const rows = list()
    const before = new Map(drawn.value.map((row) => [keyOf(row), row]))
    drawn.value = rows.flatMap((row, place) => (place < count ? row : (before.get(keyOf(row)) ?? [])))
    // Not in an animation frame, where it would add to the task that scrolls and paints.
    if (count < rows.length) timer = setTimeout(() => draw(count + PORTION), PAUSE_MS)
  }

  watch(list, () => draw(FIRST_SCREENFUL), { immediate: true })
  onScopeDispose(() => clearTimeout(timer))
  return drawn
}
