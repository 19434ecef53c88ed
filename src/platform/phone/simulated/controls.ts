import type { Phone, PushDelivery } from '@/platform/phone/phone'

export type Facility = { [Name in keyof Phone]-?: undefined extends Phone[Name] ? Name : never }[keyof Phone]

/** The state in which the phone is when the app starts. */
export interface SimulatorSetup {
  isOnline?: boolean
  platform?: string
  hardwareId?: string
  pushToken?: string
  hasPlayServices?: boolean
  /** "bridge" takes every facility with it. */
  missing?: (Facility | 'bridge')[]
  /** Calls that reject, such as "push.token". */
  failing?: string[]
  /** What was delivered or tapped before the start. */
  deliveries?: PushDelivery[]
}

/** The hand that works the simulated phone, in a test or in the browser's console. */
export interface Simulator {
  readonly phone: Phone
  /** Every call of a facility, oldest first, such as `{ name: 'sharing.share', inputs: [{ … }] }`. */
  readonly calls: { name: string; inputs: unknown[] }[]
  /** What is in the app's storage now, by address. */
  readonly files: Map<string, Uint8Array>
  /** The shared files as they were at that moment, as data addresses. */
  readonly sharedFiles: string[]
  /** The inputs of each call of this name. */
  callsOf(name: string): unknown[][]
  setOnline(isOnline: boolean): void
  fail(name: string, message?: string): void
  mend(name: string): void
  remove(facility: Facility | 'bridge'): void
  /** From now on dialogs aren't shown: the function answers them, true for yes. */
  answerDialogs(answer: (dialog: { title: string; message: string }) => boolean | Promise<boolean>): void
  deliver(delivery: PushDelivery): void
  openLink(address: string): void
  pressBackKey(): void
  setKeyboard(isOpen: boolean): void
  resume(): void
}

declare global {
  interface Window {
    simulator: Simulator
    simulatorSetup?: SimulatorSetup
  }
}
