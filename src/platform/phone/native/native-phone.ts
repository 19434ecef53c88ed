/*
 * Builds the `Phone` that rests on Capacitor's plugins. The network's state and the presence of
 * Firebase are awaited first, since the object depends on both. The window is then dressed, and
 * the listeners for resumes, the back key, links, the keyboard and push are registered while the
 * object is being built, so a second call would register them all again. Facilities that the
 * platform or the configuration lacks stay `undefined`.
 */
import { Device } from '@capacitor/device'
import { Keyboard } from '@capacitor/keyboard'
import { ScreenOrientation, type OrientationLockType } from '@capacitor/screen-orientation'
import { openNativeDriver } from '@/platform/database/native-driver'
import { detach } from '@/platform/errors'
import { broadcast } from '@/platform/listeners'
import { log } from '@/platform/log'
import type { Analytics, Phone } from '@/platform/phone/phone'
import { exit, watchBackKey, watchLinks, watchResumes } from './app-events'
import { dialogs } from './dialogs'
import { files } from './files'
import { watchNetwork } from './network'
import { browser, documents, launcher } from './outside-pages'
import { FirebaseAnalytics, isAndroid, Kestrin, platform, Sqlite } from './plugins'
import { startPush } from './push'
import { startSharing } from './sharing'
import { growTextFromRoot } from './text-size'
import { dressWindow } from './window'

export async function nativePhone(): Promise<Phone> {
  // Not awaited: a failure is logged and neither delays nor ends the start.
  if (isAndroid) growTextFromRoot().catch((error: unknown) => log.error('TextSize', error))
  // `watchNetwork` ends only after a first reading, so `isOnline` doesn't have to guess. If either
  // call rejects, there is no phone at all.
  const [network, { value: hasFirebase }] = await Promise.all([watchNetwork(), Kestrin.isFirebaseConfigured()])
  dressWindow()

  return {
    hasBridge: true,
    network,
    device: async () => ({ hardwareId: (await Device.getId()).identifier, platform }),
    openDatabase: (name) => openNativeDriver(Sqlite, platform, name),
    onResume: watchResumes(network.refresh),
    onBackKey: watchBackKey(),
    onLink: watchLinks(),
    exit,
    dialogs,
    browser,
    documents,
    launcher,
    sharing: startSharing(),
    files,
    orientation: {
      // The cast checks nothing: a wrong name reaches the plugin as it is.
      lock: (orientation) => ScreenOrientation.lock({ orientation: orientation as OrientationLockType }),
      unlock: () => ScreenOrientation.unlock(),
    },
    keyboard: { onChange: watchKeyboard(), showAccessoryBar: isAndroid ? undefined : showAccessoryBar },
    playServices: isAndroid ? playServices : undefined,
    push: hasFirebase ? startPush() : undefined,
    analytics: hasFirebase ? analytics : undefined,
  }
}

const playServices = { areAvailable: async () => (await Kestrin.arePlayServicesAvailable()).value }

const analytics: Analytics = {
  setEnabled: (enabled) => FirebaseAnalytics.setEnabled({ enabled }),
  setScreen: (screenName) => FirebaseAnalytics.setCurrentScreen({ screenName }),
  logEvent: (name, params) => FirebaseAnalytics.logEvent({ name, params }),
}

const showAccessoryBar = () => Keyboard.setAccessoryBarVisible({ isVisible: true })

/**
 * The "will" events come before the keyboard has finished moving, so listeners hear of the change
 * early.
 */
function watchKeyboard() {
  const changes = broadcast<boolean>()
  detach(Keyboard.addListener('keyboardWillShow', () => changes.send(true)))
  detach(Keyboard.addListener('keyboardWillHide', () => changes.send(false)))
  return changes.listen
}
