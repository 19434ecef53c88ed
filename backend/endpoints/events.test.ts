/*
 * Tests the event answers through the test client: home page, event list, competitions, event page
 * and search. Small helpers call an endpoint and unwrap the list in its answer, and the tests
 * mostly compare event codes from the sample catalogue. Expected dates and codes therefore depend
 * on the date of NOON and on the sample data. Some tests move the clock or replace an endpoint's
 * answer before they ask.
 */
import { describe, expect, it } from 'vitest'
import { Str_FeatureData } from '@/betting/model/featured-events'
import { MarketData_Str } from '@/betting/model/markets'
import { Str_CompetitionData, Str_CompetitionRegionGroupStr_CompetitionRecordRecord } from '@/events/model/competitions'
import { Str_EventRecord } from '@/events/model/event-header'
import { GetFilterEvents } from '@/events/model/event-list-endpoints'
import { Str_EventData, Str_EventDateGroupStr_EventDataRecord, Str_EventNavigation } from '@/events/model/event-lists'
import { Str_EventSearched } from '@/events/model/search'
import { DateOnly, List, Text } from '@/platform/records/kinds'
import { teamNamed } from '../sample/competitions'
import type { CaseName } from '../switches/settings'
import { NOON, useClient } from '../testing/client'

const backend = useClient()

const MARES = teamNamed('Marés de Aveiro').id

/**
 * Several endpoints answer with an EventDataList, so the path is passed in and the unwrapping is
 * shared.
 */
const cards = async (ending: string, inputs: object) =>
  (await backend.call(ending, inputs, { EventDataList: List(Str_EventData) })).EventDataList
/**
 * Football on the day of NOON by default. The inputs are spread last, so a test can override the
 * sport or the day.
 */
const list = (inputs: object) =>
  cards('GetFilterEvents', { SelectedModality: 'football', SelectedDate: NOON.slice(0, 10), ...inputs })
/**
 * The home page and the event list both have an action of this name, so the first part of the path
 * tells them apart.
 */
const featured = async (ending: string, inputs = {}) =>
  (await backend.call(`${ending}/DataActionGetFeaturedEvents`, inputs, { FeaturesList: List(Str_FeatureData) }))
    .FeaturesList
const header = async (EventCode: string) =>
  (await backend.call('DataActionGetEvent', { EventCode }, { EventRecord: Str_EventRecord })).EventRecord
const markets = async (EventCode: string) =>
  (await backend.call('GetEventPrognostics', { EventCode }, { MarketList: List(MarketData_Str) })).MarketList
/**
 * Keeps the order of the events, so comparing codes also checks sorting unless a test sorts them
 * itself.
 */
const codes = (events: { Code: string }[]) => events.map(({ Code }) => Code)

describe('the home page', () => {
  it("features today's events, or else tomorrow's", async () => {
    const shown = async () =>
      (await featured('HomeScreen')).map(({ Title, EventCode, IsGameOfTheDay }) => [Title, EventCode, IsGameOfTheDay])

    expect(await shown()).toEqual([
      ['Jogo do dia', '699', true],
      ['Duelo no court', '638', false],
      ['A etapa rainha', '774', false],
      ['Final olímpica', '696', false],
      ['Em destaque', '684', false],
      ['Mesmo a começar', '680', false],
    ])
    // Eleven hours on, today's events give way to those of the next day: 699 to 799, 638 to 738.
    // 774 is in both lists, and nothing takes the place of 680, which leaves five.
    await backend.clock({ forwardMinutes: 11 * 60 })
    expect((await shown()).map(([, code]) => code)).toEqual(['799', '738', '774', '796', '784'])
  })

  it('lists the next twenty open events by start, then by code', async () => {
    // The clock is stopped so that no event can start, and drop out, while the test runs.
    await backend.clock({ now: '2026-12-26T19:59:00Z', stopped: true })
    const next = await cards('GetNextEvents', {})
    // The start times are ISO texts of one length, so sorting the joined text sorts by start first
    // and by code among equal starts.
    const keys = next.map((event) => event.StartDateTime + event.Code)

    expect(keys).toHaveLength(20)
    // toSorted copies. Sorting in place would compare the list with itself and always pass.
    expect(keys).toEqual(keys.toSorted())
    // 682 has a suspended market and an open one, and one open market is enough to be listed.
    expect(codes(next)).toContain('682')
    expect(codes(next).filter((code) => ['681', '683', '688'].includes(code))).toEqual([])
  })

  it("lists ten of the favourites' events, suspended ones too, and flags their side alone", async () => {
    const events = await cards('HomepageEvents_MB/DataActionGetFavoriteEvents', { FavoriteTeamsList: MARES })

    // 683 and 688 are missing from the open events above but present here, because this endpoint
    // filters by team and not by whether bets are open.
    expect(codes(events)).toEqual(['680', '682', '683', '684', '685', '688', '690', '691', '692', '693'])
    // The favourite team plays at home in all ten, so a flag on the away side would mean that the
    // whole event was marked and not the team.
    expect(events.every((event) => event.HomeOpponentIsFavorite && !event.AwayOpponentIsFavorite)).toBe(true)
  })
})

