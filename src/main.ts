import '@/assets/styles.css'
import { createApp } from 'vue'
import App from '@/app/App.vue'
import { addressOf } from '@/app/core/addresses'
import { loadApplication } from '@/app/core/application-load'
import { destinationOf } from '@/app/destinations'
import { handleError } from '@/platform/errors'
import { currentPage, startPages } from '@/platform/pages/pages'
import { findPhone } from '@/platform/phone/find-phone'
import { installPhone } from '@/platform/phone/phone'

const handleUncaught = (error: unknown) => handleError(error, currentPage.value?.flow)

async function start() {
  const askedAddress = location.pathname + location.search
  installPhone(await findPhone())

  const app = createApp(App)
  app.config.errorHandler = handleUncaught
  await startPages(app, addressOf('Splash'), destinationOf)
  app.mount('#app')

  await loadApplication(askedAddress)
}

addEventListener('unhandledrejection', (event) => handleUncaught(event.reason))
// The browser's own notices, such as that of a resize loop, come without an error.
addEventListener('error', (event) => event.error && handleUncaught(event.error))
void start()
