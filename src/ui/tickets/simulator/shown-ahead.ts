import { computed, shallowRef } from 'vue'

/** Shows the user's choice while it is being stored, and then what the store says, be it the old value. */
export function shownAhead<T>(stored: () => T) {
  const newest = shallowRef<{ value: T }>()

  async function showWhile(value: T, storing: () => Promise<unknown>) {
    const choice = (newest.value = { value })
    try {
      await storing()
    } finally {
      if (newest.value === choice) newest.value = undefined
    }
  }

  return [computed(() => newest.value?.value ?? stored()), showWhile] as const
}
