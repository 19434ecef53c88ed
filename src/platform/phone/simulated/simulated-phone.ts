/*
 * Builds a phone out of browser parts, together with the controls that work it. What the app calls
 * on `phone` passes through `recorded`, which notes the call, rejects it if it is set to fail, and
 * otherwise performs it. The controls change variables that the phone reads at the moment of use,
 * such as `isOnline`, `missing` and `failures`, so a change holds from the next call without a new
 * phone. Events take the other way: the controls send them, and the app hears them through the
 * phone's listeners.
 */
import { broadcast, mailbox } from '@/platform/listeners'
import { log } from '@/platform/log'
import { bareBrowser } from '@/platform/phone/bare-browser'
import type { Phone, PushDelivery } from '@/platform/phone/phone'
import { base64Of } from '@/platform/records/base64'
import type { Facility, Simulator, SimulatorSetup } from './controls'
import { showPageDialog } from './page-dialog'

type Dialog = { title: string; message: string }

function ownHardwareId(): string {
  // Kept in the browser, so that the phone is the same device after a reload. A random 0.5 is
  // "0.i" in base 36 and gives "phone-i".
  const id = localStorage.getItem('simulated-hardware-id') ?? `phone-${Math.random().toString(36).slice(2)}`
  localStorage.setItem('simulated-hardware-id', id)
  return id
}

