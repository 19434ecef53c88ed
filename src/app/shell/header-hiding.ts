import { ref, type ShallowRef } from 'vue'

// Less than this is the tremble of a resting finger.
const TURN_PX = 8

/** The header leaves while the content scrolls down, and comes back when it scrolls up. */
export function headerHiding(header: Readonly<ShallowRef<HTMLElement | null>>) {
  /** The height of the header while it is away, else 0. */
  const hiddenHeight = ref(0)
  let lastTop = 0

  function follow({ scrollTop, scrollHeight, clientHeight }: Element) {
    const height = header.value?.offsetHeight ?? 0
    const moved = scrollTop - lastTop
    if (scrollTop > height && Math.abs(moved) < TURN_PX) return
    lastTop = scrollTop
    // The content grows by the header's height. At its end that moves it, which is not the finger's doing.
    const isNearEnd = scrollHeight - clientHeight - scrollTop <= height
    if (scrollTop <= height) hiddenHeight.value = 0
    else if (!isNearEnd) hiddenHeight.value = moved > 0 ? height : 0
  }

  return { hiddenHeight, follow }
}
