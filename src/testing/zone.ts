import { onTestFinished } from 'vitest'
import { cdp } from 'vitest/browser'

const setZone = (timezoneId: string) => cdp().send('Emulation.setTimezoneOverride', { timezoneId })

/** Moves the phone to a time zone, such as "Atlantic/Azores", until the test ends. */
export async function useZone(zone: string): Promise<void> {
  await setZone(zone)
  onTestFinished(async () => void (await setZone('')))
}
