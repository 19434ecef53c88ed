import type { BrowserContext } from '@playwright/test'

const ANSWERS = { ActionTestConnection: { IsSuccess: true }, ActionServer_SyncOnSplash: {} }

/**
 * Skips through the first run in a window of its own, which answers the splash by itself:
 * the journey's page, its back end's switches and the list of requests are left as they were.
 */
export async function skipFirstRun(phone: BrowserContext): Promise<void> {
  const page = await phone.newPage()
  // Not by `page.route`: requests that it holds back are sent after all when the window closes.
  await page.addInitScript((answers) => {
    const send = fetch
    window.fetch = async (address, request) => {
      if (typeof address !== 'string' || !address.includes('/screenservices/')) return send(address, request)
      const [, outputs] = Object.entries(answers).find(([action]) => address.endsWith(action)) ?? []
      return outputs ? Response.json({ outputs }) : new Promise(() => {})
    }
  }, ANSWERS)

  await page.goto('/Kestrin/')
  for (const step of ['Onboarding', 'FavoriteTeams']) {
    await page.waitForURL(`**/${step}`)
    await page.getByRole('button', { name: 'Saltar' }).dispatchEvent('click')
  }
  await page.waitForURL('**/HomeScreen')
  await page.close()
}
