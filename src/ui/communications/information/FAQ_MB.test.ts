/*
 * Stores one question, lets the first read of the list fail, and follows the page from its error
 * text through a retry to the opened question. The host's callback has to get the stored id, 7.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { LocalFAQ_CreateOrUpdate } from '@/communications/faqs'
import { db, transaction } from '@/platform/database/database'
import { useDatabase } from '@/testing/database'
import FAQ_MB from './FAQ_MB.vue'

useDatabase()
enableAutoUnmount(afterEach)

test('a first read that fails is told from an empty list, and can be tried again', async () => {
  await transaction((tx) => LocalFAQ_CreateOrUpdate({ Id: 7, OrderForMobile: 1, Title: 'O que é uma cota?' }, tx))
  // One rejection is queued, so the later calls of db.query reach the database again and the retry
  // finds the stored row.
  vi.spyOn(db, 'query').mockRejectedValueOnce(new Error('disk I/O error'))
  const [GoToFAQDetail, errorHandler] = [vi.fn(), vi.fn()]
  const list = mount(FAQ_MB, {
    props: { GoToFAQDetail },
    attachTo: document.body,
    global: { config: { errorHandler } },
  })

  await expect.poll(() => list.text()).toContain('Não foi possível carregar.')
  expect(errorHandler).toHaveBeenCalledOnce()

  await page.getByRole('button', { name: 'Tentar novamente' }).click()
  await page.getByRole('button', { name: 'O que é uma cota?' }).click()
  expect(GoToFAQDetail).toHaveBeenCalledExactlyOnceWith(7)
})
