import { onScopeDispose } from 'vue'

/** For work that may outlast the component that began it: the function given says whether that has gone. */
export function whetherGone(): () => boolean {
  let isGone = false
  onScopeDispose(() => (isGone = true))
  return () => isGone
}
