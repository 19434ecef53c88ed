/*
 * Shows the system's dialogs through the queue that the share sheet also uses, so that each waits
 * its turn to cover the app.
 */
import { Dialog } from '@capacitor/dialog'
import type { Dialogs } from '@/platform/phone/phone'
import { whenUncovered } from './overlays'

export const dialogs: Dialogs = {
  alert: ({ title, message, button }) => whenUncovered(() => Dialog.alert({ title, message, buttonTitle: button })),
  async confirm({ title, message, yes, no }) {
    const ask = () => Dialog.confirm({ title, message, okButtonTitle: yes, cancelButtonTitle: no })
    return (await whenUncovered(ask)).value
  },
}
