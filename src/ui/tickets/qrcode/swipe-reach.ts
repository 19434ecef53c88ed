import { ref } from 'vue'

/** By then the browser has chosen where the fling ends. */
const AFTER_LIFT_MS = 150

/**
 * A long, fast fling carries Chromium past `scroll-snap-stop`, and a slide that is skipped is a selection left out.
 * So during a swipe only the touched slide and its neighbours are places to stop.
 */
export function swipeReach() {
  const touched = ref<number>()
  let timer: ReturnType<typeof setTimeout> | undefined

  return {
    isBeyond: (index: number) => Math.abs(index - (touched.value ?? index)) > 1,

    touch(index: number) {
      clearTimeout(timer)
      touched.value = index
    },

    lift() {
      clearTimeout(timer)
      timer = setTimeout(() => (touched.value = undefined), AFTER_LIFT_MS)
    },
  }
}
