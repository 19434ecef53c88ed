/*
 * Plays four starts in a row on one database and notes which of them show a toast.
 */
import { expect, test } from 'vitest'
import { hideToast, shownToast } from '@/platform/toast'
import { useDatabase } from '@/testing/database'
import { announceUpgrade } from './upgrade-notice'

useDatabase()

test('only the first start after an upgrade tells of it', async () => {
  const told = []
  for (const version of ['1.0.0', '1.0.0', '1.1.0', '1.1.0']) {
    // Otherwise the toast of an earlier round would count for this one.
    hideToast()
    await announceUpgrade(version)
    told.push(shownToast.value !== undefined)
  }
  expect(told).toEqual([false, false, true, false])
})
