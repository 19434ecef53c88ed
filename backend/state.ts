import { Clock } from './clock'
import type { Kept } from './kept'
import { Modes } from './switches/modes'
import type { ReceivedRequest } from './test-switches-client'

/** All that can change in a back end. A reset puts a new one in its place. */
export class State {
  clock = new Clock()
  oddsMove = true
  readonly modes = new Modes()
  readonly requests: ReceivedRequest[] = []
  /** Each sends an answer that is being held back. */
  readonly lateAnswers = new Set<() => void>()

  constructor(readonly kept: Kept) {}
}
