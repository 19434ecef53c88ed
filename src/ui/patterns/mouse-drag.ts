const DRAG_FROM_PX = 8

/** For the `pointerdown` of a row that scrolls sideways: a mouse pulls it as a finger would. */
export function dragWithMouse(down: PointerEvent, onDrop?: (direction: number) => void): void {
  if (down.pointerType !== 'mouse' || down.button !== 0) return
  const row = down.currentTarget as HTMLElement
  const start = row.scrollLeft
  const ending = new AbortController()
  const pulled = (pointer: PointerEvent) => down.clientX - pointer.clientX
  let isDragging = false

  function follow(move: PointerEvent) {
    if (!isDragging && Math.abs(pulled(move)) < DRAG_FROM_PX) return
    isDragging = true
    // The click at the end then goes to the row, not to the odd on which the drag began.
    row.setPointerCapture(move.pointerId)
    row.classList.add('is-dragged')
    row.scrollLeft = start + pulled(move)
  }

  function drop(up: PointerEvent) {
    ending.abort()
    row.classList.remove('is-dragged')
    if (isDragging) onDrop?.(Math.sign(pulled(up)))
  }

  const untilDropped = { signal: ending.signal }
  addEventListener('pointermove', follow, untilDropped)
  addEventListener('pointerup', drop, untilDropped)
  addEventListener('pointercancel', drop, untilDropped)
  addEventListener('dragstart', (event) => event.preventDefault(), untilDropped)
}
