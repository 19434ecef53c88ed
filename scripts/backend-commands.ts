import type { BrowserCommand } from 'vitest/node'
import type * as Server from '../backend/server'

const running = new Map<string, Server.RunningBackend>()

const startBackend: BrowserCommand<[pageOrigin: string]> = async ({ project }, pageOrigin) => {
  const server = await project.import<typeof Server>('/backend/server.ts')
  const backend = await server.startBackend({ origins: [pageOrigin] })
  running.set(backend.origin, backend)
  return backend.origin
}

const stopBackend: BrowserCommand<[origin: string]> = async (_, origin) => {
  await running.get(origin)?.close()
  running.delete(origin)
}

/** Lets a test that runs in the browser have a back end of its own. */
export const backendCommands = { startBackend, stopBackend }
