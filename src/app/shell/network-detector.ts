import { onMounted } from 'vue'
import { LastURLBeforeOffline } from '@/app/core/last-url-before-offline'
import { openScreen } from '@/app/core/navigation'
import { transaction } from '@/platform/database/database'
import { currentPage, isGoingBack } from '@/platform/pages/pages'
import { phone } from '@/platform/phone/phone'

/** Leads to the offline screen when the page comes without a network. Gives the listener that does so at a tap. */
export function NetworkDetector(isOn: () => boolean): () => Promise<void> {
  const { address = '', transition } = currentPage.value ?? {}
  const isCutOff = () => isOn() && !phone.network.isOnline()

  async function standAside() {
    const showOffline = () => openScreen('Offline', {}, { transition: 'None' })
    await Promise.all([transaction((tx) => LastURLBeforeOffline.set(address, tx)), showOffline()])
  }

  onMounted(() => {
    if (!isCutOff()) return
    // After a way forward the retry returns to the page of the tap; after a way back that one has gone.
    return transition === 'SlideFromLeft' ? standAside() : openScreen('Offline')
  })

  return async () => {
    // The page before will stand aside itself: two at once would cost one of them its place in the history.
    if (isCutOff() && !isGoingBack()) await standAside()
  }
}
