/*
 * Runs the synchronisation of questions and their keywords against a test server. The first case
 * takes the server's own data, the later ones lay out four questions with one keyword each and
 * send a prepared answer on top. What counts is the stored titles, keywords and sync time.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { faqKeywordTable, faqTable } from '@/communications/faq-tables'
import { db } from '@/platform/database/database'
import { setNow } from '@/platform/time/clock'
import { addMinutes } from '@/platform/time/instant'
import { useZone } from '@/testing/zone'
import { MORNING } from '@/tickets/operations/testing/service'
import { sync, syncTimes, useSynchronisedPhone } from './testing/synchronised-phone'

const { database, backend, lastInputs, answerNext } = useSynchronisedPhone()

const faq = (Id: number, Title: string) => ({ Id, Title })
const keyword = (Id: number, InformationItemId: number, Keyword: string) => ({ Id, InformationItemId, Keyword })

const stored = async () => ({
  titles: (await faqTable.all(db)).map((row) => `${row.Id} ${row.Title}`),
  keywords: (await faqKeywordTable.all(db)).map((row) => `${row.InformationItemId} ${row.Keyword}`),
})

it('brings all questions, then asks from the server’s time on, on a phone in the Azores that is ahead', async () => {
  await useZone('Atlantic/Azores')
  setNow(addMinutes(MORNING, 90))
  await sync('PlusScreen')
  const first = await stored()
  expect(first.titles).toContainEqual(expect.stringContaining('Como recebo alertas de um evento?'))
  expect(first.keywords).toContainEqual(expect.stringContaining('sino'))

  // Nothing has changed since, so a second run must leave the store as it was. It asks from the
  // server's time, although the phone's clock is 90 minutes ahead.
  await sync('PlusScreen')
  expect(await lastInputs()).toEqual({ FAQsLastSyncOn: MORNING })
  expect(await stored()).toEqual(first)
})

describe('later changes', () => {
  // Each question is a case of its own. 1 has a keyword in the answer but isn't named, so it keeps
  // the old one. 2 is named twice and must get its new keyword once. 3 is named without any
  // keyword and loses the old one. 4 is changed and deleted in the same answer, and the deletion
  // wins.
  const changes = {
    LocalFAQList: [faq(1, 'renamed'), faq(4, 'changed and deleted')],
    LocalFAQKeywordList: [keyword(11, 1, 'not named'), keyword(21, 2, 'new'), keyword(41, 4, 'new')],
    FAQIdWithKeywordUpdateList: [2, 2, 3, 4],
    DeletedFAQIdList: [4],
  }

  beforeEach(async () => {
    const ids = [1, 2, 3, 4]
    await answerNext('PlusScreen', {
      SyncFAQs: {
        LocalFAQList: ids.map((id) => faq(id, 'old')),
        LocalFAQKeywordList: ids.map((id) => keyword(id * 10, id, 'old')),
        FAQIdWithKeywordUpdateList: ids,
      },
    })
    await sync('PlusScreen')
    // With the server's time unchanged, a sync time moved by mistake could not be told from the
    // old one.
    await backend.clock({ forwardMinutes: 10 })
  })

  it('replace the keywords of the questions named, and delete a question with its keywords', async () => {
    await answerNext('PlusScreen', { SyncFAQs: changes })
    await sync('PlusScreen')

    expect(await stored()).toEqual({ titles: ['1 renamed', '2 old', '3 old'], keywords: ['1 old', '2 new'] })
  })

  it('leave questions, keywords and time alone when the data set or a write fails', async () => {
    const before = [await stored(), await syncTimes()]

    await answerNext('PlusScreen', { SyncFAQs: { ...changes, Success: false } })
    await sync('PlusScreen')
    await answerNext('PlusScreen', { SyncFAQs: changes })
    // Keywords are written after the questions, so by now question 1 has its new title within the
    // transaction, and that has to be undone too.
    database.failWrites(/INTO "LocalFAQKeyword"/)
    await expect(sync('PlusScreen')).rejects.toThrow('disk I/O error')

    expect([await stored(), await syncTimes()]).toEqual(before)
  })
})
