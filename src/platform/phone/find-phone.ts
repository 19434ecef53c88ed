import { bareBrowser } from './bare-browser'
import type { Phone } from './phone'

export async function findPhone(): Promise<Phone> {
  if (import.meta.env.MODE === 'production') return bareBrowser
  const { simulatePhone } = await import('./simulated/simulated-phone')
  window.simulator = simulatePhone(window.simulatorSetup)
  return window.simulator.phone
}
