import { Clock } from './clock'
import { Kept, type Keeper } from './kept'
import type { Alert } from './sample/alerts'
import { Modes } from './switches/modes'
import type { EventState, OutcomeState, ReceivedRequest } from './switches/settings'

/** All that can change in a back end. */
export class State {
  clock = new Clock()
  oddsMove = true

  // What tests have changed in the sample data, each by id.
  readonly events = new Map<string, EventState>()
  readonly outcomeStates = new Map<string, OutcomeState>()
  readonly prices = new Map<string, number>()
  readonly alerts = new Map<number, Alert>()

  readonly modes = new Modes()
  readonly requests: ReceivedRequest[] = []

  private readonly ending = new AbortController()
  /** Tells the calls that are still under way of a reset. */
  readonly ended = this.ending.signal

  constructor(
    readonly kept: Kept,
    private readonly keeper: Keeper,
  ) {}

  save(): void {
    if (!this.ended.aborted) this.keeper.save(this.kept)
  }

  /** Ends this state and gives the one to go on with. */
  reset(): State {
    const fresh = new State(Kept(), this.keeper)
    fresh.save()
    this.ending.abort()
    return fresh
  }
}
