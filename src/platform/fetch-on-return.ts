import { onScopeDispose, watch } from 'vue'
import type { Source } from './data-source'
import { detach, excuseFailedCalls } from './errors'
import type { Stop } from './listeners'
import { holdPlace } from './pages/scroll-place'
import { FRESH_FOR_MS, whenPatienceEnds } from './patience'
import { phone } from './phone/phone'
import { isOlderThan, now } from './time/clock'
import { lisbonDay } from './time/lisbon'

type Fetched = Pick<Source<unknown>, 'askedAt' | 'veil' | 'hasFailed'>

/** A finger that came down for the old data may still be on its way. */
const JUST_IN_MS = 300

/** For what a block reads from the phone alone. */
export function onReturnToApp(catchUp: () => unknown): void {
  const listener = () => detach((async () => catchUp())())
  onScopeDispose(phone.hasBridge ? phone.onResume(listener) : onVisible(listener))
}

/**
 * Back in the foreground, `fetchAgain` runs if one of the sources is old: at once, or as soon as there is a network.
 * Until its answer comes that source has its `veil`: two seconds at most, unless its data are of an earlier day. Most of
 * those can't be bet on any more, and one that is tapped costs the customer the ticket.
 */
export function fetchOnReturn(fetchAgain: () => Promise<unknown>, ...sources: Fetched[]): void {
  let isOwed = false
  let callOffEnd = () => {}

  async function catchUp() {
    const old = sources.filter((source) => isOlderThan(FRESH_FOR_MS, source.askedAt()))
    isOwed = old.length > 0
    if (!isOwed) return
    mark(old)
    if (!phone.network.isOnline()) return
    excuseFailedCalls()
    holdPlace()
    await fetchAgain()
  }

  function mark(old: Fetched[]) {
    const ofToday = old.filter((source) => lisbonDay(source.askedAt()) === lisbonDay(now()))
    for (const source of old) source.veil = 'is-outdated'
    callOffEnd()
    callOffEnd = whenPatienceEnds(() => {
      for (const source of ofToday) source.veil = ''
      // The phone may have taken its network for awake too early.
      if (phone.network.isOnline() && old.some((source) => source.hasFailed)) detach(fetchAgain())
    })
  }

  for (const source of sources) {
    const lift = () => source.veil === 'is-just-in' && (source.veil = '')
    watch(
      () => source.veil === 'is-just-in',
      (isJustIn) => isJustIn && setTimeout(lift, JUST_IN_MS),
    )
  }

  onReturnToApp(catchUp)
  onScopeDispose(phone.network.onReturn(() => isOwed && detach(catchUp())))
}

function onVisible(listener: () => void): Stop {
  const look = () => document.visibilityState === 'visible' && listener()
  document.addEventListener('visibilitychange', look)
  return () => document.removeEventListener('visibilitychange', look)
}
