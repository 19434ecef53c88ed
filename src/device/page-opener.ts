import { log } from '@/platform/log'
import { phone } from '@/platform/phone/phone'
import { takeStep } from '@/platform/steps'
import { BrowserOptions, Target } from './browser-options'

const WEB_PAGE = /^https?:\/\/\S/i
const FOR_THE_SYSTEM = /^(mailto|tel|sms):/i

interface Display {
  target?: Target
  options?: BrowserOptions
}

const opening = new Map<string, Promise<void>>()

/**
 * Opens http and https in the in-app browser or the document viewer, hands mailto, tel and sms to the system and
 * ignores any other text. Never rejects. A second tap on an address that is still opening opens nothing.
 */
export function openPage(url: string, display: Display = {}): Promise<void> {
  takeStep()
  const address = url.trim()
  const work =
    opening.get(address) ??
    open(address, display)
      .catch((error: unknown) => log.error('PageOpener', error))
      .finally(() => opening.delete(address))
  opening.set(address, work)
  return work
}

/** In a bare browser the page takes the app's place. */
export function replacesApp(url: string): boolean {
  return !phone.hasBridge && WEB_PAGE.test(url.trim())
}

async function open(address: string, { target = Target.Blank, options = BrowserOptions() }: Display) {
  if (!WEB_PAGE.test(address) && !FOR_THE_SYSTEM.test(address)) return
  if (!phone.hasBridge) return navigateTo(address)
  if (FOR_THE_SYSTEM.test(address)) return phone.launcher?.open(address)
  if (address.endsWith('.pdf') && phone.documents) return phone.documents.open(address)
  return phone.browser?.open(address, target, options)
}

function navigateTo(address: string) {
  try {
    location.assign(address)
  } catch (error) {
    log.error('PageOpener', `Unable to navigate to url ${address}. Error message: ${String(error)}`)
  }
}
