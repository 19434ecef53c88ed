import { afterAll, beforeAll, beforeEach } from 'vitest'
import { record, type Fields } from '@/platform/records/record'
import { endpoints } from '../endpoints/endpoints'
import { startBackend, type RunningBackend } from '../server'
import { testSwitches } from '../test-switches-client'

/** A Saturday in winter, when Lisbon's time is UTC. Its codes begin with 6. */
export const NOON = '2026-12-26T12:00:00Z'

/** The one endpoint whose path ends so. */
export function pathOf(ending: string): string {
  const [path, ...others] = [...endpoints.keys()].filter((candidate) => candidate.endsWith(ending))
  if (!path || others.length > 0) throw new Error(`"${ending}" names no endpoint, or several`)
  return path
}

export function clientOf(origin: () => string) {
  function post(ending: string, inputs: unknown = {}, init: RequestInit = {}) {
    const body = JSON.stringify({ version: '1.2.3', inputs })
    return fetch(`${origin()}/screenservices/${pathOf(ending)}`, { method: 'POST', body, ...init })
  }

  /** The outputs as they came. */
  async function raw(ending: string, inputs?: object): Promise<Record<string, unknown>> {
    const response = await post(ending, inputs)
    if (response.status !== 200) throw new Error(`${response.status} ${await response.text()}`)
    return ((await response.json()) as { outputs: Record<string, unknown> }).outputs
  }

  /** The outputs as the app reads them. */
  async function call<F extends Fields>(ending: string, inputs: object, outputs: F) {
    return record(outputs).read(await raw(ending, inputs))
  }

  return { origin, post, raw, call, ...testSwitches(origin) }
}

/** A back end for the file. Before each test it is reset, with its odds still and its clock stopped at `NOON`. */
export function useClient() {
  let running: RunningBackend
  const client = clientOf(() => running.origin)

  beforeAll(async () => {
    running = await startBackend()
  })

  beforeEach(async () => {
    await client.reset()
    await client.clock({ now: NOON, stopped: true })
    await client.odds({ moving: false })
  })

  afterAll(() => running.close())

  return client
}
