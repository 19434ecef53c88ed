import { afterAll, beforeAll, beforeEach } from 'vitest'
import { commands } from 'vitest/browser'
import { settings } from '@/platform/settings'
import { testSwitches } from '../../backend/test-switches-client'

declare module 'vitest/browser' {
  interface BrowserCommands {
    startBackend(pageOrigin: string): Promise<string>
    stopBackend(origin: string): Promise<void>
  }
}

/** A development back end for this test file alone, reset before each test, its odds standing still. */
export function useBackend() {
  const backend = testSwitches(() => settings.serverAddress)

  beforeAll(async () => {
    settings.serverAddress = await commands.startBackend(location.origin)
  }, 60_000)

  beforeEach(async () => {
    await backend.reset()
    await backend.odds({ moving: false })
  })

  afterAll(() => commands.stopBackend(settings.serverAddress))

  return backend
}
