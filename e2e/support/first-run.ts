import { expect, type BrowserContext } from '@playwright/test'

const ANSWERS = { ActionTestConnection: { IsSuccess: true }, ActionServer_SyncOnSplash: {} }

/**
 * Skips through the first run in a window of its own, which answers the splash by itself:
 * the journey's page, its back end's switches and the list of requests are left as they were.
 */
export async function skipFirstRun(phone: BrowserContext): Promise<void> {
  const page = await phone.newPage()
  await page.route('**/screenservices/**', () => {})
  for (const [action, outputs] of Object.entries(ANSWERS)) {
    await page.route(`**/${action}`, (route) => route.fulfill({ json: { outputs } }))
  }

  await page.goto('/Kestrin/')
  for (const step of ['Onboarding', 'FavoriteTeams']) {
    await page.waitForURL(`**/${step}`)
    await page.getByRole('button', { name: 'Saltar' }).dispatchEvent('click')
  }
  await expect(page).toHaveURL(/HomeScreen/)
  await page.close()
}
