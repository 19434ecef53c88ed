import { watch } from 'vue'
import { transaction } from '@/platform/database/database'
import { detach } from '@/platform/errors'
import { currentPage, type Page } from '@/platform/pages/pages'
import { addressOf, screens } from './addresses'
import { leadStartUpTo } from './application-load'
import { LastURLBeforeOffline } from './last-url-before-offline'
import { openAddress, ownAddress } from './navigation'

// Open to someone whose start has failed.
const STORED_TICKETS = ['QRCodeList', 'PhysicalTicket']

let isStartingUp = true
let waiting: string | undefined

/** For a link or a notification. During start-up its page waits: for the splash, a retry, the first run. */
export async function openFromOutside(link: string, parameters?: Record<string, string>): Promise<void> {
  const found = ownAddress(link, parameters)
  if (!found || found.name === 'Splash') return
  if (!isStartingUp) return void (await openAddress(found.address))
  leadStartUpTo(found.address)
  waiting = screens[found.name].isTransient || found.name === 'DefaultHome' ? undefined : found.address
}

/** For the page at which an earlier run lost the network. A link that waits, or comes later, goes first. */
export function resumeStartUpAt(address: string): void {
  if (waiting) return
  leadStartUpTo(address)
  waiting = address
}

function endsStartUp(page: Page, before?: Page) {
  return !page.isTransient && (before?.name === 'Splash' || !STORED_TICKETS.includes(page.name))
}

watch(currentPage, async (page, before) => {
  if (!isStartingUp || !page || !endsStartUp(page, before)) return
  isStartingUp = false
  leadStartUpTo(addressOf('DefaultHome'))
  // An earlier run left it, and this one didn't need it: days later a retry would still lead there.
  if (LastURLBeforeOffline.get()) detach(transaction((tx) => LastURLBeforeOffline.set('', tx)))
  // The splash opens it by itself; the first run and a retry end at home.
  if (waiting && waiting !== ownAddress(page.address)?.address) await openAddress(waiting)
})
