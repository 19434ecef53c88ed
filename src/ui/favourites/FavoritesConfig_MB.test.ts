/*
 * Mounts the favourites screen in a browser page, drives it by its visible texts and compares what
 * it shows with the rows in the test database. Two spies carry the outcome: `SyncFavoriteTeams`
 * counts requests for a synchronisation, `errorHandler` the errors caught by Vue. Writes and calls
 * finish after the tap that started them, so a test waits for a text or polls a spy before it
 * reads a table.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { GetFilteredTeamsList, stageTeam } from '@/events/preferences/event-filter'
import { favouriteCompetitionTable, favouriteTeamTable } from '@/events/preferences/favourite-tables'
import { setFilterLists } from '@/events/preferences/filter-lists'
import { teamFilterTable } from '@/events/preferences/filter-tables'
import { addTeam, storedTeams } from '@/events/preferences/testing/preferences'
import { db, transaction } from '@/platform/database/database'
import { useBackend } from '@/testing/backend'
import { press, shows, type } from '@/testing/controls'
import { useDatabase } from '@/testing/database'
import { simulator } from '@/testing/simulator'
import FavoritesConfig_MB from './FavoritesConfig_MB.vue'

useBackend()
const database = useDatabase()
enableAutoUnmount(afterEach)

const TEAM = 'Náufragos da Berlenga'
const TEAM_ID = 'T0903'

/**
 * Mounts with fresh spies, so that counts start at zero. The component has to hang in the document
 * for the page locators to find it; automatic unmounting takes it out again after the test.
 */
function show() {
  const errorHandler = vi.fn()
  const SyncFavoriteTeams = vi.fn()
  mount(FavoritesConfig_MB, {
    props: { SyncFavoriteTeams },
    attachTo: document.body,
    global: { config: { errorHandler } },
  })
  return { errorHandler, SyncFavoriteTeams }
}

/**
 * `match` gives null when nothing was logged, which the empty array replaces so that both a length
 * and an empty result can be compared.
 */
const marksLogged = () => JSON.stringify(simulator.calls).match(/Team_Marked_As_Favorite/g) ?? []

test('a team is reported when added and when removed, and a double tap counts once', async () => {
  const { SyncFavoriteTeams } = show()
  await type('naufragos')
  await press(`Juntar ${TEAM} aos favoritos`, 2)
  await shows(`Retirar ${TEAM} dos favoritos`)
  expect(await favouriteTeamTable.all(db)).toMatchObject([{ Label: TEAM, ModalityId: 'football', IsActive: true }])
  await expect.poll(() => SyncFavoriteTeams).toHaveBeenCalledOnce()

  await press(`Retirar ${TEAM} dos favoritos`, 2)
  await shows(`Juntar ${TEAM} aos favoritos`)
  // The removed team keeps its entry, now false, and the second tap of either pair has not
  // switched it back.
  expect(await storedTeams()).toEqual({ [TEAM_ID]: false })
  await expect.poll(() => SyncFavoriteTeams).toHaveBeenCalledTimes(2)
  // Two synchronisations but one mark: the adding is logged, the removal is not.
  expect(marksLogged()).toHaveLength(1)
})

test('a competition is stored and deleted without a word to anyone', async () => {
  const { SyncFavoriteTeams } = show()
  await type('guadiana')
  await press('Juntar Aberto do Guadiana aos favoritos')
  await shows('Retirar Aberto do Guadiana dos favoritos')
  expect(await favouriteCompetitionTable.all(db)).toMatchObject([{ ModalityLabel: 'Ténis', CountryId: 'pt' }])

  await press('Retirar Aberto do Guadiana dos favoritos')
  await shows('Juntar Aberto do Guadiana aos favoritos')
  expect(await favouriteCompetitionTable.all(db)).toEqual([])
  expect(SyncFavoriteTeams).not.toHaveBeenCalled()
  expect(marksLogged()).toEqual([])
})

test('the last of many favourites is listed, and has its star among the results', async () => {
  await addTeam(TEAM_ID, TEAM)
  // 61 rows in all, so index 60, counted from zero, is the last one, though its team was added
  // first.
  await Promise.all(Array.from({ length: 60 }, (_, place) => addTeam(`A${place}`)))
  show()
  await expect.element(page.getByRole('listitem').nth(60)).toHaveTextContent(TEAM)
  await type('naufragos')
  // The long list may hold a button of the same name, so the star proves something only once the
  // list has shrunk to the one result.
  await expect.poll(() => page.getByRole('listitem').all()).toHaveLength(1)
  await shows(`Retirar ${TEAM} dos favoritos`)
})

test('a removal that could not be stored leaves the row and asks for nothing', async () => {
  await addTeam(TEAM_ID, TEAM)
  const { errorHandler, SyncFavoriteTeams } = show()
  database.failWrites(/LocalTeamFavorite/)
  await press(`Retirar ${TEAM} dos favoritos`)
  await expect.poll(() => errorHandler).toHaveBeenCalledOnce()
  await shows(`Retirar ${TEAM} dos favoritos`)
  expect(SyncFavoriteTeams).not.toHaveBeenCalled()
})

test('"Voltar" after a search in vain drops what the event filter has not confirmed', async () => {
  await transaction(async (tx) => {
    await stageTeam({ GlobalId: 'T1', Label: 'Mira', ModalityId: 'football' }, tx)
    await setFilterLists({ teams: 'T2', competitions: '' }, tx)
  })
  show()
  await type('xyz')
  await expect.element(page.getByText('Sem Resultados')).toBeInTheDocument()
  await press('Voltar')
  await expect.element(page.getByRole('heading', { name: 'Equipas' })).toBeInTheDocument()
  // Read once without polling, so both the staged T1 and the listed T2 have to be gone by the time
  // the heading is back.
  expect(await teamFilterTable.all(db)).toEqual([])
  expect(GetFilteredTeamsList()).toBe('')
})
