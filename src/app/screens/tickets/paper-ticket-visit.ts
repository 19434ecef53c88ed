import { watch } from 'vue'
import { openScreen } from '@/app/core/navigation'
import { LockOrientation } from '@/device/orientation'
import { currentPage } from '@/platform/pages/pages'
import { Log_PhysicalTicket } from '@/util/usage-events'

const turnUpright = () => LockOrientation('portrait')

/** Opens the guide in landscape. The phone turns back whichever way the guide is left, and when it fails to open. */
export async function openPaperTicket(LocalTicketId: number): Promise<void> {
  LockOrientation('landscape')
  Log_PhysicalTicket()
  try {
    await openScreen('PhysicalTicket', { LocalTicketId })
  } finally {
    if (currentPage.value?.name === 'PhysicalTicket') watch(currentPage, turnUpright, { once: true })
    else turnUpright()
  }
}