describe('the event list', () => {
  // Returns the open flags of the days, the id of the chosen day and its date, in the order in
  // which the table below lists what it expects.
  async function strip(inputs: object) {
    const outputs = { NavigationList: List(Str_EventNavigation), SelectedDate: DateOnly, SelectedNavigationId: Text }
    const answer = await backend.call('GetEventCalendarNavigation', inputs, outputs)
    return [answer.NavigationList.map((day) => day.HasOpenBets), answer.SelectedNavigationId, answer.SelectedDate]
  }

  // Without a wanted day the first is chosen. The 29th falls in the fourth place, which stands for
  // that day and later ones. Formula 1 has no bets on the 28th, so the choice moves to the 27th,
  // the one day that has them. With no bets at all it goes back to the first day.
  it.each([
    [{ SelectedModality: 'football' }, [true, true, true, true], 'currDate', '2026-12-26'],
    [
      { SelectedModality: 'football', ActiveDate: '2026-12-29' },
      [true, true, true, true],
      'currDate_Plus3OrMore',
      '2026-12-29',
    ],
    [
      { SelectedModality: 'formula1', ActiveDate: '2026-12-28' },
      [false, true, false, false],
      'currDate_Plus1',
      '2026-12-27',
    ],
    [
      { SelectedModality: 'football', SelectedTeams: teamNamed('Os 100% Aveiro').id },
      [false, false, false, false],
      'currDate',
      '2026-12-26',
    ],
  ])('chooses the day of the strip for %o', async (inputs, ...expected) => {
    // The rest parameter gathers the three expected values of a row into one array to compare
    // with.
    expect(await strip(inputs)).toEqual(expected)
  })

  it('gives the day that is wanted, and all later ones for the last of the strip', async () => {
    // Characters 8 to 10 of the start are the day of the month. The Set drops repeats but keeps
    // the order of first appearance, so the order of the days is checked too.
    const days = async (inputs: object) => [
      ...new Set((await list(inputs)).map((event) => event.StartDateTime.slice(8, 10))),
    ]

    // The 28th is not the last entry and gives its own events alone. The 29th is the last, so it
    // also brings in the days after it, here up to 2 January.
    const NavigationList = [{ Date: '2026-12-28' }, { Date: '2026-12-29' }]

    expect(await days({ NavigationList, SelectedDate: '2026-12-28' })).toEqual(['28'])
    expect(await days({ NavigationList, SelectedDate: '2026-12-29' })).toEqual(['29', '30', '31', '01', '02'])
  })

  it('lets in what has a competition or a team of the filter', async () => {
    // The competition and the team are alternatives: an event that matches one of them is let in,
    // so the result is the union of both.
    const inputs = {
      SelectedDate: '2026-12-27',
      SelectedCompetitions: 'C002',
      SelectedTeams: teamNamed('Óbidos Antiga').id,
    }

    expect(codes(await list(inputs)).sort()).toEqual(['706', '707', '794'])
  })

  it('features the next three of a sport, but none of rugby', async () => {
    // The team filter is sent on purpose. The endpoint does not read it, so three tennis events
    // still come back although the team plays football.
    const three = await featured('EventList_MB', { SelectedModality: 'tennis', SelectedTeams: MARES })

    expect(three.map((event) => [event.EventCode, event.IsGameOfTheDay])).toEqual([
      ['638', true],
      ['639', false],
      ['640', false],
    ])
    // With two outcomes the second slot is filled by the outcome coded 3, since code 2 is the
    // draw.
    expect(three[0]).toMatchObject({
      CountOutcomes: 2,
      MarketOutcome2_Code: '3',
      FeatureMarketTypeLabel: 'Resultado final (TR)',
    })
    expect(await featured('EventList_MB', { SelectedModality: 'rugby' })).toEqual([])
  })

  // The three flags in slot order, ready to be spread into an expected card.
  const disabled = (first: boolean, second: boolean, third: boolean) => ({
    MarketOutcome1_IsSuspended: first,
    MarketOutcome2_IsSuspended: second,
    MarketOutcome3_IsSuspended: third,
  })

  // Each row names a special case of the sample and the fields that its card must show; other
  // fields are not compared. Typing the name as CaseName makes a misspelt case a compile error.
  it.each<[CaseName, object]>([
    ['steady', { ...disabled(false, false, false), MarketOutcome2_Description: 'Empate', MarketOutcome3_Price: 3.4 }],
    ['startingSoon', { StartDateTime: '2026-12-26T12:05:00Z' }],
    ['saleClosed', { ...disabled(true, true, true), StartDateTime: '2026-12-26T23:30:00Z' }],
    ['marketSuspended', disabled(true, true, true)],
    ['eventSuspended', disabled(true, true, true)],
    ['outcomeStates', { ...disabled(true, true, false), MarketOutcome2_IsHidden: true, MarketOutcome3_Price: 0 }],
    ['longNames', { AwayOpponent: 'Grémio Instrutivo dos Trabalhadores da Beira Interior' }],
    ['noTeams', { HomeOpponent: 'Veteranos', HomeOpponentId: '', HomeOpponentIsFavorite: false, EventStatisticsId: 0 }],
    ['noMarkets', { CountOutcomes: 0, MarketOutcome1_GlobalId: '' }],
    ['nameInName', { HomeOpponent: 'Lagoa', MarketOutcome3_Description: 'Lagoa Norte' }],
    ['accents', { AwayOpponent: 'Óbidos Antiga', MarketOutcome3_Description: 'Obidos Antiga' }],
    ['htmlSigns', { HomeOpponent: 'Sol & Mar', AwayOpponent: '<b>Onze</b>' }],
    ['raceOfTwo', { Description: 'Esgrima, final', CountOutcomes: 2, HomeOpponent: '' }],
    ['raceOfThree', { CountOutcomes: 3, MarketOutcome3_Description: 'C. Montenegro' }],
  ])('shows the card of %s', async (name, expected) => {
    // The code of a case is asked for and not written down, so the sample can move a case to
    // another event.
    const { code } = (await backend.cases())[name]
    // The favourites ',,' hold nothing but empty ids. An event without teams has an empty
    // HomeOpponentId, and the noTeams row checks that the two are not taken for a match. Both
    // sports are fetched because the cases are spread over them.
    const all = [...(await list({ FavoriteTeamsList: ',,' })), ...(await list({ SelectedModality: 'olympicGames' }))]

    expect(all.find((event) => event.Code === code)).toMatchObject(expected)
  })

  it('can be given a day of 300 events: the football of the days ahead', async () => {
    // A strip of one day makes the 27th its last, so this fetches the football of that day and of
    // all later ones, enough to cut 300 events from.
    const ahead = await list({ NavigationList: [{ Date: '2026-12-27' }], SelectedDate: '2026-12-27' })
    const outputs = { EventDataList: ahead.slice(0, 300) }
    // From here on the endpoint gives these outputs in place of its own answer.
    await backend.endpoint({ path: GetFilterEvents.path, mode: 'answer', outputs })

    // Counting distinct codes shows that 300 different events arrived, not a few repeated.
    expect(new Set(codes(await list({}))).size).toBe(300)
  })

  // A card has three slots, but a race of 18 fills the first two and leaves the third empty, while
  // CountOutcomes still gives the full number. The sport's id is compared exactly, so 'Cycling'
  // needs its capital. The strip of one day takes in later days as well, and the first race found
  // is checked.
  it('fills two slots for a race of many', async () => {
    expect(
      (await list({ SelectedModality: 'Cycling', NavigationList: [{ Date: NOON.slice(0, 10) }] }))[0],
    ).toMatchObject({
      CountOutcomes: 18,
      MarketOutcome2_Description: 'B. Carvalhal',
      MarketOutcome3_GlobalId: '',
    })
  })
})

