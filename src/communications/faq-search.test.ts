/*
 * Checks which questions GetLocalFAQs finds, and in what order, in a database that is filled
 * through the save functions. Question 1 has no keyword, so only its title can match.
 */
import { beforeEach, expect, test } from 'vitest'
import { db, transaction } from '@/platform/database/database'
import { useDatabase } from '@/testing/database'
import { GetLocalFAQs } from './faq-search'
import { LocalFAQ_CreateOrUpdateAll, LocalFAQKeyword_CreateOrUpdateAll } from './faqs'

useDatabase()

beforeEach(() =>
  transaction(async (tx) => {
    await LocalFAQ_CreateOrUpdateAll(
      [
        { Id: 1, OrderForMobile: 30, Title: 'Quando é pago o PRÉMIO?' },
        { Id: 2, OrderForMobile: 10, Title: 'O que é um BILHETE?' },
        { Id: 3, OrderForMobile: 20, Title: 'Como gero um QR Code?' },
      ],
      tx,
    )
    await LocalFAQKeyword_CreateOrUpdateAll(
      [
        { Id: 1, InformationItemId: 2, Keyword: 'bilhete' },
        { Id: 2, InformationItemId: 2, Keyword: 'bilhetes' },
        { Id: 3, InformationItemId: 3, Keyword: 'código' },
      ],
      tx,
    )
  }),
)

const found = async (SearchValue: string, MaxRecords = 25) =>
  (await GetLocalFAQs({ SearchValue, MaxRecords }, db)).map(({ Id }) => Id)

// Texts under three characters return the whole list by OrderForMobile: 10, 20, 30 gives the ids
// 2, 3, 1. "QR " has three with its space, so it filters. "ódig" matches only the keyword
// "código", and the quote in the last row is searched for as plain text.
test.each([
  ['', [2, 3, 1]],
  ['çã', [2, 3, 1]],
  ['QR ', [3]],
  ['bilhete', [2]],
  ['ódig', [3]],
  ['PAGO', [1]],
  ['prémio', []],
  ['que%bil', [2]],
  ["' OR 1=1 --", []],
])('"%s" finds the questions %j', async (text, ids) => {
  expect(await found(text)).toEqual(ids)
})

test('the limit cuts the end of the list', async () => {
  expect(await found('', 2)).toEqual([2, 3])
})
