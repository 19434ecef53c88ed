import { shallowReactive } from 'vue'
import { transaction } from '@/platform/database/database'
import { DatabaseInUse, type Driver } from '@/platform/database/driver'
import { openDatabase } from '@/platform/database/open'
import { log } from '@/platform/log'
import { messages } from '@/platform/messages'
import { phone } from '@/platform/phone/phone'
import { addressOf } from './addresses'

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

let destination = addressOf('DefaultHome')

/** Until the load is complete the splash isn't told. */
export function leadStartUpTo(address: string): void {
  destination = address
  if (applicationLoad.RedirectURL) applicationLoad.RedirectURL = address
}

let opening: Promise<Driver> | undefined

/** SQLite starts on a thread of its own, so it needn't wait for the splash. The load tells of a failure. */
export function openDriver(): Promise<Driver> {
  opening ??= phone.openDatabase(DATABASE_NAME)
  opening.catch(() => {})
  return opening
}

/** Opens the database, then names the address to go on to. */
export async function loadApplication(): Promise<void> {
  let failure: keyof typeof messages = 'AppInitError.Resources'
  try {
    const [{ repairSelection }] = await Promise.all([import('@/tickets/store/selected-ticket'), import('./all-tables')])
    failure = 'AppInitError.DataModel'
    const driver = await openDriver()
    // Asked for before the opening, so that it has its turn before any synchronisation.
    transaction(repairSelection).catch((error: unknown) => log.error('Kestrin', error))
    await openDatabase(driver, (progress) => Object.assign(applicationLoad, progress))
    applicationLoad.RedirectURL = destination
  } catch (error) {
    log.error('Kestrin', error)
    applicationLoad.failure = messages[error instanceof DatabaseInUse ? 'OpenElsewhere' : failure]
  }
}
