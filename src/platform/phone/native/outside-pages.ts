import { AppLauncher } from '@capacitor/app-launcher'
import { Browser } from '@capacitor/browser'
import { detach } from '@/platform/errors'
import type { InAppBrowser } from '@/platform/phone/phone'
import { whenUncovered } from './overlays'
import { isAndroid, Kestrin } from './plugins'

export const launcher = {
  async open(url: string) {
    if (!(await AppLauncher.openUrl({ url })).completed) throw new Error('No app opens this address')
  },
}

/** The system's view serves "_blank" too, and has no options: outside pages never get near the app's bridge. */
export const browser: InAppBrowser = {
  open: (url, target) => (target === '_system' ? launcher.open(url) : showOverApp(url)),
}

/** iOS's view shows a PDF; Android's would only download it. */
export const documents = {
  open: (url: string) => (isAndroid ? Kestrin.openDocument({ url }).catch(() => showOverApp(url)) : showOverApp(url)),
}

async function showOverApp(url: string) {
  await Browser.open({ url })
  if (isAndroid) return
  const closed = browserClosed()
  detach(whenUncovered(() => closed))
}

function browserClosed() {
  return new Promise<void>((resolve) => {
    const listening = Browser.addListener('browserFinished', () => resolve(listening.then(({ remove }) => remove())))
  })
}
