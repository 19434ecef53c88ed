import { shallowReactive } from 'vue'
import { DatabaseInUse } from '@/platform/database/driver'
import { openDatabase } from '@/platform/database/open'
import { log } from '@/platform/log'
import { messages } from '@/platform/messages'
import { phone } from '@/platform/phone/phone'
import { addressOf, readAddress } from './addresses'

const DATABASE_NAME = 'kestrin'

/** What the splash follows. */
export const applicationLoad = shallowReactive({
  Completed: 0,
  Total: 0,
  /** The address to open; empty until the load is complete. */
  RedirectURL: '',
  /** Why the app can't start, in the user's words. */
  failure: '',
})

/** Opens the database, then names the address to go on to: the one asked for if it is ours, else home. */
export async function loadApplication(askedAddress: string): Promise<void> {
  try {
    const [driver] = await Promise.all([phone.openDatabase(DATABASE_NAME), import('./all-tables')])
    await openDatabase(driver, (progress) => Object.assign(applicationLoad, progress))
  } catch (error) {
    log.error('Kestrin', error)
    applicationLoad.failure = messages[error instanceof DatabaseInUse ? 'OpenElsewhere' : 'AppInitError.DataModel']
    return
  }
  const asked = readAddress(askedAddress)
  applicationLoad.RedirectURL = asked && asked.name !== 'Splash' ? asked.address : addressOf('DefaultHome')
}
