import type { Driver } from '@/platform/database/driver'
import type { Stop } from '@/platform/listeners'

/** What the app asks of the device. A facility that is missing is `undefined`; one that fails rejects. */
export interface Phone {
  /** False in a bare browser. */
  readonly hasBridge: boolean
  readonly network: Network
  device(): Promise<{ hardwareId: string; platform: string }>
  openDatabase(name: string): Promise<Driver>
  onResume(listener: () => void): Stop
  /** For `back-key.ts`, which decides who gets the press. */
  onBackKey(listener: () => void): Stop
  /** A link from outside that opens the app, as path and query. One that came before anyone listened waits. */
  onLink(listener: (address: string) => void): Stop
  exit(): Promise<void>

  readonly dialogs?: Dialogs
  readonly browser?: InAppBrowser
  readonly documents?: { open(url: string): Promise<void> }
  /** Hands a mailto, tel or sms address to the system. */
  readonly launcher?: { open(url: string): Promise<void> }
  /** Ends when the sheet has closed. */
  readonly sharing?: { share(content: Shared): Promise<'cancelled' | void> }
  readonly files?: Files
  readonly orientation?: { lock(orientation: string): Promise<void>; unlock(): Promise<void> }
  /** Only an iPhone's keyboard has an accessory bar. */
  readonly keyboard?: { onChange(listener: (isOpen: boolean) => void): Stop; showAccessoryBar?(): Promise<void> }
  readonly playServices?: { areAvailable(): Promise<boolean> }
  readonly push?: Push
  readonly analytics?: Analytics
}

export interface Network {
  isOnline(): boolean
  /** Hears of a network that was gone and is there again. */
  onReturn(listener: () => void): Stop
}

/** Both end when the user has closed the dialog. */
export interface Dialogs {
  alert(dialog: { title: string; message: string; button: string }): Promise<void>
  /** `undefined` when it was closed without a button, on a phone that tells this from a no. */
  confirm(dialog: { title: string; message: string; yes: string; no: string }): Promise<boolean | undefined>
}

export interface InAppBrowser {
  /** "_blank": the app's own web view; "_self": the system's view over the app; "_system": the browser app. */
  open(url: string, target: string, options: object): Promise<void>
}

export interface Shared {
  /** Without one the system's sheet lets the user choose. */
  channel?: 'email' | 'sms' | 'facebook' | 'twitter' | 'whatsapp'
  message?: string
  subject?: string
  link?: string
  /** The address of a file, as `Files.save` gives it. */
  file?: string
  to?: string[]
  cc?: string[]
  bcc?: string[]
}

/** The app's private, persistent storage. */
export interface Files {
  /** Makes the folder when it is missing. Gives the file's address. */
  save(folder: string, name: string, bytes: Uint8Array): Promise<string>
  remove(folder: string, name: string): Promise<void>
}

export type PushData = Record<string, string>

export type PushDelivery =
  /** Delivered to the open app. */
  | { kind: 'notification'; title: string; body: string; image: string; deepLink: string; data: PushData }
  | { kind: 'silent'; data: PushData }
  /** A tap on a notification, or on one of its actions. */
  | { kind: 'tap' | 'action'; screen: string; data: PushData }

export interface Push {
  token(): Promise<string>
  register(): Promise<void>
  subscribe(topic: string): Promise<void>
  unsubscribe(topic: string): Promise<void>
  /** A delivery goes to whoever listened last, and waits while nobody does. */
  listen(listener: (delivery: PushDelivery) => void): Stop
}

export interface Analytics {
  setEnabled(isEnabled: boolean): Promise<void>
  setScreen(name: string): Promise<void>
  logEvent(name: string, parameters: Record<string, string>): Promise<void>
}

/** Installed before the first screen. Ask it when needed: don't keep a facility. */
export let phone: Phone

export function installPhone(installed: Phone): void {
  phone = installed
}
