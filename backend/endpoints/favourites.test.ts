/*
 * Exercises the favourites endpoints through a test client: team search, competition search and
 * the event list for chosen favourites. The two helpers read typed answers and strip them to
 * labels or event data, while the competition test compares the raw answer.
 */
import { expect, it } from 'vitest'
import { Str_EventDateGroupStr_EventDataRecord } from '@/events/model/event-lists'
import { Str_TeamDataBoolean } from '@/events/model/teams'
import { List } from '@/platform/records/kinds'
import { teamNamed } from '../sample/competitions'
import { useClient } from '../testing/client'

const backend = useClient()

async function teams(SearchTerm: string, Results_MaxRecords = 25) {
  const outputs = { TeamsDataList: List(Str_TeamDataBoolean) }
  const answer = await backend.call(
    'FavoriteTeamConfig_MB/DataActionGetData',
    { SearchTerm, Results_MaxRecords },
    outputs,
  )
  return answer.TeamsDataList.map((row) => row.Str_TeamData.Label)
}

async function events(inputs: object) {
  const outputs = { EventDataList: List(Str_EventDateGroupStr_EventDataRecord) }
  const answer = await backend.call('FavoriteEvents_MB/DataActionGetFavoriteEvents', inputs, outputs)
  return answer.EventDataList.map((row) => row.Str_EventData)
}

// Case, accents and outer spaces don't count, while % and _ match only themselves. ' la ' finds
// nothing although 'Água Clara' contains those two letters.
it.each([
  [' AGUA ', ['Água Clara']],
  ['00%', ['Os 100% Aveiro']],
  ['e_u', ['Onze_Unidos']],
  ["d'o", ["D'Ouro Vivo"]],
  ['%%%', []],
  [' la ', []],
])('finds teams by "%s"', async (term, names) => {
  expect(await teams(term)).toEqual(names)
})

it('sorts as Portuguese does, and begins a longer page with the shorter one', async () => {
  const longer = await teams('s de', 45)

  // A sort by character code would put É after F, so Évora between Coimbra and Faro proves the
  // Portuguese order.
  expect((await teams('1911')).slice(5, 8)).toEqual(['Coimbra 1911', 'Évora 1911', 'Faro 1911'])
  expect(longer).toHaveLength(45)
  expect(await teams('s de')).toEqual(longer.slice(0, 25))
})

it.each(['FavoriteCompetitionsConfig_MB', 'FavoritesConfig_MB'])('finds competitions in %s', async (block) => {
  expect(
    await backend.raw(`${block}/DataActionGetData`, { SearchTerm: 'acores', Results_MaxRecords: 20 }),
  ).toMatchObject({
    CompetitionsDataList: [
      { Str_CompetitionData: { Label: 'Taça dos Açores', CountryId: 'pt', RegionLabel: 'Portugal' } },
    ],
  })
})

it('lists each event of the chosen teams and competitions once, flagged by the list of favourites', async () => {
  const pico = teamNamed('Ilhéus do Pico').id
  // The outer commas leave empty pieces in the favourites list, which must not disturb the flags.
  const chosen = {
    FilterTeamsIdList_Str: pico,
    FilterCompetitionsIdList_Str: 'C002,C014',
    FavoriteTeamsIdList_Str: `,${pico},`,
  }
  const football = await events({ ...chosen, ModalityId: 'football' })

  expect(football).toHaveLength(16)
  expect(football.filter((event) => event.HomeOpponentIsFavorite || event.AwayOpponentIsFavorite)).toHaveLength(8)
  // Without ModalityId the sport filter falls away, so 16 events become 23.
  expect(await events(chosen)).toHaveLength(23)
  // Favourites only flag events; with nothing chosen, the list is empty.
  expect(await events({ FavoriteTeamsIdList_Str: chosen.FavoriteTeamsIdList_Str })).toEqual([])
})