describe('competitions', () => {
  it('lists those with events by region, numbered within it', async () => {
    const outputs = { CompetitionDataList: List(Str_CompetitionRegionGroupStr_CompetitionRecordRecord) }
    const { CompetitionDataList } = await backend.call('GetCompetitionsList', { SelectedModality: 'football' }, outputs)
    // Region, number and name are joined into one text, so a single comparison covers the
    // grouping, the numbering and the order.
    const rows = CompetitionDataList.map(
      ({ Str_CompetitionRegionGroup: group, Str_CompetitionRecord: row }) =>
        `${row.RegionLabel} ${group.RowNumber} ${row.CompetitionLabel}`,
    )

    // The numbers start again at 1 for each region, and the competitions of a region run by name.
    expect(rows.slice(0, 9)).toEqual([
      'Espanha 1 Liga do Sol',
      'Inglaterra 1 Northern Crown',
      'Internacional 1 Qualificação Mundial',
      'Portugal 1 Campeonato Distrital de Honra da Beira Interior, Série Norte',
      'Portugal 2 Liga Atlântica',
      'Portugal 3 Liga dos Distritos',
      'Portugal 4 Taça da Ria',
      'Portugal 5 Taça dos Açores',
      'Portugal 6 Troféu de 01/01',
    ])
  })

  it('groups the events of one by day', async () => {
    const outputs = { EventDataList: List(Str_EventDateGroupStr_EventDataRecord) }
    const { EventDataList } = await backend.call('GetCompetitionEvents', { CompetitionId: 'C002' }, outputs)

    // RowNumber restarts with each date: 1 and 2 on the 26th, then 1 on the 27th.
    expect(EventDataList.slice(0, 3).map((row) => row.Str_EventDateGroup)).toEqual([
      { StartDate: '2026-12-26', RowNumber: 1 },
      { StartDate: '2026-12-26', RowNumber: 2 },
      { StartDate: '2026-12-27', RowNumber: 1 },
    ])
    expect(await backend.raw('GetCompetitionById', { CompetitionId: 'C995' })).toEqual({
      CompetitionName: 'Troféu de 26/12',
    })
  })
})

