import { log } from '@/platform/log'
import { hasPreviousPage, showPage, showPreviousPage, type Navigation } from '@/platform/pages/pages'
import { addressOf, readAddress, type ScreenInputs, type ScreenName } from './addresses'

export function openScreen<Name extends ScreenName>(
  name: Name,
  inputs: Partial<ScreenInputs<Name>> = {},
  how?: Navigation,
): Promise<void> {
  return showPage(addressOf(name, inputs), how)
}

/** For a stored address or one from outside: only the app's own screens open. Says whether this was one. */
export async function openAddress(
  address: string,
  how?: Navigation & { parameters?: Record<string, string> },
): Promise<boolean> {
  const found = readAddress(address, how?.parameters)
  if (found) await showPage(found.address, how)
  else log.error('Navigation', `No screen at "${address}"`)
  return found !== undefined
}

/** To the page before; without one, home. */
export async function goBack(): Promise<void> {
  if (hasPreviousPage()) showPreviousPage()
  else await openScreen('HomeScreen', {}, { transition: 'SlideFromLeft', replace: true })
}
