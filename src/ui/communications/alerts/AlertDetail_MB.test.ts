import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test } from 'vitest'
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

test('an alert that the phone does not hold shows its body alone; the next one is shown and marked', async () => {
  const held = LocalAlert({ AlertId: 502, Title: 'Evento adiado' })
  await transaction((tx) => LocalAlert_CreateOrUpdate(held, tx))

  const block = mount(AlertDetail_MB, { props: { AlertId: 501 } })
  await expect.poll(() => block.text()).toMatch(/^O jogo Lagoa/)
  expect(await alertTable.all(db)).toEqual([held])

  await block.setProps({ AlertId: 502 })
  expect(block.text()).not.toContain('Lagoa')
  await expect.poll(() => block.text()).toMatch(/^Evento adiado.*A organização adiou/)
  expect(await alertTable.all(db)).toEqual([{ ...held, Read: true }])
})
