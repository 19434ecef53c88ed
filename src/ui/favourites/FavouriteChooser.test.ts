/*
 * Drives the two chooser screens, one for teams and one for competitions, through search, star and
 * the favourites popup, and checks the stored rows behind them. `show` mounts either of them and
 * hands back the spy that receives errors caught by Vue. The database and the back end can be told
 * to fail, which must be arranged before the tap or the typing that is meant to hit the failure.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { Component } from 'vue'
import { favouriteCompetitionTable, favouriteTeamTable } from '@/events/preferences/favourite-tables'
import { db } from '@/platform/database/database'
import { useBackend } from '@/testing/backend'
import { press, shows, type } from '@/testing/controls'
import { useDatabase } from '@/testing/database'
import { simulator } from '@/testing/simulator'
import FavoriteCompetitionsConfig_MB from './FavoriteCompetitionsConfig_MB.vue'
import FavoriteTeamConfig_MB from './FavoriteTeamConfig_MB.vue'

const backend = useBackend()
const database = useDatabase()
enableAutoUnmount(afterEach)

const TEAM = 'Náufragos da Berlenga'

function show(chooser: Component, props = {}) {
  const errorHandler = vi.fn()
  mount(chooser, { props, attachTo: document.body, global: { config: { errorHandler } } })
  return errorHandler
}

test('only an added team asks for a synchronisation, and a removed one can come back', async () => {
  const SyncFavoriteTeams = vi.fn()
  show(FavoriteTeamConfig_MB, { SyncFavoriteTeams })
  await type('naufragos')
  await press(`Juntar ${TEAM} aos favoritos`)
  await shows('Favoritos: 1')

  await press(`Retirar ${TEAM} dos favoritos`)
  await shows('Favoritos: 0')
  // The row outlives the removal with `IsActive` false, and the counter above has dropped to 0, so
  // inactive rows are not counted.
  expect(await favouriteTeamTable.all(db)).toMatchObject([{ Label: TEAM, ModalityId: 'football', IsActive: false }])
  // Still one call after the removal; the second comes with the adding below.
  expect(SyncFavoriteTeams).toHaveBeenCalledOnce()

  await press(`Juntar ${TEAM} aos favoritos`)
  await shows('Favoritos: 1')
  await expect.poll(() => SyncFavoriteTeams).toHaveBeenCalledTimes(2)
})

test('a competition removed in the popup loses its row and its star; the back key closes the popup', async () => {
  show(FavoriteCompetitionsConfig_MB)
  await type('guadiana')
  await press('Juntar Aberto do Guadiana aos favoritos')
  await press('Favoritos: 1')
  expect(await favouriteCompetitionTable.all(db)).toMatchObject([{ ModalityLabel: 'Ténis', CountryId: 'pt' }])

  const popup = page.getByRole('dialog')
  await popup.getByRole('button', { name: /^Retirar/ }).click()
  // The row has to vanish while the popup is open, before the back key closes it and would hide
  // the difference.
  await expect.element(popup.getByRole('listitem')).not.toBeInTheDocument()
  simulator.pressBackKey()
  await expect.element(popup).not.toBeInTheDocument()
  await shows('Juntar Aberto do Guadiana aos favoritos')
  expect(await favouriteCompetitionTable.all(db)).toEqual([])
})

test('a star that could not be stored stays empty and asks for nothing', async () => {
  const SyncFavoriteTeams = vi.fn()
  const failures = show(FavoriteTeamConfig_MB, { SyncFavoriteTeams })
  await type('naufragos')
  database.failWrites(/LocalTeamFavorite/)
  await press(`Juntar ${TEAM} aos favoritos`)
  await expect.poll(() => failures).toHaveBeenCalledOnce()
  await shows(`Juntar ${TEAM} aos favoritos`)
  expect(SyncFavoriteTeams).not.toHaveBeenCalled()
})

test('a failed search reads neither as loading nor as "no results", and can be tried again', async () => {
  show(FavoriteTeamConfig_MB)
  // With `times: 1` the first search fails and the repeated one gets an answer, so no reset is
  // needed in between.
  await backend.endpoint({ path: '*', mode: 'fail', times: 1 })
  await type('xyz')
  await shows('Tentar novamente')
  // `query` looks once and does not wait, so these two checks come after the retry button has
  // appeared.
  expect(page.getByText('Não foram encontrados resultados').query()).toBeNull()
  expect(page.getByRole('status').query()).toBeNull()

  await press('Tentar novamente')
  await expect.element(page.getByText('Não foram encontrados resultados')).toBeInTheDocument()
  await press('Limpar')
  await expect.element(page.getByText('Pesquise pelas suas equipas favoritas')).toBeInTheDocument()
})
