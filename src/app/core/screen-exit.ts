import { whetherGone } from '@/platform/lifetime'

export type ScreenExit = ReturnType<typeof screenExit>

/** For a screen with ways out that race: the first one wins, and a screen that has gone takes none. */
export function screenExit() {
  let isTaken = false
  const isGone = whetherGone()

  return {
    isOpen: () => !isTaken && !isGone(),

    async take(navigate: () => Promise<unknown>): Promise<void> {
      if (isTaken || isGone()) return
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
