import { getCurrentScope, onScopeDispose } from 'vue'
import { detach } from '@/platform/errors'
import { mailbox, type Stop } from '@/platform/listeners'
import { phone } from './phone'

const presses = mailbox()
let takers = 0
let stopWatching: Stop | undefined

/** One press reaches one handler, the one placed last. In a component it ends with the component. */
export function onBackKey(handler: () => unknown): Stop {
  const stopListening = presses.listen(() => detach((async () => handler())()))
  if (takers++ === 0) stopWatching = phone.onBackKey(presses.send)

  let isStopped = false
  function stop() {
    if (isStopped) return
    isStopped = true
    stopListening()
    if (--takers === 0) stopWatching?.()
  }

  if (getCurrentScope()) onScopeDispose(stop)
  return stop
}
