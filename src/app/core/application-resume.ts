import { log } from '@/platform/log'
import { phone } from '@/platform/phone/phone'
import { SyncUnit } from '@/sync/sync-unit'
import { runner } from './sync-triggers'

/** Takes its turn among the other units, and no page hears of it. */
export async function OnApplicationResume(): Promise<void> {
  if (phone.network.isOnline()) await runner.runSilently(SyncUnit.OnAppResume)
  else log.error('OnApplicationResume', 'There is no network')
}
