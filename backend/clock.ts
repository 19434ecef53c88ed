import { instantAt, millisecondsOf, MINUTE, type Instant } from '@/platform/time/instant'

/** The server's own clock: a test sets it apart from the phone's. */
export class Clock {
  /** When it was last set. Some special events count from here. */
  readonly setAt: Instant
  private offset: number
  private readonly stoppedAt: number | undefined

  constructor(start?: Instant, stopped = false) {
    const machine = Date.now()
    this.offset = start ? millisecondsOf(start) - machine : 0
    this.stoppedAt = stopped ? machine : undefined
    this.setAt = instantAt(machine + this.offset)
  }

  now(): Instant {
    return instantAt((this.stoppedAt ?? Date.now()) + this.offset)
  }

  /** Lets time pass, which is not the same as setting the clock. */
  forward(minutes: number): void {
    this.offset += minutes * MINUTE
  }
}
