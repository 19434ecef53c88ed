import { onScopeDispose } from 'vue'
import type { Source } from './data-source'
import { detach, excuseFailedCalls } from './errors'
import type { Stop } from './listeners'
import { holdPlace } from './pages/scroll-place'
import { whenPatienceEnds } from './patience'
import { phone } from './phone/phone'

type Fetched = Pick<Source<unknown>, 'isOld' | 'isOutdated' | 'hasFailed'>

/** For what a block reads from the phone alone. */
export function onReturnToApp(catchUp: () => unknown): void {
  const listener = () => detach((async () => catchUp())())
  onScopeDispose(phone.hasBridge ? phone.onResume(listener) : onVisible(listener))
}

/**
 * Back in the foreground, `fetchAgain` runs if one of the sources is old: at once, or as soon as there is a network.
 * Until its answer comes, two seconds at most, that source is `isOutdated`.
 */
export function fetchOnReturn(fetchAgain: () => Promise<unknown>, ...sources: Fetched[]): void {
  let isOwed = false
  let callOffEnd = () => {}

  async function catchUp() {
    const old = sources.filter((source) => source.isOld())
    isOwed = old.length > 0
    if (!isOwed) return
    mark(old)
    if (!phone.network.isOnline()) return
    excuseFailedCalls()
    holdPlace()
    await fetchAgain()
  }

  function mark(old: Fetched[]) {
    for (const source of old) source.isOutdated = true
    callOffEnd()
    callOffEnd = whenPatienceEnds(() => {
      for (const source of old) source.isOutdated = false
      // The phone may have taken its network for awake too early.
      if (phone.network.isOnline() && old.some((source) => source.hasFailed)) detach(fetchAgain())
    })
  }

  onReturnToApp(catchUp)
  onScopeDispose(phone.network.onReturn(() => isOwed && detach(catchUp())))
}

function onVisible(listener: () => void): Stop {
  const look = () => document.visibilityState === 'visible' && listener()
  document.addEventListener('visibilitychange', look)
  return () => document.removeEventListener('visibilitychange', look)
}
