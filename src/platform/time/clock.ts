import { instantAt, type Instant } from './instant'

let setTime: Instant | undefined

export function now(): Instant {
  return setTime ?? instantAt(Date.now())
}

/** Stops the clock at a moment, for tests. Without one it runs again. */
export function setNow(moment?: Instant): void {
  setTime = moment
}
