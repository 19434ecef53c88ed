/*
 * Mounts the single card, the carousel of featured events and the list by day with made-up events,
 * and checks what they show and what they tell their host. The builders event and feature lay
 * changes over the same match, so a test names just what matters to it. Handlers are passed as
 * props and are mocks, which record whose bell, chart, name or odd was tapped.
 */
import { enableAutoUnmount, mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { Str_FeatureData } from '@/betting/model/featured-events'
import { MarketType } from '@/betting/model/market-type'
import { Modality } from '@/betting/model/modality'
import { Str_EventData } from '@/events/model/event-lists'
import { NO_DAY, NO_INSTANT, type Day, type Instant } from '@/platform/time/instant'
import { useZone } from '@/testing/zone'
import { chosenOutcomes } from '@/tickets/store/outcome-marks'
import EventCard from './EventCard.vue'
import EventListGroupedByDate from './EventListGroupedByDate.vue'
import FeaturedEventsCarousel from './FeaturedEventsCarousel.vue'

enableAutoUnmount(afterEach)

/**
 * The third outcome has no price, which the tests of odds below rely on. The second is called
 * Empate, also in sports where no draw exists.
 */
const match = {
  EventGlobalId: 'E1',
  EventExternalId: 71,
  ModalityId: Modality.football,
  StartDateTime: '2026-03-07T20:45:00Z' as Instant,
  Description: 'Etapa rainha',
  HomeOpponent: 'Lagoa',
  AwayOpponent: 'Serra Alta',
  FeaturedMarketTypeId: MarketType.oneXTwo_TR,
  CountOutcomes: 3,
  MarketOutcome1_GlobalId: 'O1',
  MarketOutcome1_Description: 'Lagoa',
  MarketOutcome1_Price: 1.5,
  MarketOutcome2_GlobalId: 'O2',
  MarketOutcome2_Description: 'Empate',
  MarketOutcome2_Price: 1234.5,
  MarketOutcome3_GlobalId: 'O3',
  MarketOutcome3_Description: 'Serra Alta',
}
/**
 * The same match for both kinds of card; a listed event carries its code in Code, a featured one
 * in EventCode.
 */
const event = (changes: Partial<Str_EventData> = {}) => Str_EventData({ ...match, Code: '241', ...changes })
const feature = (changes: Partial<Str_FeatureData> = {}) => Str_FeatureData({ ...match, EventCode: '241', ...changes })

const texts = (view: VueWrapper, selector: string) => view.findAll(selector).map((found) => found.text())
/**
 * Place counts from 0 among the elements found. Where there is none at that place, nothing is
 * tapped.
 */
const tap = (view: VueWrapper, selector: string, place = 0) => view.findAll(selector)[place]?.trigger('click')

const handlers = () => ({
  OnBetOnMarketOutcome: vi.fn(),
  OnGoToEventDetail: vi.fn(),
  OnGoToStatistics: vi.fn(),
  OnClickSubscription: vi.fn(),
})

const BELL = '[aria-label="Alerta do evento"]'
const CHART = '[aria-label="Estatísticas"]'

// With two outcomes, a list card goes by place and writes 1 and 2, while a featured card sees the
// name Empate and writes X. Football with 0 or 4 outcomes shows no odds. Cycling lists outcomes
// under their own names and has none on a featured card.
test.each([
  { sport: Modality.football, count: 3, listed: ['1', 'X', '2'], featured: ['1', 'X', '2'] },
  { sport: Modality.tennis, count: 2, listed: ['1', '2'], featured: ['1', 'X'] },
  { sport: Modality.football, count: 0, listed: [], featured: [] },
  { sport: Modality.football, count: 4, listed: [], featured: [] },
  { sport: Modality.olympicGames, count: 2, listed: ['1', '2'], featured: ['1', 'X'] },
  { sport: Modality.cycling, count: 18, listed: ['Lagoa', 'Empate'], featured: [] },
])('$sport with $count outcomes: a card labels by place, a featured one by name', ({ sport, count, ...labels }) => {
  const changes = { ModalityId: sport, CountOutcomes: count }
  expect(texts(mount(EventCard, { props: { EventData: event(changes) } }), '.label')).toEqual(labels.listed)
  const carousel = mount(FeaturedEventsCarousel, { props: { FeaturesList: [feature(changes)] } })
  expect(texts(carousel, '.label')).toEqual(labels.featured)
})

describe('an event card', () => {
  test('shows its start on the phone’s clock and its odds', async () => {
    // In March the Azores are one hour behind UTC, so 20:45 becomes 19:45 on the same day.
    await useZone('Atlantic/Azores')
    const card = mount(EventCard, { props: { EventData: event() } })
    const heading = card.get('.info-1').text()
    expect([heading.startsWith('241'), heading]).toEqual([true, expect.stringContaining('07/03  •  19:45')])
    // Prices have two decimals, a comma before them and a point for thousands; an outcome without
    // a price shows n.d. instead.
    expect(texts(card, '.price')).toEqual(['1,50', '1.234,50', 'n.d.'])
  })

  test('shows no start, and no day, that is not known', () => {
    const EventData = event({ StartDateTime: NO_INSTANT })
    // The exact match also rules out a separator left behind by the absent date.
    expect(mount(EventCard, { props: { EventData } }).get('.info-1').text()).toBe('241')
    const EventDataList = [{ Str_EventDateGroup: { StartDate: NO_DAY, RowNumber: 1 }, Str_EventData: EventData }]
    expect(mount(EventListGroupedByDate, { props: { EventDataList } }).text()).not.toContain('janeiro')
  })

  test('hands on an outcome without an odd, but no suspended or hidden one', () => {
    const host = handlers()
    const EventData = event({ MarketOutcome1_IsSuspended: true, MarketOutcome2_IsHidden: true })
    const card = mount(EventCard, { props: { EventData, ...host } })
    // Native clicks on each odd, because trigger itself passes over disabled elements and would
    // hide a card that reacts to them.
    for (const odd of card.findAll<HTMLElement>('.odd')) odd.element.click()
    // The hidden outcome is drawn as suspended too, which makes two.
    expect(card.findAll('.is-suspended-bet')).toHaveLength(2)
    // O3 has no odd but is open to bets, so it is handed on, with a price of 0.
    expect(host.OnBetOnMarketOutcome).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ EventCode: '241', SelectedOutcome_GlobalId: 'O3', SelectedOutCome_Price: 0 }),
    )
  })

  test('keeps the mark of a chosen outcome through a redraw, and gives it to no other', async () => {
    // The marks are shared by the whole module, so one left set would show up in later tests.
    onTestFinished(() => chosenOutcomes.set('O2', false))
    const card = mount(EventCard, { props: { EventData: event() } })
    const marked = () => texts(card, '[aria-pressed="true"] .is-active-bet .label')
    chosenOutcomes.set('O2', true)
    await nextTick()
    expect(marked()).toEqual(['X'])
    // A suspension redraws the outcome, and the mark has to outlast that.
    await card.setProps({ EventData: event({ MarketOutcome2_IsSuspended: true }) })
    expect(marked()).toEqual(['X'])
    // Another outcome now has the same place on the card. The mark belongs to the id O2, so O9
    // must not inherit it.
    await card.setProps({ EventData: event({ MarketOutcome2_GlobalId: 'O9' }) })
    expect(marked()).toEqual([])
  })

  test.each([
    { sport: Modality.football, ShowFavoriteIcons: true, stars: 1 },
    { sport: Modality.football, ShowFavoriteIcons: false, stars: 0 },
    { sport: Modality.cycling, ShowFavoriteIcons: true, stars: 0 },
  ])('of $sport, stars $ShowFavoriteIcons, shows $stars', ({ sport, ShowFavoriteIcons, stars }) => {
    const EventData = event({ ModalityId: sport, AwayOpponentIsFavorite: true })
    const card = mount(EventCard, { props: { EventData, ShowFavoriteIcons } })
    expect(card.findAll('.kestrinMob-Favorite')).toHaveLength(stars)
  })

  test('of a race opens by its header alone', async () => {
    const host = handlers()
    const card = mount(EventCard, { props: { EventData: event({ ModalityId: Modality.formula1 }), ...host } })
    expect(texts(card, '.teams')).toEqual(['Etapa rainha'])
    // The name of a race takes no tap, so the one call expected below comes from the header.
    await tap(card, '.teams')
    await tap(card, '.info-1')
    expect(host.OnGoToEventDetail).toHaveBeenCalledExactlyOnceWith({ EventCode: '241', ModalityId: 'formula1' })
  })
})

