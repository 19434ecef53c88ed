import type { Phone } from './phone'

/** The build's mode decides, and what the other modes need is left out of it: see `vite.config.ts`. */
export async function findPhone(): Promise<Phone> {
  if (import.meta.env.MODE === 'phones') return (await import('./native/native-phone')).nativePhone()
  if (import.meta.env.MODE === 'production') return (await import('./bare-browser')).bareBrowser
  const { simulatePhone } = await import('./simulated/simulated-phone')
  window.simulator = simulatePhone(window.simulatorSetup)
  return window.simulator.phone
}
