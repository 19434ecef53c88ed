import { bareBrowser } from './bare-browser'
import type { Phone } from './phone'

/** The shell puts its bridge on the page before any script runs; asking it spares a browser Capacitor's code. */
function isInShell() {
  return (window as { Capacitor?: { isNativePlatform(): boolean } }).Capacitor?.isNativePlatform()
}

export async function findPhone(): Promise<Phone> {
  if (isInShell()) return (await import('./native/native-phone')).nativePhone()
  if (import.meta.env.MODE === 'production') return bareBrowser
  const { simulatePhone } = await import('./simulated/simulated-phone')
  window.simulator = simulatePhone(window.simulatorSetup)
  return window.simulator.phone
}
