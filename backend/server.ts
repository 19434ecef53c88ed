import { once } from 'node:events'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { answerCall } from './calls'
import { failure, failureOf, json, readJson, requireMethod, send, type Reply } from './http/messages'
import { admitOrigin, answerPreflight, requireSameMachine, SHELL_ORIGINS } from './http/origins'
import { keepIn, keepNothing } from './kept'
import { samplePage } from './pages/sample-pages'
import { State } from './state'
import { readings, switches } from './switches/switches'

export interface BackendOptions {
  /** Where devices and newsletter addresses are kept. Without it nothing is written. */
  dataDir?: string
  /** Origins whose pages may call, besides the back end's own and those of the phones' shells. */
  origins?: string[]
}

export interface RunningBackend {
  origin: string
  close(): Promise<void>
}

type Route = (name: string, request: IncomingMessage, response: ServerResponse) => Promise<Reply>

/** The development back end as a middleware. It leaves every address but its own to `next`. */
export function createBackend({ dataDir, origins = [] }: BackendOptions = {}) {
  const admitted = [...SHELL_ORIGINS, ...origins.map((origin) => origin.replace(/\/+$/, ''))]
  const keeper = dataDir ? keepIn(dataDir) : keepNothing
  let state = new State(keeper.load(), keeper)

  function reset() {
    state = state.reset()
  }

  const call: Route = (path, request, response) => answerCall(path, request, response, state)

  const testSwitch: Route = async (name, request) => {
    requireSameMachine(request)
    const read = readings.get(name)
    if (read) {
      requireMethod(request, 'GET')
      return json(read(state))
    }
    const set = name === 'reset' ? reset : switches.get(name)
    if (!set) return failure(404, `There is no switch ${name}`)
    requireMethod(request, 'POST')
    const body = await readJson(request)
    set(state, body)
    return json({})
  }

  const routes = new Map([
    ['screenservices', call],
    ['test', testSwitch],
    ['sample', samplePage],
  ])

  async function serve(route: Route, name: string, request: IncomingMessage, response: ServerResponse) {
    try {
      admitOrigin(request, response, admitted)
      if (request.method === 'OPTIONS') answerPreflight(response)
      else send(response, await route(name, request, response))
    } catch (error) {
      send(response, failureOf(error))
    }
  }

  return (request: IncomingMessage, response: ServerResponse, next: () => void): void => {
    const [, area = '', name = ''] = /^\/(\w+)\/([^?]*)/.exec(request.url ?? '') ?? []
    const route = routes.get(area)
    if (route) void serve(route, name, request, response)
    else next()
  }
}

/** The back end alone, on a free port unless one is given. */
export async function startBackend({
  port = 0,
  ...options
}: BackendOptions & { port?: number } = {}): Promise<RunningBackend> {
  const backend = createBackend(options)
  const server = createServer((request, response) =>
    backend(request, response, () => send(response, failure(404, 'There is nothing at this address'))),
  )
  // Closing an idle connection races with a client that is just using it again.
  server.keepAliveTimeout = 0
  await once(server.listen(port, '127.0.0.1'), 'listening')

  return {
    origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    async close() {
      const closed = new Promise((resolve) => server.close(resolve))
      server.closeAllConnections()
      await closed
    },
  }
}
