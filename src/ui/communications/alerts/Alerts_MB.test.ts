/*
 * Exercises the alert list as a user would: reading, ticking, deleting and marking as read, with
 * failures of the database and of the dialogs in between. `show` mounts the list and returns
 * helpers that find controls by their spoken label. The clock is set before each test, since what
 * is listed depends on the time.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { LocalAlert } from '@/communications/alert-records'
import { alertTable } from '@/communications/alert-table'
import { deleteAlerts, LocalAlert_CreateOrUpdateAll } from '@/communications/alerts'
import { db, transaction } from '@/platform/database/database'
import { setNow } from '@/platform/time/clock'
import { addMinutes, type Instant } from '@/platform/time/instant'
import { shownToast } from '@/platform/toast'
import { useDatabase } from '@/testing/database'
import { deferred } from '@/testing/deferred'
import { simulator } from '@/testing/simulator'
import Alerts_MB from './Alerts_MB.vue'

const { failWrites } = useDatabase()
enableAutoUnmount(afterEach)

const NOW = '2026-03-15T12:00:00Z' as Instant
beforeEach(() => setNow(NOW))

/**
 * By default an alert started as many minutes ago as its id, so lower ids are newer and 1, 2, 3 is
 * the expected order of the list.
 */
const alert = (AlertId: number, from = -AlertId, to = 5) =>
  LocalAlert({
    AlertId,
    Title: String(AlertId),
    ActivationDateTime: addMinutes(NOW, from),
    DeActivationDateTime: addMinutes(NOW, to),
  })
const store = (alerts: LocalAlert[]) => transaction((tx) => LocalAlert_CreateOrUpdateAll(alerts, tx))
const storedIds = async () => (await alertTable.all(db)).map((row) => row.AlertId)

function show(BulkMode = false) {
  const host = { AlertClicked: vi.fn(), BulkModeEnded: vi.fn(), errorHandler: vi.fn() }
  // The error handler belongs to the app's configuration, while the other two are passed as props,
  // so it is split off here.
  const { errorHandler, ...events } = host
  const block = mount(Alerts_MB, { props: { BulkMode, ...events }, global: { config: { errorHandler } } })
  // `get` throws when nothing carries the label, so a tap on a missing control fails the test.
  const named = (name: string) => block.get<HTMLButtonElement>(`[aria-label="${name}"]`)
  return {
    ...host,
    block,
    named,
    tap: (name: string) => named(name).trigger('click'),
    listed: () => block.findAll('.alert').map((alert) => alert.attributes('data-place')),
    ticked: () => block.findAll('[aria-checked="true"]').map((box) => box.attributes('aria-label')),
  }
}

async function showThree(BulkMode = true) {
  await store([alert(1), alert(2), alert(3)])
  const list = show(BulkMode)
  await expect.poll(list.listed).toEqual(['1', '2', '3'])
  return list
}

test('lists what is active now, newest first: 20 rows, and 50 after a change', async () => {
  // Ids 10 to 69, each active, so there are more than either limit allows.
  const many = Array.from({ length: 60 }, (_, index) => alert(index + 10))
  await store([alert(1, -5, 0), alert(2, 0), alert(3, 1), alert(4, -5, -1), ...many])
  const { block, listed } = show()
  await expect.poll(listed).toHaveLength(20)
  // Alert 2 starts right now, 1 started five minutes ago and 10 ten minutes ago. Alert 3 has not
  // started and 4 has ended, so neither appears.
  expect(listed().slice(0, 3)).toEqual(['2', '1', '10'])
  await block.setProps({ Refresh: true })
  await expect.poll(listed).toHaveLength(50)
})

test('says that there are none only after an empty answer', async () => {
  // Only the first read fails; the retry reaches the real table, which is empty.
  vi.spyOn(alertTable, 'select').mockRejectedValueOnce(new Error('disk I/O error'))
  const { block } = show(true)
  // While the read is still pending, the page must claim nothing.
  expect(block.text()).toBe('')
  await expect.poll(() => block.text()).toContain('Não foi possível carregar')
  await block.get('.btn').trigger('click')
  await expect.poll(() => block.text()).toContain('Não tem notificações')
  expect(block.find('.bulk').exists()).toBe(false)
})