export function simulatePhone(setup: SimulatorSetup = {}): Simulator {
  const { platform = 'android', hardwareId = ownHardwareId(), hasPlayServices = true } = setup
  let isOnline = setup.isOnline ?? true
  let answer: ((dialog: Dialog) => boolean | Promise<boolean>) | undefined
  const openDialogs: (() => void)[] = []
  const missing = new Set(setup.missing)
  const failures = new Map(setup.failing?.map((name) => [name, `${name} failed`]))
  const calls: Simulator['calls'] = []
  const files = new Map<string, Uint8Array>()
  const sharedFiles: string[] = []
  const deliveries = mailbox<PushDelivery>()
  const links = mailbox<string>()
  const backKey = broadcast()
  const keyboard = broadcast<boolean>()
  const resumes = broadcast()
  const networkReturns = broadcast()
  setup.deliveries?.forEach(deliveries.send)

  function recorded<Inputs extends unknown[], Result = void>(
    name: string,
    perform?: (...inputs: Inputs) => Result | Promise<Result>,
  ) {
    return async (...inputs: Inputs) => {
      calls.push({ name, inputs })
      // Comes after the call is noted, so a call that fails is in `calls` too. The function is
      // async, so the caller gets a rejection and not a throw.
      if (failures.has(name)) throw new Error(failures.get(name))
      return (await perform?.(...inputs)) as Result
    }
  }

  /** True when the last of the buttons was pressed, `undefined` when none was. */
  async function ask({ title, message }: Dialog, buttons: string[]) {
    if (answer) return answer({ title, message })
    const { pressed, dismiss } = showPageDialog(title, message, buttons)
    openDialogs.push(dismiss)
    const index = await pressed
    // Looked up by its function and not popped, since an earlier dialog may close while a later
    // one is still open.
    openDialogs.splice(openDialogs.indexOf(dismiss), 1)
    // For the buttons No and Yes, index 1 gives true and index 0 false. The callers must therefore
    // put the confirming button last.
    return index === undefined ? undefined : index === buttons.length - 1
  }

  const fileAddress = (folder: string, name: string) => `file://${folder}/${name}`

  // `Required` makes the type check fail when `Phone` gains an optional facility that isn't
  // simulated here.
  const facilities: Required<Pick<Phone, Facility>> = {
    dialogs: {
      alert: recorded('dialogs.alert', async (dialog) => void (await ask(dialog, [dialog.button]))),
      confirm: recorded('dialogs.confirm', (dialog) => ask(dialog, [dialog.no, dialog.yes])),
    },
    browser: { open: recorded('browser.open', openTab) },
    documents: { open: recorded('documents.open', openTab) },
    launcher: { open: recorded('launcher.open') },
    sharing: {
      share: recorded('sharing.share', ({ file }) => {
        if (!file) return
        // Only what `files.save` stored under this very address can be shared; for another address
        // the call rejects. The data address made below keeps the content even if the file is
        // removed later.
        const bytes = files.get(file)
        if (!bytes) throw new Error(`There is no file ${file}`)
        sharedFiles.push(`data:image/png;base64,${base64Of(bytes)}`)
      }),
    },
    files: {
      save: recorded('files.save', (folder, name, bytes) => {
        files.set(fileAddress(folder, name), bytes)
        return fileAddress(folder, name)
      }),
      remove: recorded('files.remove', (folder, name) => void files.delete(fileAddress(folder, name))),
    },
    orientation: { lock: recorded('orientation.lock'), unlock: recorded('orientation.unlock') },
    keyboard: { onChange: keyboard.listen, showAccessoryBar: recorded('keyboard.showAccessoryBar') },
    playServices: { areAvailable: recorded('playServices.areAvailable', () => hasPlayServices) },
    push: {
      token: recorded('push.token', () => setup.pushToken ?? `token-of-${hardwareId}`),
      register: recorded('push.register'),
      subscribe: recorded('push.subscribe'),
      unsubscribe: recorded('push.unsubscribe'),
      listen: deliveries.listen,
    },
    analytics: {
      setEnabled: recorded('analytics.setEnabled'),
      setScreen: recorded('analytics.setScreen'),
      logEvent: recorded('analytics.logEvent'),
    },
  }

  const phone: Phone = {
    get hasBridge() {
      return !missing.has('bridge')
    },
    network: { isOnline: () => isOnline && bareBrowser.network.isOnline(), onReturn: networkReturns.listen },
    device: recorded('device', () => ({ hardwareId, platform })),
    openDatabase: recorded('openDatabase', openDatabase),
    onResume: resumes.listen,
    onBackKey: backKey.listen,
    onLink: links.listen,
    exit: recorded('exit'),
  }
  // Getters, so that `remove` also works on a phone already in use. They are not enumerable: a
  // spread of `phone` would lose the facilities. Code that holds on to a facility keeps it after
  // its removal.
  for (const name of Object.keys(facilities) as Facility[]) {
    Object.defineProperty(phone, name, {
      get: () => (phone.hasBridge && !missing.has(name) ? facilities[name] : undefined),
    })
  }

  // The browser's return to the network counts only while the simulated phone is online as well.
  bareBrowser.network.onReturn(() => isOnline && networkReturns.send())

  return {
    phone,
    calls,
    files,
    sharedFiles,
    callsOf: (name) => calls.filter((call) => call.name === name).map((call) => call.inputs),
    setOnline(value) {
      isOnline = value
      // Asks the phone and not `value`, because the browser itself may be offline. Setting true
      // twice announces the return twice.
      if (phone.network.isOnline()) networkReturns.send()
    },
    fail: (name, message = `${name} failed`) => void failures.set(name, message),
    mend: (name) => void failures.delete(name),
    remove: (facility) => void missing.add(facility),
    answerDialogs: (given) => void (answer = given),
    deliver: deliveries.send,
    openLink: links.send,
    // The newest open dialog takes the key, and the app's handlers hear it only when no dialog is
    // open.
    pressBackKey: () => (openDialogs.at(-1) ?? backKey.send)(),
    setKeyboard: keyboard.send,
    resume: resumes.send,
  }
}

/** A private window refuses its storage, and a page at a plain http address has none. Asking first would slow every start. */
function openDatabase(name: string) {
  return bareBrowser.openDatabase(name).catch(async (error: unknown) => {
    // If the storage directory opens, storage wasn't the obstacle, and the error goes to the
    // caller instead of being hidden behind an empty database.
    if ('storage' in navigator && (await navigator.storage.getDirectory().then(Boolean, () => false))) throw error
    log.error('Simulator', 'The browser has no storage here: the database lasts until the page closes')
    return bareBrowser.openDatabase(':memory:')
  })
}

/** A person gets to see the page; a test reads the call. */
function openTab(url: string) {
  if (!navigator.webdriver) window.open(url, '_blank', 'noopener')
}
