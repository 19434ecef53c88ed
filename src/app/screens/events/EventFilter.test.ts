/*
 * Mounts the event filter on a real database with one team and one competition staged but not yet
 * confirmed, then saves by button or by leaving. Failing writes are switched on by pattern, and
 * navigation is replaced, so the tests see what was confirmed and where the screen wanted to go.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { openScreen } from '@/app/core/navigation'
import {
  GetFilteredCompetitionsList,
  GetFilteredTeamsList,
  stageCompetition,
  stageTeam,
} from '@/events/preferences/event-filter'
import { competitionFilterTable, LocalCompetitionFilter, LocalTeamFilter } from '@/events/preferences/filter-tables'
import { db, transaction } from '@/platform/database/database'
import { finishPage } from '@/platform/pages/before-leaving'
import { takeStep } from '@/platform/steps'
import { shownToast } from '@/platform/toast'
import { useDatabase } from '@/testing/database'
import EventFilter from './EventFilter.vue'

vi.mock('@/app/core/navigation', { spy: true })

const database = useDatabase()
enableAutoUnmount(afterEach)

const failures = vi.fn()
const save = () => (page.getByRole('button', { name: 'Guardar' }).element() as HTMLElement).click()

beforeEach(async () => {
  // Resolves without opening a page, so the mounted screen stays in place.
  vi.mocked(openScreen).mockReset().mockResolvedValue()
  failures.mockReset()
  await transaction(async (tx) => {
    await stageTeam(LocalTeamFilter({ GlobalId: 'team' }), tx)
    await stageCompetition(LocalCompetitionFilter({ GlobalId: 'cup' }), tx)
  })
  // Vue hands errors from the screen's event handlers to this function, which is how a failed save
  // shows itself.
  const global = { config: { errorHandler: failures } }
  mount(EventFilter, { props: { ModalityId: 'tennis' }, attachTo: document.body, global })
})

test('a "Guardar" that fails half-way confirms nothing and stays; the next one, tapped twice, goes once', async () => {
  database.failWrites(/LocalTeamFilter/)
  save()
  await expect.poll(() => failures).toHaveBeenCalledOnce()
  // The failing pattern names the team table alone, yet the competition must stay unconfirmed as
  // well: both are confirmed or neither is.
  expect(await competitionFilterTable.all(db)).toMatchObject([{ IsConfirmed: false }])
  expect(GetFilteredCompetitionsList()).toBe('')
  expect(openScreen).not.toHaveBeenCalled()

  database.failWrites()
  save()
  // Tapped again before the first save has ended.
  save()
  await expect.poll(() => openScreen).toHaveBeenCalled()
  // An empty transaction waits its turn behind those under way, so a second save would have shown
  // its effect by now.
  await transaction(async () => {})
  expect(openScreen).toHaveBeenCalledExactlyOnceWith('EventList', { SelectedModalityId: 'tennis' })
  expect([GetFilteredTeamsList(), GetFilteredCompetitionsList()]).toEqual(['team', 'cup'])
})

test('who leaves right after "Guardar" keeps the filter and is not sent elsewhere', async () => {
  save()
  // Stands for the customer's next action, which overtakes the navigation that the save would have
  // ended with.
  takeStep()
  await finishPage('EventList')
  expect([GetFilteredTeamsList(), GetFilteredCompetitionsList()]).toEqual(['team', 'cup'])
  expect(openScreen).not.toHaveBeenCalled()
})

test('a store that fails is reported, and lets the customer leave', async () => {
  database.failWrites(/LocalTeamFilter/)
  // Nothing was tapped here: leaving is enough to store the filter. The call must resolve despite
  // the failed write, or the customer would be held on the page.
  await finishPage('EventList')
  expect(shownToast.value).toBeDefined()
})
