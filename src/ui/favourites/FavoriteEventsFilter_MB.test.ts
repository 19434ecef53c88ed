/*
 * Exercises the block of switches that filters the favourite events, against a test database. Each
 * test starts from the same stored teams, competition and filter, flips switches by name and then
 * asks the block to apply them. Flipping alone must leave the stored filter untouched; applying
 * stores the rows shown and then leaves the screen. Reads and writes are made to fail in some
 * tests, to show that nothing is stored or left by halves.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { Filters_FavoriteEvents_Gets } from '@/events/preferences/favourite-events-filter'
import { favouriteTeamTable, LocalTeamFavorite } from '@/events/preferences/favourite-tables'
import { setFilterLists } from '@/events/preferences/filter-lists'
import { db, transaction } from '@/platform/database/database'
import { useDatabase } from '@/testing/database'
import { deferred } from '@/testing/deferred'
import FavoriteEventsFilter_MB from './FavoriteEventsFilter_MB.vue'
import { favouriteCompetitions } from './stored-favourites'

const database = useDatabase()
enableAutoUnmount(afterEach)
// Also undoes the spy on db.query when a test ends before restoring it itself.
afterEach(() => vi.restoreAllMocks())

const storeTeams = (...teams: Partial<LocalTeamFavorite>[]) =>
  transaction((tx) =>
    favouriteTeamTable.saveAll(
      teams.map((team) => LocalTeamFavorite(team)),
      tx,
    ),
  )
const filterBy = (teams: string, competitions = '') => transaction((tx) => setFilterLists({ teams, competitions }, tx))
const storedFilter = () => Object.values(Filters_FavoriteEvents_Gets())
const flip = async (name: string) => ((await page.getByRole('switch', { name }).findElement()) as HTMLElement).click()

// The ids are chosen to trip up loose matching: "12" is contained in "112", yet Mira must start
// switched off. Berlenga is in the filter but is no longer an active favourite, so it gets no row
// and its 9 disappears at the next save.
beforeEach(async () => {
  await storeTeams(
    { GlobalId: '112', Label: 'Sagres', ModalityId: 'football' },
    { GlobalId: '12', Label: 'Mira', ModalityId: 'football' },
    { GlobalId: '7', Label: 'Aveiro', ModalityId: 'futsal' },
    { GlobalId: '9', Label: 'Berlenga', ModalityId: 'football', IsActive: false },
  )
  const league = { GlobalId: 'C1', Label: 'Liga', ModalityId: 'football', ModalityLabel: 'Futebol', CountryId: 'pt' }
  await favouriteCompetitions.add(league)
  await filterBy('112,9,7', 'C1')
})

function show(ModalityId = '') {
  const errorHandler = vi.fn()
  const leftWith = vi.fn()
  const block = mount(FavoriteEventsFilter_MB, {
    props: { ModalityId, OnNavigateToFavoriteEvents: () => leftWith(...storedFilter()) },
    attachTo: document.body,
    global: { config: { errorHandler } },
  })

  // Waits until the block reports that it has ended, which it does after a failure too, then
  // lowers the flag so that the next call is a change again.
  async function apply() {
    const ended = deferred()
    await block.setProps({ IsToApplyFilters: true, OnApplyEnded: () => ended.resolve() })
    await ended.promise
    await block.setProps({ IsToApplyFilters: false })
  }

  const switches = () => block.findAll('[role=switch]').map((each) => each.attributes())
  const shown = () => switches().map((each) => `${each['aria-label']} ${each['aria-checked']}`)
  return { block, errorHandler, leftWith, apply, shown }
}

// Rows are ordered by name, so the ids are saved as 7, 12, 112. With football chosen, Aveiro has
// no row and its 7 is left out of what is saved.
test.each([
  { sport: '', rows: ['Aveiro true', 'Mira false', 'Sagres true', 'Liga true'], saved: ['7,12,112', ''] },
  { sport: 'football', rows: ['Mira false', 'Sagres true', 'Liga true'], saved: ['12,112', ''] },
])('for the sport "$sport" the rows shown are saved, in their order, and only when asked', async (given) => {
  const { shown, apply, leftWith } = show(given.sport)
  await expect.poll(shown).toEqual(given.rows)
  await flip('Mira')
  await flip('Liga')
  // Both switches have been flipped, but the stored lists are still those from the start.
  expect(storedFilter()).toEqual(['112,9,7', 'C1'])
  await apply()
  expect(leftWith).toHaveBeenCalledExactlyOnceWith(...given.saved)
})

test('asked before its rows are read, it waits for them and keeps every one of many', async () => {
  // T100 to T159: equally long, so that sorting by label gives the same order as the ids.
  const ids = Array.from({ length: 60 }, (_, place) => `T${100 + place}`)
  await storeTeams(...ids.map((GlobalId) => ({ GlobalId, Label: GlobalId })))
  await filterBy(ids.join(), 'C1')
  const { apply, leftWith } = show()
  // Asked straight after mounting, without waiting for any row to appear.
  await apply()
  expect(leftWith).toHaveBeenCalledExactlyOnceWith(ids.join(), 'C1')
})

test('while the favourites cannot be read nothing is saved, and afterwards it works', async () => {
  // Every query fails until the mock is restored, so the block has no rows that it could save.
  const query = vi.spyOn(db, 'query').mockRejectedValue(new Error('disk I/O error'))
  const { block, apply, leftWith } = show()
  await apply()
  expect(block.text()).toContain('Não foi possível carregar.')
  expect(storedFilter()).toEqual(['112,9,7', 'C1'])
  expect(leftWith).not.toHaveBeenCalled()

  query.mockRestore()
  // The same block is asked again, not a new one, so it has to read its rows anew before saving.
  await apply()
  expect(leftWith).toHaveBeenCalledExactlyOnceWith('7,112', 'C1')
})

test('a failed write saves nothing and keeps the switches for the next try', async () => {
  const { apply, leftWith, errorHandler } = show()
  await flip('Sagres')
  // Lets the favourites still be read and fails only the writes that match ClientVariable, as
  // saving the filter does.
  database.failWrites(/ClientVariable/)
  await apply()
  await expect.poll(() => errorHandler).toHaveBeenCalledOnce()
  expect(storedFilter()).toEqual(['112,9,7', 'C1'])
  expect(leftWith).not.toHaveBeenCalled()

  database.failWrites()
  await apply()
  // Only 7 is left because Sagres is still off: the flip made before the failed write wasn't lost.
  expect(leftWith).toHaveBeenCalledExactlyOnceWith('7', 'C1')
})

test('another sport saves the rows shown so far and lists its own, marked as at the start', async () => {
  const { block, shown, leftWith } = show('football')
  await flip('Mira')
  // Changing the sport saves the football rows without being asked to apply, and so without
  // leaving the screen.
  await block.setProps({ ModalityId: 'futsal' })
  // Still on, although the save has just removed 7 from the stored filter: the marks come from the
  // lists as they were at the start.
  await expect.poll(shown).toEqual(['Aveiro true'])
  expect(storedFilter()).toEqual(['12,112', 'C1'])
  expect(leftWith).not.toHaveBeenCalled()
})
