/*
 * Follows one mounted alert page through three states: an alert missing from the phone, the same
 * alert once stored, and a switch to another alert. The body comes from the test back end, the
 * title from the stored row.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { LocalAlert } from '@/communications/alert-records'
import { alertTable } from '@/communications/alert-table'
import { LocalAlert_CreateOrUpdate } from '@/communications/alerts'
import { db, transaction } from '@/platform/database/database'
import { useBackend } from '@/testing/backend'
import { useDatabase } from '@/testing/database'
import AlertDetail_MB from './AlertDetail_MB.vue'

useDatabase()
useBackend()
enableAutoUnmount(afterEach)

test('an alert that the phone does not hold shows its body alone, until it comes; the next one is shown and marked', async () => {
  const store = (alert: LocalAlert) => transaction((tx) => LocalAlert_CreateOrUpdate(alert, tx))
  const late = LocalAlert({ AlertId: 501, Title: 'Alteração de horário' })
  const held = LocalAlert({ AlertId: 502, Title: 'Evento adiado' })
  await store(held)

  const AlertMissing = vi.fn()
  const block = mount(AlertDetail_MB, { props: { AlertId: 501, AlertMissing } })
  await expect.poll(() => block.text()).toMatch(/^O jogo Lagoa/)
  // Showing the body of a missing alert must neither create a row for it nor mark the other one as
  // read.
  expect(await alertTable.all(db)).toEqual([held])

  await block.setProps({ Refresh: true })
  await store(late)
  // The row was stored after the previous change of `Refresh`, so this further change is what
  // brings its title in.
  await block.setProps({ Refresh: false })
  await expect.poll(() => block.text()).toMatch(/^Alteração de horário.*O jogo Lagoa/)
  await expect.poll(() => alertTable.all(db)).toEqual([{ ...late, Read: true }, held])

  await block.setProps({ AlertId: 502 })
  // Checked without polling: the old body must be gone at once, before the new one arrives.
  expect(block.text()).not.toContain('Lagoa')
  await expect.poll(() => block.text()).toMatch(/^Evento adiado.*A organização adiou/)
  expect(await alertTable.get(502, db)).toEqual({ ...held, Read: true })
  // Once in all, even though `Refresh` changed while alert 501 was still missing.
  expect(AlertMissing).toHaveBeenCalledOnce()
})
