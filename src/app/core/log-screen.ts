import { log } from '@/platform/log'
import { phone } from '@/platform/phone/phone'

/** The path alone: a screen's inputs never reach the analytics service. */
export async function LogScreen(): Promise<void> {
  await phone.analytics?.setScreen(location.pathname).catch((error: unknown) => log.error('LogScreen', error))
}