describe('the page of an event', () => {
  it('has its header, its markets and the related events', async () => {
    // The endpoint gives at most ten events of the same competition and leaves out the event that
    // was asked about. 698 has no other coming event in its competition, so its list is empty.
    const related = await cards('GetRelatedEvents', { EventCode: '612' })

    expect(await header('612')).toMatchObject({
      EventId: 'E26122612',
      CompetitionLabel: 'Liga dos Distritos',
      StartDateTime: '2026-12-26T18:15:00Z',
      TVChannel: 'Canal Desporto 1',
      EventStatisticsId: 0,
      HasOpenMarkets: true,
    })
    // Indexes count from zero: this is the second outcome of the third market.
    expect((await markets('612'))[2]?.MarketOutcomeList[1]).toMatchObject({
      Outcome_GlobalId: 'O261226120302',
      EventMarketId: 'M2612261203',
      Description: expect.stringMatching(/ 1911-Empate$/),
      IsActive: true,
    })
    expect(related).toHaveLength(10)
    expect(codes(related)).not.toContain('612')
    expect(await cards('GetRelatedEvents', { EventCode: '698' })).toEqual([])
  })

  // The header is still filled in when nothing is on sale, so the page can open. 599 is no longer
  // found by the search below, yet its code still leads to its page.
  it.each(['599', '600', '681', '688'])('opens without markets for %s', async (code) => {
    expect(await header(code)).toMatchObject({ Code: code, HasOpenMarkets: false })
    expect(await markets(code)).toEqual([])
  })

  // The first market is suspended and the second open, so a state applied to the whole event would
  // fail one of the two checks.
  it('disables the outcomes of a suspended market alone', async () => {
    const [first, second] = await markets('682')

    expect(first).toMatchObject({
      EventMarketStatusId: 'suspended',
      MarketOutcomeList: Array(3).fill({ IsSuspended: true, IsActive: false }),
    })
    expect(second).toMatchObject({
      EventMarketStatusId: 'open',
      MarketOutcomeList: Array(3).fill({ IsSuspended: false }),
    })
  })

  // Each row gives an event, a market type, the number of outcomes and some labels by code. For
  // 699, scores up to four goals a side give ten home wins (1 to 10), five draws (11 to 15) and
  // ten away wins (16 to 25), and code 26 is any other result. A market of two outcomes skips code
  // 2. In type 22 the last label takes in the rest: with three outcomes it is '2 ou mais', with
  // five '4 ou mais'.
  it.each([
    ['699', 17, 26, { 1: '1-0', 10: '4-3', 11: '0-0', 16: '0-1', 25: '3-4', 26: 'Outro resultado' }],
    ['699', 76, 6, { 2: 'Empate e Mais de 2,5', 4: 'Marés de Aveiro e Menos de 2,5' }],
    ['699', 14, 2, { 1: 'Mais de 2,5', 3: 'Menos de 2,5' }],
    ['756', 40, 37, { 16: '6-0', 20: '3-3', 21: '0-1', 36: '0-6' }],
    ['738', 17, 4, { 2: '2-1', 3: '0-2' }],
    ['692', 22, 3, { 3: '2 ou mais' }],
    ['693', 22, 5, { 5: '4 ou mais' }],
  ])('codes the outcomes of event %s, market type %i', async (code, type, count, labels) => {
    // A market that is not there gives an empty list, so the test fails on the count and not with
    // a type error.
    const outcomes = (await markets(code)).find((market) => market.MarketTypeId === type)?.MarketOutcomeList ?? []

    expect(outcomes).toHaveLength(count)
    // Keyed by code, so the labels can be given in part. The count above is taken from the list,
    // where a repeated code would still be seen.
    expect(Object.fromEntries(outcomes.map(({ Code, Description }) => [Code, Description]))).toMatchObject(labels)
  })
})

