import { onScopeDispose, watch } from 'vue'
import type { Source } from './data-source'
import { detach } from './errors'
import type { Stop } from './listeners'
import { beginAtTopIfCut, holdPlace } from './pages/scroll-place'
import { FRESH_FOR_MS, whenPatienceEnds } from './patience'
import { phone } from './phone/phone'
import { isOlderThan, now } from './time/clock'
import { NO_INSTANT } from './time/instant'
import { lisbonDay } from './time/lisbon'
import { networkWakes } from './waking-network'

type Fetched = Pick<
  Source<unknown>,
  'askedAt' | 'dataAskedAt' | 'isLoading' | 'hasFailed' | 'veil' | 'lastsADay' | 'forget'
>

/** For what a block reads from the phone alone. */
export function onReturnToApp(catchUp: () => unknown): void {
  const listener = () => detach((async () => catchUp())())
  onScopeDispose(phone.hasBridge ? phone.onResume(listener) : onVisible(listener), true)
}

/** Whichever page is open. */
export function watchNetworkWake(): void {
  onReturnToApp(networkWakes)
  phone.network.onReturn(networkWakes)
}

/**
 * Back in the foreground, `fetchAgain` runs if one of the sources is old, and whenever a network comes until all are
 * new. Old odds can't be chosen for two seconds; then those of an earlier day go.
 */
export function fetchOnReturn(fetchAgain: () => Promise<unknown>, ...sources: Fetched[]): void {
  const isUnderWay = () => sources.some((source) => source.isLoading && !isOld(source))
  let callOffEnd = () => {}
  onScopeDispose(() => callOffEnd())

  function comeBack() {
    const old = sources.filter((source) => source.hasFailed || isOld(source))
    if (old.length === 0 || isUnderWay()) return
    // Those that aren't old may be fetched along with the others.
    for (const source of sources) source.veil = source.lastsADay && old.includes(source) ? 'is-outdated' : 'is-late'
    callOffEnd()
    callOffEnd = whenPatienceEnds(() => {
      for (const source of old.filter(({ veil }) => veil === 'is-outdated')) {
        if (lisbonDay(source.dataAskedAt()) !== lisbonDay(now())) source.forget()
        source.veil = 'is-late'
      }
      beginAtTopIfCut()
    })
    return fetchAgain()
  }

  for (const source of sources) {
    watch(
      () => source.veil === 'is-just-in',
      (isJustIn) => isJustIn && holdPlace(),
      { flush: 'sync' },
    )
  }

  onReturnToApp(comeBack)
  const isOwed = () => sources.some(({ veil }) => veil === 'is-outdated' || veil === 'is-late')
  onScopeDispose(phone.network.onReturn(() => isOwed() && !isUnderWay() && detach(fetchAgain())))
}

/** What was never asked for has its first fetch ahead of it. */
function isOld({ askedAt }: Fetched) {
  return askedAt() !== NO_INSTANT && isOlderThan(FRESH_FOR_MS, askedAt())
}

function onVisible(listener: () => void): Stop {
  const look = () => document.visibilityState === 'visible' && listener()
  document.addEventListener('visibilitychange', look)
  return () => document.removeEventListener('visibilitychange', look)
}
