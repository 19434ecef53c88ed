import { openBrowserDriver } from '@/platform/database/browser-driver'
import type { Stop } from '@/platform/listeners'
import type { Phone } from './phone'

const never = () => () => {}

function onEvent(target: EventTarget, type: string, listener: () => void): Stop {
  target.addEventListener(type, listener)
  return () => target.removeEventListener(type, listener)
}

/** A browser with no phone around it: a network and a database, none of the facilities. */
export const bareBrowser: Phone = {
  hasBridge: false,
  network: { isOnline: () => navigator.onLine, onReturn: (listener) => onEvent(window, 'online', listener) },
  device: async () => ({ hardwareId: '', platform: '' }),
  openDatabase: openBrowserDriver,
  onResume: never,
  onBackKey: never,
  onLink: never,
  exit: async () => {},
}
