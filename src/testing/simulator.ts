/*
 * Builds a simulated phone, installs it for the platform and shares it with the tests through one
 * variable.
 */
import { installPhone } from '@/platform/phone/phone'
import type { Simulator, SimulatorSetup } from '@/platform/phone/simulated/controls'
import { simulatePhone } from '@/platform/phone/simulated/simulated-phone'

/** Every test starts with a new phone. */
export let simulator: Simulator

/**
 * Values in `setup` win over the default hardware id.
 */
export function usePhone(setup: SimulatorSetup = {}): Simulator {
  simulator = simulatePhone({ hardwareId: 'test-phone', ...setup })
  installPhone(simulator.phone)
  return simulator
}
