import { lisbonDay } from '@/platform/time/lisbon'
import { sampleAlerts, type Alert } from './sample/alerts'
import type { State } from './state'

/** The sample alerts with what tests have added, changed and deleted, by id. */
export function alertsOf(state: State, origin: string): Map<number, Alert> {
  return new Map([...sampleAlerts(lisbonDay(state.clock.now()), origin), ...state.alerts])
}
