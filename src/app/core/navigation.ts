import { log } from '@/platform/log'
import { hasPreviousPage, showPage, showPreviousPage, type Navigation } from '@/platform/pages/pages'
import { phone } from '@/platform/phone/phone'
import { addressOf, readAddress, screens, type ScreenInputs, type ScreenName } from './addresses'

export function openScreen<Name extends ScreenName>(
  name: Name,
  inputs: Partial<ScreenInputs<Name>> = {},
  how?: Navigation,
): Promise<void> {
  return open(name, addressOf(name, inputs), how)
}

/** For a stored address: only the app's own screens open. Says whether this was one. */
export async function openAddress(address: string, how?: Navigation): Promise<boolean> {
  const found = ownAddress(address)
  if (found) await open(found.name, found.address, how)
  return found !== undefined
}

/** What names none of the app's screens is logged. */
export function ownAddress(address: string, parameters?: Record<string, string>) {
  const found = readAddress(address, parameters)
  if (!found) log.error('Navigation', `No screen at "${address}"`)
  return found
}

/** For a back arrow: to the page before; without one, home. */
export function goBack(): Promise<void> {
  if (hasPreviousPage()) return showPreviousPage()
  return openScreen('HomeScreen', {}, { transition: 'SlideFromLeft', replace: true })
}

/** For the back key: to the page before; without one, out of the app. */
export function goBackOrExit(): Promise<void> {
  return hasPreviousPage() ? showPreviousPage() : phone.exit()
}

function open(name: ScreenName, address: string, how?: Navigation): Promise<void> {
  if (name === 'DefaultHome') return openScreen('HomeScreen', {}, how)
  return showPage(address, screens[name].standsIn ? { replace: true, ...how } : how)
}
