import { App } from '@capacitor/app'
import { detach } from '@/platform/errors'
import { broadcast, mailbox } from '@/platform/listeners'
import { addressOfLink } from './link'
import { isAndroid } from './plugins'

/** `catchUp` runs before the listeners: changes of the network aren't told to an app in the background. */
export function watchResumes(catchUp: () => Promise<void>) {
  const resumes = broadcast()
  let wasAway = false

  // Android also pauses and resumes for a permission's dialog or the share sheet; it is inactive only out of sight.
  if (isAndroid) detach(App.addListener('appStateChange', ({ isActive }) => (wasAway ||= !isActive)))
  else detach(App.addListener('pause', () => (wasAway = true)))

  function resume() {
    if (wasAway) detach(catchUp().then(() => resumes.send()))
    wasAway = false
  }

  detach(App.addListener('resume', resume))
  return resumes.listen
}

/** A press that nobody takes goes back, and from the first page to the phone's home screen. */
export function watchBackKey() {
  const presses = mailbox<boolean>()
  presses.listen((canGoBack) => (canGoBack ? history.back() : detach(App.minimizeApp())))
  if (isAndroid) detach(App.addListener('backButton', ({ canGoBack }) => presses.send(canGoBack)))
  return (listener: () => void) => presses.listen(() => listener())
}

/** The plugin keeps the link of a cold start for its first listener. */
export function watchLinks() {
  const links = mailbox<string>()

  function take({ url }: { url: string }) {
    const address = addressOfLink(url)
    if (address) links.send(address)
  }

  detach(App.addListener('appUrlOpen', take))
  return links.listen
}

/** An iOS app may not close itself. */
export async function exit(): Promise<void> {
  if (isAndroid) await App.exitApp()
}
