/*
 * Runs the list of favourite events against a test backend and database, checking which lists are
 * sent with a request, which sides get a star and what remains after a failure. Each test sets the
 * endpoint's answer before mounting or refreshing, then waits for a text that only the new answer
 * contains.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { Str_EventData, Str_EventDateGroupStr_EventDataRecord } from '@/events/model/event-lists'
import { setFilterLists } from '@/events/preferences/filter-lists'
import { addTeam } from '@/events/preferences/testing/preferences'
import { transaction } from '@/platform/database/database'
import { useBackend } from '@/testing/backend'
import { useDatabase } from '@/testing/database'
import FavoriteEvents_MB from './FavoriteEvents_MB.vue'

const backend = useBackend()
useDatabase()
enableAutoUnmount(afterEach)

const path = 'Kstrin_Events_MCW/Favorites/FavoriteEvents_MB/DataActionGetFavoriteEvents'
/**
 * More time than a poll gets by default, as these texts wait for a request to the backend.
 */
const patiently = { timeout: 10_000 }

const filterBy = (teams: string, competitions = '') => transaction((tx) => setFilterLists({ teams, competitions }, tx))

/**
 * The ids double as names, so the page's text shows directly which match has arrived.
 */
function offerMatch(HomeOpponentId: string, AwayOpponentId: string) {
  const match = Str_EventData({
    ModalityId: 'football',
    HomeOpponentId,
    HomeOpponent: HomeOpponentId,
    AwayOpponentId,
    AwayOpponent: AwayOpponentId,
  })
  const EventDataList = [Str_EventDateGroupStr_EventDataRecord({ Str_EventData: match })]
  return backend.endpoint({ path, mode: 'answer', outputs: { EventDataList } })
}

function show() {
  const errorHandler = vi.fn()
  const block = mount(FavoriteEvents_MB, { global: { config: { errorHandler } } })
  const reads = (text: string) => expect.poll(() => block.text(), patiently).toContain(text)
  return { block, errorHandler, reads }
}

test('a team that is switched off keeps its star, and a refresh sends the lists read at the start', async () => {
  // The filter names only "ab", so "cde" is a favourite that is switched off. "cd" is no favourite
  // but is the beginning of one, so a loose text search would give it a star.
  await Promise.all([addTeam('ab'), addTeam('cde'), filterBy('ab', 'C1'), offerMatch('cd', 'cde')])
  const { block, reads } = show()
  await reads('cde')
  const starred = block.findAll('.teams > *').filter((side) => side.find('.icon-color-favorite').exists())
  expect(starred.map((side) => side.text())).toEqual(['cde'])

  // Favourites, filter and answer all change before the refresh. Only the answer may have an
  // effect.
  await Promise.all([addTeam('new'), filterBy(''), offerMatch('ab', 'other')])
  await block.setProps({ Refresh: true })
  await reads('other')
  // The favourites have a comma at both ends, so each id can be sought with its commas: ",cd,"
  // isn't found in ",ab,cde,".
  const inputs = {
    FilterTeamsIdList_Str: 'ab',
    FilterCompetitionsIdList_Str: 'C1',
    FavoriteTeamsIdList_Str: ',ab,cde,',
  }
  // The first load and the refresh must send the same lists, without "new" and with the old
  // filter.
  expect(await backend.requests()).toMatchObject([{ inputs }, { inputs }])
})

test('a failed first load can be tried again, and a failed refresh keeps the rows', async () => {
  await backend.endpoint({ path, mode: 'fail' })
  const { block, errorHandler, reads } = show()
  await reads('Não foi possível carregar.')
  await offerMatch('Mira', 'Sagres')
  // The button shown with the error message starts the load again, now with a working answer.
  await block.get('.btn').trigger('click')
  await reads('Sagres')

  // Catches the log entry of the failed refresh and keeps it out of the test's output.
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  await backend.endpoint({ path, mode: 'fail' })
  await block.setProps({ Refresh: true })
  // The logged error is the sign that the refresh has ended. Looking at the rows sooner would
  // prove nothing.
  await expect.poll(() => logged, patiently).toHaveBeenCalled()
  expect(block.text()).toContain('Sagres')
  // One call for two failures: the failed refresh is logged and doesn't reach the handler a second
  // time.
  expect(errorHandler).toHaveBeenCalledOnce()
})
