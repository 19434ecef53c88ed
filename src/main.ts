import '@/assets/styles.css'
// Named here, the splash's sheets come in the first file instead of two more.
import '@/app/screens/start/splash.css'
import '@/app/shell/page.css'
import { createApp } from 'vue'
import App from '@/app/App.vue'
import { addressOf, readAddress } from '@/app/core/addresses'
import { applicationLoad, loadApplication, openDriver } from '@/app/core/application-load'
import { OnApplicationResume } from '@/app/core/application-resume'
import { goBackOrExit } from '@/app/core/navigation'
import { openFromOutside } from '@/app/core/outside-links'
import { destinationOf } from '@/app/destinations'
import { takeDelivery } from '@/app/shell/push-deliveries'
import { detach, handleError } from '@/platform/errors'
import { log } from '@/platform/log'
import { messages } from '@/platform/messages'
import { startPages } from '@/platform/pages/pages'
import { secureAddressOf } from '@/platform/pages/secure-address'
import { onBackKey } from '@/platform/phone/back-key'
import { findPhone } from '@/platform/phone/find-phone'
import { installPhone, phone } from '@/platform/phone/phone'

const app = createApp(App)

async function start() {
  const askedAddress = location.pathname + location.search
  if (readAddress(askedAddress)) await openFromOutside(askedAddress)

  const finding = findPhone()
  // The splash's code comes meanwhile. A failure is told when the page is opened.
  import('@/app/screens/start/Splash.vue').catch(() => {})
  installPhone(await finding)
  void openDriver()
  listenToPhone()
  await startPages(app, addressOf('Splash'), destinationOf)
}

function listenToPhone() {
  onBackKey(goBackOrExit)
  phone.onResume(() => detach(OnApplicationResume()))
  phone.onLink((address) => detach(openFromOutside(address)))
  phone.push?.listen((delivery) => detach(takeDelivery(delivery)))
}

function loadBehindSplash() {
  detach(loadApplication())
  // The splash has nothing to tap.
  detach(import('@/platform/double-taps').then(({ dropSecondTaps }) => dropSecondTaps()))
  detach(import('@/platform/fetch-on-return').then(({ watchNetworkWake }) => watchNetworkWake()))
  detach(import('@/platform/pages/next-focus').then(({ followFocus }) => followFocus()))
  detach(import('@/platform/pages/pressed-control').then(({ rememberPressedControls }) => rememberPressedControls()))
  detach(import('@/app/core/application-ready').then(({ OnApplicationReady }) => OnApplicationReady()))
  // Nearly every start ends there: its code loads while the splash waits for the server.
  detach(import('@/app/screens/home/HomeScreen.vue'))
}

function giveUp(error: unknown) {
  log.error('Kestrin', error)
  applicationLoad.failure = messages['AppInitError.Generic']
}

app.config.errorHandler = (error) => handleError(error)
addEventListener('unhandledrejection', (event) => handleError(event.reason))
// The browser's own notices, such as that of a resize loop, come without an error.
addEventListener('error', (event) => event.error && handleError(event.error))

const secureAddress = secureAddressOf(location.href, isSecureContext)
if (secureAddress) location.replace(secureAddress)
else {
  app.mount('#app')
  start().then(loadBehindSplash, giveUp)
}
