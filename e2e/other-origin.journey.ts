import { startBackend } from '../backend/server'
import { testSwitches } from '../backend/test-switches-client'
import { serveBuild } from '../scripts/serve'
import { buildSimulated, newBuildFolder } from '../scripts/simulated-build'
import { expect, test as journey } from './support/journey'

/** As on a phone: the page has one origin, and its build names a server on another. Both with the "/" of an address. */
const test = journey.extend<{ apart: { pageOrigin: string; serverAddress: string } }>({
  apart: [
    // eslint-disable-next-line no-empty-pattern -- Playwright reads a fixture's needs from this pattern
    async ({}, use) => {
      const folder = newBuildFolder()
      const pages = await serveBuild(folder)
      const server = await startBackend({ origins: [`${pages.origin}/`] })
      const build = await buildSimulated({ folder, serverAddress: `${server.origin}/` })
      await use({ pageOrigin: pages.origin, serverAddress: server.origin })
      await Promise.all([pages.close(), server.close(), build.remove()])
    },
    { timeout: 120_000 },
  ],
  baseURL: ({ apart }, use) => use(apart.pageOrigin),
})

test('the app works against a back end on another origin', async ({ customer, apart }) => {
  await customer.returns()
  await customer.taps('Ténis')
  await customer.isOn('EventList')
  await expect(customer.page.locator('.day-events .odd').first()).toBeVisible()

  const pathsAskedOf = async (origin: string) => (await testSwitches(() => origin).requests()).map(({ path }) => path)
  expect(await pathsAskedOf(apart.serverAddress)).toContain('Kstrin_MSync/ActionServer_SyncOnSplash')
  expect(await pathsAskedOf(apart.pageOrigin)).toEqual([])
})
