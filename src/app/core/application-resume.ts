import { CommunicationException } from '@/platform/exceptions'
import { log } from '@/platform/log'
import { phone } from '@/platform/phone/phone'
import { SyncUnit } from '@/sync/sync-unit'
import { runner } from './sync-triggers'

/** Takes its turn among the other units, and no page hears of it. A server out of reach is only logged. */
export async function OnApplicationResume(): Promise<void> {
  if (!phone.network.isOnline()) return log.error('OnApplicationResume', 'There is no network')
  try {
    await runner.runSilently(SyncUnit.OnAppResume)
  } catch (error) {
    if (!(error instanceof CommunicationException)) throw error
    log.error('OnApplicationResume', error)
  }
}
