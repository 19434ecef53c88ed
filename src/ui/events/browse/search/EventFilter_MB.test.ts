/*
 * Runs the event filter on a browser page with stored teams and set search answers. Two things are
 * watched side by side: the rows in the filter tables, where an addition stays unconfirmed at
 * first, and the list of team ids that GetFilteredTeamsList returns. The host's callback notes
 * when search mode starts and ends, which is also how the tests know that an addition is done.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { GetFilteredTeamsList, SetFilteredTeamsList } from '@/events/preferences/event-filter'
import { competitionFilterTable, LocalTeamFilter, teamFilterTable } from '@/events/preferences/filter-tables'
import { db, transaction } from '@/platform/database/database'
import { useBackend } from '@/testing/backend'
import { press, shows, type } from '@/testing/controls'
import { useDatabase } from '@/testing/database'
import EventFilter_MB from './EventFilter_MB.vue'

const backend = useBackend()
const database = useDatabase()
enableAutoUnmount(afterEach)

const SEARCH = 'Kstrin_Events_MCW/Events/EventFilter_MB/DataActionGetData'
const HINT = 'Pesquise por nome da competição ou da equipa'

/**
 * The label doubles as the id, so that id lists can be read as names.
 */
const team = (Label: string) => LocalTeamFilter({ GlobalId: Label, Label, ModalityId: 'football', IsConfirmed: true })

/**
 * Saves the rows and rebuilds the id list in one transaction, so that both agree when a test
 * begins.
 */
const store = (...labels: string[]) =>
  transaction(async (tx) => {
    await teamFilterTable.saveAll(labels.map(team), tx)
    await SetFilteredTeamsList(tx)
  })

function offer(...labels: string[]) {
  // Teams are offered as selected and confirmed, yet the tests expect a plus and, once added, an
  // unconfirmed row. What counts is what is stored on the phone, not these two flags.
  const TeamsDataList = labels.map((Label) => ({ Str_TeamData: team(Label), Selected: true }))
  return backend.endpoint({ path: SEARCH, mode: 'answer', outputs: { TeamsDataList } })
}

function show(ModalityId = 'football') {
  const failures = vi.fn()
  const modes: boolean[] = []
  const block = mount(EventFilter_MB, {
    props: { ModalityId, OnSearchModeChanged: (isSearching) => modes.push(isSearching) },
    attachTo: document.body,
    global: { config: { errorHandler: failures } },
  })
  return { block, failures, modes }
}

test('an addition is staged and ends the search; the id list has it only after a removal', async () => {
  await store('Beja', 'Évora')
  await offer('Almada')
  const { modes } = show()
  await type('alm')
  await press('Juntar Almada ao filtro')
  await expect.poll(() => modes).toEqual([true, false])
  await expect.element(page.getByRole('searchbox')).toHaveValue('')
  await expect.element(page.getByRole('searchbox')).not.toHaveFocus()
  expect(await teamFilterTable.get('Almada', db)).toMatchObject({ IsConfirmed: false })
  // The new row is in the table but not in the id list; the removal below rebuilds the list from
  // the rows and brings it in.
  expect(GetFilteredTeamsList()).toBe('Beja,Évora')

  await press('Retirar Beja do filtro')
  await expect.poll(GetFilteredTeamsList).toBe('Almada,Évora')
})

test('"Cancelar" drops the additions of all searches, and what was removed stays removed', async () => {
  await store('Beja', 'Évora')
  const { modes } = show('')
  for (const [term, name] of [
    ['naufragos', 'Náufragos da Berlenga'],
    ['guadiana', 'Aberto do Guadiana'],
  ] as const) {
    await type(term)
    await press(`Juntar ${name} ao filtro`)
    // An addition ends its search, so the next term is typed only after that has been reported.
    await expect.poll(() => modes.at(-1)).toBe(false)
  }
  await press('Retirar Beja do filtro')
  // "Cancelar" is pressed in a third search, to show that it reaches back to the additions of the
  // two before.
  await type('x')
  await press('Cancelar')

  await expect.poll(() => page.getByRole('listitem').elements()).toHaveLength(1)
  expect(GetFilteredTeamsList()).toBe('Évora')
  // Both additions were competitions, so their table must be empty again, while the removal of
  // Beja stands.
  expect(await competitionFilterTable.all(db)).toEqual([])
})

test('the sixtieth stored team is listed, and has its check mark among the results', async () => {
  // Counting from 10 gives "Clube 10" to "Clube 69", all with two digits, so order by text and by
  // number agree. "Clube 69" is the sixtieth, and "Clube 70" is not stored.
  await store(...Array.from({ length: 60 }, (_, index) => `Clube ${index + 10}`))
  await offer('Clube 69', 'Clube 70')
  show()
  await shows('Retirar Clube 69 do filtro')
  await type('clube')
  await shows('Juntar Clube 70 ao filtro')
  await shows('Retirar Clube 69 do filtro')
})

test('adding a team that is confirmed already leaves it so', async () => {
  await offer('Almada')
  const { modes } = show()
  await type('alm')
  await shows('Juntar Almada ao filtro')
  // The team is stored as confirmed behind the open results, so the plus on the page is out of
  // date when it is pressed.
  await store('Almada')
  await press('Juntar Almada ao filtro')
  await expect.poll(() => modes).toEqual([true, false])
  // Staging it again would turn IsConfirmed to false, and a later "Cancelar" would drop a team
  // that was there before.
  expect(await teamFilterTable.all(db)).toEqual([team('Almada')])
})

test('a team that could not be stored keeps its plus, which works again', async () => {
  await offer('Almada')
  const { failures, modes } = show()
  await type('alm')
  database.failWrites(/LocalTeamFilter/)
  await press('Juntar Almada ao filtro')
  await expect.poll(() => failures).toHaveBeenCalledOnce()
  // The search goes on after the failure, so the plus stays within reach for another try.
  expect(modes).toEqual([true])

  database.failWrites()
  await press('Juntar Almada ao filtro')
  await shows('Retirar Almada do filtro')
})

test.each(['Limpar', 'Cancelar'])('"%s" drops the answer under way', async (way) => {
  await backend.endpoint({ path: SEARCH, mode: 'late', delay: 60_000 })
  show()
  await type('naufragos')
  // The request has to be on its way before the button is pressed, or there would be no answer to
  // drop.
  await expect.poll(backend.requests).toHaveLength(1)
  await press(way)
  await expect.element(page.getByRole('searchbox')).toHaveValue('')
  await page.getByRole('searchbox').click()

  await backend.reset()
  await backend.requests()
  // Lets the released answer reach the block first; otherwise the hint would be found simply
  // because nothing had arrived yet.
  await flushPromises()
  await expect.element(page.getByText(HINT)).toBeInTheDocument()
})

test('another sport is searched with the same term', async () => {
  const { block } = show()
  await type(' guadiana')
  // Nothing is typed after this, so the new search comes from the changed prop alone. The leading
  // blank of the term must be kept.
  await block.setProps({ ModalityId: 'tennis' })
  await shows('Juntar Aberto do Guadiana ao filtro')
  expect((await backend.requests()).map(({ inputs }) => inputs)).toContainEqual({
    SearchTerm: ' guadiana',
    ModalityId: 'tennis',
    Results_MaxRecords: 20,
    SearchActive: true,
  })
})
