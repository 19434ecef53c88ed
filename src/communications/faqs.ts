/*
 * Writes questions and their keywords to the local database. Each function works in the
 * transaction that its caller passes in, so several calls can succeed or fail together. A keyword
 * points to its question by InformationItemId, and it is this code, not the tables, that keeps the
 * two in step.
 */
import type { Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import type { LocalFAQ, LocalFAQKeyword } from './faq-records'
import { faqKeywordTable, faqTable } from './faq-tables'

export async function LocalFAQ_CreateOrUpdate(faq: LocalFAQ, tx: Tx): Promise<void> {
  await faqTable.save(faq, tx)
}

export function LocalFAQ_CreateOrUpdateAll(LocalFAQList: readonly LocalFAQ[], tx: Tx): Promise<void> {
  return faqTable.saveAll(LocalFAQList, tx)
}

/** Its keywords stay. */
export function LocalFAQ_Delete(LocalFAQId: number, tx: Tx): Promise<void> {
  return faqTable.delete(LocalFAQId, tx)
}

/** The keywords stay. */
export function LocalFAQ_DeleteAll(tx: Tx): Promise<void> {
  return faqTable.clear(tx)
}

/** With their keywords. */
export async function LocalFAQ_DeleteByIds(DeletedFAQIdList: readonly number[], tx: Tx): Promise<void> {
  for (const id of DeletedFAQIdList) {
    await LocalFAQ_Delete(id, tx)
    await LocalFAQKeyword_DeleteAllByLocalFAQId(id, tx)
  }
}

export async function LocalFAQKeyword_CreateOrUpdate(keyword: LocalFAQKeyword, tx: Tx): Promise<void> {
  await faqKeywordTable.save(keyword, tx)
}

export function LocalFAQKeyword_CreateOrUpdateAll(keywords: readonly LocalFAQKeyword[], tx: Tx): Promise<void> {
  return faqKeywordTable.saveAll(keywords, tx)
}

export function LocalFAQKeyword_Delete(LocalFAQKeywordId: number, tx: Tx): Promise<void> {
  return faqKeywordTable.delete(LocalFAQKeywordId, tx)
}

export function LocalFAQKeyword_DeleteAll(tx: Tx): Promise<void> {
  return faqKeywordTable.clear(tx)
}

/**
 * Matches the question's id, not the keyword's own. A question without keywords is no error.
 */
export async function LocalFAQKeyword_DeleteAllByLocalFAQId(LocalFAQId: number, tx: Tx): Promise<void> {
  await tx.run(sql`DELETE FROM ${faqKeywordTable} WHERE "InformationItemId" = ${LocalFAQId}`)
}

interface KeywordUpdate {
  LocalFAQKeywordList: readonly LocalFAQKeyword[]
  FAQIdWithKeywordUpdateList: readonly number[]
}

/** Each question that is named ends with exactly its received keywords. Those of other questions are ignored. */
export async function LocalFAQKeyword_SyncByLocalFAQId(update: KeywordUpdate, tx: Tx): Promise<void> {
  // A question that is named twice is cleared once.
  const named = new Set(update.FAQIdWithKeywordUpdateList)
  // Clearing comes before saving, or it would take the new keywords too. With 7 and 8 named and
  // keywords received for 7 and 9, 7 gets its new ones, 8 ends with none and 9 stays as it was.
  for (const id of named) await LocalFAQKeyword_DeleteAllByLocalFAQId(id, tx)
  // Keywords of a question that isn't named would mix with its old ones, which were not cleared.
  const keywords = update.LocalFAQKeywordList.filter((keyword) => named.has(keyword.InformationItemId))
  await LocalFAQKeyword_CreateOrUpdateAll(keywords, tx)
}