test('the carousel sets the game of the day apart and tells whose bell, chart or name was tapped', async () => {
  const host = handlers()
  const FeaturesList = [
    feature({ IsGameOfTheDay: true, Title: 'Jogo do dia' }),
    feature({ EventCode: '242', EventExternalId: 72, StatisticsId: 9, ModalityId: Modality.cycling }),
  ]
  const carousel = mount(FeaturedEventsCarousel, { props: { FeaturesList, ...host } })
  // One match means that the second card isn't set apart.
  expect(texts(carousel, '.destaque-activo .info-1')).toEqual([expect.stringMatching(/^241/)])
  // The title stays out until ShowTitle is set further down.
  expect(carousel.text()).not.toContain('Jogo do dia')

  await tap(carousel, BELL, 1)
  // Only the second event has a StatisticsId, so the first chart found is that event's, and 9
  // arrives at the host.
  await tap(carousel, CHART)
  // Here a tap on the name opens the cycling event, unlike on the race card above.
  await tap(carousel, '.teams', 1)
  expect(host.OnClickSubscription).toHaveBeenCalledWith({ EventExternalId: 72, StartDateTime: match.StartDateTime })
  expect(host.OnGoToStatistics).toHaveBeenCalledWith(9)
  expect(host.OnGoToEventDetail).toHaveBeenCalledWith({ EventCode: '242', ModalityId: 'Cycling' })

  await carousel.setProps({ ShowTitle: true, IsToHideNotificationIcon: true })
  expect(carousel.text()).toContain('Jogo do dia')
  expect(carousel.find(BELL).exists()).toBe(false)
})

