/*
 * Mounts the header with its select of sports over a real test database and checks what a change
 * of sport does to the stored filter and to the host. showHeader stores the sports and a filter on
 * team T1 first, because the header reads them from there. The tests then pick a sport and watch
 * three things: the select, the host's handler and the app's error handler.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { Modality, sports } from '@/betting/model/modality'
import { GetFilteredTeamsList } from '@/events/preferences/event-filter'
import { setFilterLists } from '@/events/preferences/filter-lists'
import { LocalModality_CreateOrUpdateAll } from '@/events/preferences/modalities'
import { transaction } from '@/platform/database/database'
import { useDatabase } from '@/testing/database'
import EventListHeader_MB from './EventListHeader_MB.vue'

const database = useDatabase()
enableAutoUnmount(afterEach)

async function showHeader(SelectedModalityId: string) {
  await transaction(async (tx) => {
    await LocalModality_CreateOrUpdateAll(
      sports.map(({ id, label, order }) => ({ Id: id, Label: label, Order: order })),
      tx,
    )
    await setFilterLists({ teams: 'T1', competitions: '' }, tx)
  })
  // Reads the filter at the moment of the call, so the returned value shows whether it was already
  // gone when the host heard of the sport.
  const ModalityChanged = vi.fn((sport: string) => ({ sport, filter: GetFilteredTeamsList() }))
  const errorHandler = vi.fn()
  const header = mount(EventListHeader_MB, {
    props: { SelectedModalityId, ModalityChanged },
    global: { config: { errorHandler } },
  })
  await vi.waitUntil(() => header.find('option').exists())
  return { header, select: header.get('select'), ModalityChanged, errorHandler }
}

test('offers the sports in Portuguese order; the Olympic Games are named but not offered', async () => {
  const { header } = await showHeader(Modality.olympicGames)
  const offered = header.findAll('option').map((option) => option.text())
  // Plain comparison of character codes would put Futebol before Fórmula 1, since ó has a higher
  // code than u.
  expect(offered.slice(3, 6)).toEqual(['Ciclismo', 'Fórmula 1', 'Futebol'])
  expect(offered).not.toContain('Jogos Olímpicos')
  expect(header.text()).toContain('Jogos Olímpicos')
})

test('the host hears of a new sport when the filter is gone', async () => {
  const { select, ModalityChanged } = await showHeader(Modality.football)
  await select.setValue(Modality.tennis)
  await vi.waitFor(() => expect(ModalityChanged).toHaveReturnedWith({ sport: 'tennis', filter: '' }))
})

test('stays with its sport when the filter cannot be wiped', async () => {
  const { select, ModalityChanged, errorHandler } = await showHeader(Modality.football)
  database.failWrites(/DELETE/)
  await select.setValue(Modality.tennis)
  // The error is awaited first; before the wipe has failed, the two checks below would pass
  // without proving anything.
  await vi.waitFor(() => expect(errorHandler).toHaveBeenCalled())
  expect(select.element.value).toBe('football')
  expect(ModalityChanged).not.toHaveBeenCalled()
})