describe('searching', () => {
  const events = async (SearchTerm: string) =>
    (
      await backend.call(
        'EventSearch_MB/DataActionGetEvents',
        { SearchTerm },
        { EventSearchedList: List(Str_EventSearched) },
      )
    ).EventSearchedList

  it('finds coming events by code, name and region', async () => {
    // Spaces around the term are ignored.
    expect(codes(await events(' 699 '))).toEqual(['699'])
    expect(await events('599')).toEqual([])
    // Too short to search with; otherwise it would match the codes from 690 to 699.
    expect(await events('69')).toEqual([])
    // Case is ignored, and an event without two teams shows its own name in the place of the home
    // team.
    expect((await events('ESGRIMA'))[0]).toMatchObject({ HomeOpponent: 'Esgrima, final', AwayOpponent: '' })
    // The region matches far more events than are shown, so this checks the limit.
    expect(await events('portugal')).toHaveLength(50)
  })

  it('finds competitions by name or region, also without events', async () => {
    const names = async (SearchTerm: string) => {
      const outputs = { CompetitionsDataList: List(Str_CompetitionData) }
      return (await backend.call('DataActionGetCompetitions', { SearchTerm }, outputs)).CompetitionsDataList.map(
        ({ Label }) => Label,
      )
    }

    // The term is not part of the name that is found, so the match came from the region.
    expect(await names('chequia')).toEqual(['Torneio de Praga'])
    expect(await names('inverno')).toEqual(['Taça de Inverno'])
  })

  it("keeps the filter's search to its sport", async () => {
    // 'praga' also occurs in the name of a competition, Torneio de Praga. It must not appear here,
    // since the search is limited to rugby.
    const inputs = { SearchTerm: 'praga', ModalityId: 'rugby', Results_MaxRecords: 20 }

    expect(await backend.raw('EventFilter_MB/DataActionGetData', inputs)).toMatchObject({
      CompetitionsDataList: [],
      TeamsDataList: [{ Str_TeamData: { Label: 'Touros de Praga' }, Selected: false }],
    })
  })
})
