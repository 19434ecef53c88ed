/*
 * Asks the server for the questions changed since the last sync time and stores them with their
 * keywords. The data and the new sync time share one transaction: if a write fails neither
 * changes, and the next run asks for the same changes again.
 */
import {
  LocalFAQ_CreateOrUpdateAll,
  LocalFAQ_DeleteByIds,
  LocalFAQKeyword_SyncByLocalFAQId,
} from '@/communications/faqs'
import { call } from '@/platform/backend/call'
import { db, transaction, type Tx } from '@/platform/database/database'
import type { SyncFAQs as FAQSet } from './data-set-records'
import { Server_SyncOnPlusScreen } from './sync-endpoints'
import { GetSyncProperties, moveSyncTimes } from './sync-properties'

export async function SyncOnPlusScreen(): Promise<void> {
  const { FAQsLastSyncOn } = await GetSyncProperties(db)
  const { SyncFAQs: faqs } = await call(Server_SyncOnPlusScreen, { FAQsLastSyncOn })
  if (!faqs.Success) return
  await transaction(async (tx) => {
    await SyncFAQs(faqs, tx)
    await moveSyncTimes({ FAQsLastSyncOn: faqs.New_SyncOn }, tx)
  })
}

export async function SyncFAQs(faqs: FAQSet, tx: Tx): Promise<void> {
  // The order matters: a question that is both changed and deleted is stored first and then goes,
  // together with the keywords just written for it.
  await LocalFAQ_CreateOrUpdateAll(faqs.LocalFAQList, tx)
  await LocalFAQKeyword_SyncByLocalFAQId(faqs, tx)
  await LocalFAQ_DeleteByIds(faqs.DeletedFAQIdList, tx)
}
