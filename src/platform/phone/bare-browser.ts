import { openBrowserDriver } from '@/platform/database/browser-driver'
import type { Phone } from './phone'

const never = () => () => {}

/** A browser with no phone around it: a network and a database, none of the facilities. */
export const bareBrowser: Phone = {
  hasBridge: false,
  network: { isOnline: () => navigator.onLine },
  device: async () => ({ hardwareId: '', platform: '' }),
  openDatabase: openBrowserDriver,
  onResume: never,
  onBackKey: never,
  onLink: never,
  exit: async () => {},
}
