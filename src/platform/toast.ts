import { shallowRef } from 'vue'

export interface Toast {
  kind: 'info' | 'success' | 'error'
  text: string
}

const SHORTEST_MS = 3000
const MS_PER_CHARACTER = 60

export const shownToast = shallowRef<Toast>()
let timer: ReturnType<typeof setTimeout> | undefined

/** Plain text, one at a time: a new toast takes the place of the one shown. */
export function showToast(kind: Toast['kind'], text: string): void {
  clearTimeout(timer)
  shownToast.value = { kind, text }
  timer = setTimeout(hideToast, Math.max(SHORTEST_MS, text.length * MS_PER_CHARACTER))
}

export function hideToast(): void {
  shownToast.value = undefined
}
