import { onScopeDispose } from 'vue'

export type ScreenExit = ReturnType<typeof screenExit>

/** For a screen with ways out that race: the first one wins, and a screen that has gone takes none. */
export function screenExit() {
  let isTaken = false
  let isGone = false
  onScopeDispose(() => (isGone = true))

  return {
    isOpen: () => !isTaken && !isGone,

    async take(navigate: () => Promise<unknown>): Promise<void> {
      if (isTaken || isGone) return
      isTaken = true
      try {
        await navigate()
      } catch (error) {
        isTaken = false
        throw error
      }
    },
  }
}
