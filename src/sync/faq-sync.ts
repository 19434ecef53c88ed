import {
  LocalFAQ_CreateOrUpdateAll,
  LocalFAQ_DeleteByIds,
  LocalFAQKeyword_SyncByLocalFAQId,
} from '@/communications/faqs'
import { call } from '@/platform/backend/call'
import { db, transaction, type Tx } from '@/platform/database/database'
import { record } from '@/platform/records/record'
import { SyncFAQs as FAQSet } from './data-set-records'
import { GetSyncProperties, moveSyncTimes } from './sync-properties'

const Answer = record({ SyncFAQs: FAQSet })

export async function SyncOnPlusScreen(): Promise<void> {
  const { FAQsLastSyncOn } = await GetSyncProperties(db)
  const { SyncFAQs: faqs } = await call('Kstrin_MSync/ActionServer_SyncOnPlusScreen', { FAQsLastSyncOn }, Answer)
  if (!faqs.Success) return
  await transaction(async (tx) => {
    await SyncFAQs(faqs, tx)
    await moveSyncTimes({ FAQsLastSyncOn: faqs.New_SyncOn }, tx)
  })
}

export async function SyncFAQs(faqs: FAQSet, tx: Tx): Promise<void> {
  await LocalFAQ_CreateOrUpdateAll(faqs.LocalFAQList, tx)
  await LocalFAQKeyword_SyncByLocalFAQId(faqs, tx)
  await LocalFAQ_DeleteByIds(faqs.DeletedFAQIdList, tx)
}
