import { instantAt, millisecondsOf, type Instant } from './instant'

let setTime: Instant | undefined

export function now(): Instant {
  return setTime ?? instantAt(Date.now())
}

/** Also true of what lies ahead: the clock has been set back since, and nobody knows by how much. */
export function isOlderThan(milliseconds: number, moment: Instant): boolean {
  const age = millisecondsOf(now()) - millisecondsOf(moment)
  return age < 0 || age >= milliseconds
}

/** Stops the clock at a moment, for tests. Without one it runs again. */
export function setNow(moment?: Instant): void {
  setTime = moment
}