test('ticks stay with their alerts over a new read, count only while listed, and go with bulk mode', async () => {
  const { block, tap, named, listed, ticked, AlertClicked } = await showThree()
  expect(named('Apagar').element.disabled).toBe(true)
  await tap('2')
  // Starting right now, alert 9 goes to the top and moves the others down a place. A tick kept by
  // position would land on another alert.
  await store([alert(9, 0)])
  await block.setProps({ Refresh: true })
  await expect.poll(listed).toEqual(['9', '1', '2', '3'])
  expect(ticked()).toEqual(['2'])
  expect(named('Apagar').element.disabled).toBe(false)

  await transaction((tx) => deleteAlerts([2], tx))
  await block.setProps({ Refresh: false })
  await expect.poll(listed).toHaveLength(3)
  // The only ticked alert has been deleted, so its tick no longer counts and the button is off
  // again.
  expect(named('Marcar como lidas').element.disabled).toBe(true)

  await tap('Selecionar todas')
  await block.setProps({ BulkMode: false })
  await block.setProps({ BulkMode: true })
  expect(ticked()).toEqual([])
  // In bulk mode a tap on an alert ticks it and does not open it.
  expect(AlertClicked).not.toHaveBeenCalled()
})

test('a double tap asks once, and deletes what was ticked at the tap', async () => {
  const answer = deferred<boolean>()
  simulator.answerDialogs(() => answer.promise)
  const { tap, listed, BulkModeEnded } = await showThree()
  // The second "Apagar" comes while the question is still open, and so does the tick on 2. Only
  // alert 1 was ticked when the question was asked, so only it may go.
  for (const name of ['1', 'Apagar', 'Apagar', '2']) await tap(name)
  answer.resolve(true)
  await expect.poll(() => BulkModeEnded).toHaveBeenCalledOnce()
  expect(listed()).toEqual(['2', '3'])
  expect(simulator.callsOf('dialogs.confirm')).toHaveLength(1)
  expect(shownToast.value).toBeUndefined()
})

test('a failure halfway marks none, and the selection stays', async () => {
  const { tap, ticked, errorHandler, BulkModeEnded } = await showThree()
  let updates = 0
  // The counter rises only for updates, because `&&` stops at other statements. The first alert's
  // update succeeds and the second fails.
  failWrites((statement) => statement.startsWith('UPDATE') && ++updates === 2)
  for (const name of ['1', '2', 'Marcar como lidas']) await tap(name)
  await expect.poll(() => errorHandler).toHaveBeenCalledOnce()
  // The update that had succeeded must be undone along with the failed one.
  expect((await alertTable.all(db)).filter((row) => row.Read)).toEqual([])
  expect(ticked()).toEqual(['1', '2'])
  expect(BulkModeEnded).not.toHaveBeenCalled()
})

test('a phone without dialogs deletes at once and says so', async () => {
  simulator.remove('dialogs')
  const { tap, listed } = await showThree(false)
  // The label with a title belongs to the delete button of a single alert, used here outside bulk
  // mode.
  await tap('Apagar: 2')
  await expect.poll(listed).toEqual(['1', '3'])
  expect(shownToast.value).toEqual({ kind: 'info', text: 'Registo apagado com sucesso' })
})

test('a question that fails deletes nothing', async () => {
  simulator.fail('dialogs.confirm')
  const { tap } = await showThree(false)
  await tap('Apagar: 2')
  // Nothing is expected to change, so there is no state to poll for; pending promises are run out
  // instead.
  await flushPromises()
  // A failed question is not consent, unlike a phone that has no dialogs at all.
  expect(await storedIds()).toEqual([1, 2, 3])
})
