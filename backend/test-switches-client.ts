// Runs in the browser and in Node: nothing but `fetch` and types.
import type { ValueOf } from '@/platform/records/kinds'
import type { AnsweredEndpoint } from './endpoints/endpoints'
import type { CaseName, EventState, Mode, OutcomeState, ReceivedRequest } from './switches/settings'

export type EndpointPath = AnsweredEndpoint['path'] | '*'

/** Outputs of these names; a test may give them values that no server should. */
type OutputsOf<Path> = '*' extends Path
  ? Record<string, unknown>
  : { [Name in keyof ValueOf<Extract<AnsweredEndpoint, { path: Path }>['Outputs']>]?: unknown }

/** `path` is what follows "screenservices/", or "*" for all endpoints. */
export type EndpointMode<Path = EndpointPath> = Mode<OutputsOf<Path>> & { path: Path }

/**
 * `{}` gives back the machine's time. Setting the clock starts the minutes of `startingSoon` and `withdrawn` anew;
 * `forwardMinutes` lets them pass.
 */
export type ClockSetting = { now?: string; stopped?: boolean } | { forwardMinutes: number }

export type AlertChange =
  | { AlertId: number; deleted: true }
  | {
      AlertId: number
      Title: string
      Subtitle?: string
      ActivationDateTime: string
      DeActivationDateTime: string
      Richtext?: string
    }

export interface SpecialCase {
  code: string
  event: string
  externalId: number
  /** Those of its first market. */
  outcomes: string[]
}

export interface KeptDevice {
  number: number
  platform: number
  eventAlertsOn: boolean
  favouriteTeamsOn: boolean
  favouriteTeams: string[]
  eventAlerts: number[]
}

export type TestSwitches = ReturnType<typeof testSwitches>

/** Works a development back end from a test. A switch that the back end refuses rejects. */
export function testSwitches(origin: () => string) {
  async function ask<T>(name: string, init?: RequestInit): Promise<T> {
    const response = await fetch(`${origin()}/test/${name}`, init)
    if (!response.ok) throw new Error(`The switch "${name}" was refused: ${await response.text()}`)
    return (await response.json()) as T
  }

  async function set(name: string, body: object = {}): Promise<void> {
    await ask(name, { method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) })
  }

  return {
    /** Everything as at the start. Late answers that still wait go out at once. */
    reset: () => set('reset'),
    endpoint: <Path extends EndpointPath>(mode: EndpointMode<Path>) => set('endpoint', mode),
    clock: (setting: ClockSetting) => set('clock', setting),
    /** Odds that stand still are the first ones, without a trend: the same at any hour. */
    odds: (setting: { moving: boolean }) => set('odds', setting),
    outcome: (change: { id: string; state?: OutcomeState; price?: number }) => set('outcome', change),
    event: (change: { code: string; state: EventState }) => set('event', change),
    alert: (change: AlertChange) => set('alert', change),
    /** The nearest coming one of each special event. */
    cases: () => ask<Record<CaseName, SpecialCase>>('cases'),
    /** Oldest first. A late one is listed from its arrival on. */
    requests: () => ask<ReceivedRequest[]>('requests'),
    devices: () => ask<KeptDevice[]>('devices'),
  }
}
