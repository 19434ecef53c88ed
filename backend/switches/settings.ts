// Apart from the client, whose types need every endpoint, while the endpoints need these.

export type Mode<Outputs = Record<string, unknown>> = { times?: number } & (
  | { mode: 'ok' | 'broken' | 'empty' }
  | { mode: 'fail'; status?: number }
  | { mode: 'late'; delay?: number }
  | { mode: 'answer'; outputs: Outputs }
  /** The whole reply, with nothing of the sample's. */
  | { mode: 'recorded'; reply: unknown; status?: number }
)

export type OutcomeState = 'open' | 'suspended' | 'hidden' | 'withdrawn'
export type EventState = 'open' | 'suspended' | 'closed' | 'withdrawn'

export type CaseName =
  | 'startingSoon'
  | 'saleClosed'
  | 'marketSuspended'
  | 'eventSuspended'
  | 'outcomeStates'
  | 'withdrawn'
  | 'longNames'
  | 'noTeams'
  | 'noMarkets'
  | 'nameInName'
  | 'lowOdds'
  | 'highOdds'
  | 'smallGrid'
  | 'strayCode'
  | 'accents'
  | 'htmlSigns'
  | 'raceOfTwo'
  | 'raceOfThree'
  | 'alone'
  | 'steady'

export interface ReceivedRequest {
  path: string
  at: string
  version: string
  inputs: Record<string, unknown>
  status: number
}
