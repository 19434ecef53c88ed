import { test as base } from '@playwright/test'
import { testSwitches, type TestSwitches } from '../../backend/test-switches-client'
import { serveBuild, type Served } from '../../scripts/serve'
import { Customer } from './customer'

interface PerJourney {
  /** The switches of this journey's back end, which starts afresh with its odds standing still. */
  backend: TestSwitches
  customer: Customer
}

export const test = base.extend<PerJourney, { served: Served }>({
  served: [
    // eslint-disable-next-line no-empty-pattern -- Playwright reads a fixture's needs from this pattern
    async ({}, use) => {
      const served = await serveBuild(process.env.APP_BUILD ?? 'dist')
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

export { expect } from '@playwright/test'