describe('the list by day', () => {
  // Global id, code and external id all come from id, so a tap can be traced to its row. The start
  // time stays that of match, whatever day the row is grouped under.
  const row = (day: string, RowNumber: number, id: number, changes: Partial<Str_EventData> = {}) => ({
    Str_EventDateGroup: { StartDate: day as Day, RowNumber },
    Str_EventData: event({ EventGlobalId: `E${id}`, Code: String(id), EventExternalId: id, ...changes }),
  })

  test('heads each day and tells whose bell was tapped', async () => {
    const host = handlers()
    const EventDataList = [row('2024-03-05', 1, 1), row('2024-03-05', 2, 2), row('2024-12-01', 1, 3)]
    const list = mount(EventListGroupedByDate, { props: { EventDataList, ScrollToDate: '2024-12-01' as Day, ...host } })
    // Two rows of 5 March share one heading. The headings follow the group's StartDate, as the
    // events themselves start on another date.
    expect(texts(list, 'h2')).toEqual(['5 de março - Terça-feira', '1 de dezembro - Domingo'])
    expect(texts(list, '.scroll-to-here')).toEqual(['1 de dezembro - Domingo'])
    // The third bell sits under the second heading, so the place has to be counted across days.
    await tap(list, BELL, 2)
    expect(host.OnClickSubscription).toHaveBeenCalledWith({ EventExternalId: 3, StartDateTime: match.StartDateTime })
  })

  test('draws a long list in portions, and never shrinks while new odds come in', async () => {
    const rows = (price: number) =>
      Array.from({ length: 30 }, (_, id) => row('2024-03-05', id + 1, id, { MarketOutcome1_Price: price }))
    const list = mount(EventListGroupedByDate, { props: { EventDataList: rows(1.5) } })
    const prices = () => texts(list, '.O1 .price')
    // The first draw holds fewer than ten of the thirty cards; the poll below waits for the others
    // to follow.
    expect(prices().length).toBeLessThan(10)
    await expect.poll(prices, { timeout: 10_000 }).toEqual(Array(30).fill('1,50'))

    await list.setProps({ EventDataList: rows(2).slice(0, 29) })
    // Right after the change the list has its 29 cards and doesn't start again with a first
    // portion. The new odds may take longer, so they are polled for.
    expect(prices()).toHaveLength(29)
    await expect.poll(prices, { timeout: 10_000 }).toEqual(Array(29).fill('2,00'))
  })
})
