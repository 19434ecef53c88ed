import { test as base } from '@playwright/test'
import { rmSync } from 'node:fs'
import { build } from 'vite'
import { testSwitches, type TestSwitches } from '../../backend/test-switches-client'
import { serveBuild, type Served } from '../../scripts/serve'
import { newBuildFolder } from '../../scripts/simulated-build'
import { Customer } from './customer'

interface PerJourney {
  /** The switches of this journey's back end, which starts afresh with its odds standing still. */
  backend: TestSwitches
  customer: Customer
}

interface PerWorker {
  buildFolder: string
  served: Served
}

export const test = base.extend<PerJourney, PerWorker>({
  // eslint-disable-next-line no-empty-pattern -- Playwright reads a fixture's needs from this pattern
  buildFolder: [({}, use) => use(process.env.APP_BUILD ?? 'dist'), { scope: 'worker' }],

  served: [
    async ({ buildFolder }, use) => {
      const served = await serveBuild(buildFolder)
      await use(served)
      await served.close()
    },
    { scope: 'worker' },
  ],

  baseURL: ({ served }, use) => use(served.origin),

  backend: [
    async ({ served }, use) => {
      const backend = testSwitches(() => served.origin)
      await backend.reset()
      await backend.odds({ moving: false })
      await use(backend)
    },
    { auto: true },
  ],

  customer: ({ page }, use) => use(new Customer(page)),
})

/** For journeys through the build of another mode, without the simulated phone. Each worker makes its own. */
export const testOfMode = (mode: 'phones' | 'production') =>
  test.extend<object, PerWorker>({
    buildFolder: [
      // eslint-disable-next-line no-empty-pattern -- as above
      async ({}, use) => {
        const folder = newBuildFolder()
        await build({ mode, logLevel: 'error', build: { outDir: folder } })
        await use(folder)
        rmSync(folder, { recursive: true })
      },
      { scope: 'worker', timeout: 120_000 },
    ],
  })

export { expect } from '@playwright/test'
