import { onMounted } from 'vue'
import { LastURLBeforeOffline } from '@/app/core/last-url-before-offline'
import { openScreen } from '@/app/core/navigation'
import { transaction } from '@/platform/database/database'
import { currentPage } from '@/platform/pages/pages'
import { phone } from '@/platform/phone/phone'

/** Leads to the offline screen when the page comes without a network. Gives the listener that does so at a tap. */
export function NetworkDetector(isOn: () => boolean): () => Promise<void> {
  const address = currentPage.value?.address ?? ''
  const isCutOff = () => isOn() && !phone.network.isOnline()

  onMounted(() => (isCutOff() ? openScreen('Offline') : undefined))

  return async () => {
    if (!isCutOff()) return
    await Promise.all([
      transaction((tx) => LastURLBeforeOffline.set(address, tx)),
      openScreen('Offline', {}, { transition: 'None' }),
    ])
  }
}
