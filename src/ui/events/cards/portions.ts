import { onScopeDispose, shallowRef, watch, type Ref } from 'vue'

const FIRST_SCREENFUL = 6
const PORTION = 2

/**
 * The rows to draw of a long list: its first screenful at once, then a few more with every frame. When the list is
 * replaced, a row that is still in it keeps its place on the page until its portion brings the new data.
 */
export function inPortions<Row>(
  list: () => readonly Row[],
  keyOf: (row: Row) => string,
): Readonly<Ref<readonly Row[]>> {
  const drawn = shallowRef<readonly Row[]>([])
  let frame = 0

  function draw(count: number) {
    cancelAnimationFrame(frame)
    const rows = list()
    const before = new Map(drawn.value.map((row) => [keyOf(row), row]))
    drawn.value = rows.flatMap((row, place) => (place < count ? row : (before.get(keyOf(row)) ?? [])))
    if (count < rows.length) frame = requestAnimationFrame(() => draw(count + PORTION))
  }

  watch(list, () => draw(FIRST_SCREENFUL), { immediate: true })
  onScopeDispose(() => cancelAnimationFrame(frame))
  return drawn
}
