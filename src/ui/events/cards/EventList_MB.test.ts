/*
 * Drives the mounted event list through its days, sports, pulls and competitions while the test
 * decides when each reply arrives, in which order, and whether it is lost. holdReplies stands
 * between the list and the simulated back end, showList mounts the list over it and returns
 * readers of the page, and the tests alternate taps or changed props with settle and settleAll.
 * Both clocks start at Monday noon, so the days on the strip are known: 14, 15 and 16 December.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import { Str_FeatureData } from '@/betting/model/featured-events'
import { Modality } from '@/betting/model/modality'
import { EventList_GetFeaturedEvents } from '@/events/model/event-list-endpoints'
import { setNow } from '@/platform/time/clock'
import type { Instant } from '@/platform/time/instant'
import { useBackend } from '@/testing/backend'
import { deferred } from '@/testing/deferred'
import { simulator } from '@/testing/simulator'
import { useZone } from '@/testing/zone'
import EventList_MB from './EventList_MB.vue'

const backend = useBackend()
enableAutoUnmount(afterEach)

const MONDAY_NOON = '2026-12-14T12:00:00Z' as Instant
const FEATURED = 'DataActionGetFeaturedEvents'
const STRIP = 'DataActionGetEventCalendarNavigation'
const EVENTS = 'DataActionGetFilterEvents'
const COMPETITIONS = 'DataActionGetCompetitionsList'

beforeEach(async () => {
  // The page and the back end have separate clocks, and a test that moves one has to move the
  // other, or they disagree on which day is today.
  setNow(MONDAY_NOON)
  await backend.clock({ now: MONDAY_NOON })
  await useZone('Europe/Lisbon')
  vi.spyOn(console, 'error').mockImplementation(() => {})
})

/** The back end's replies wait until the test lets them in or loses them. */
function holdReplies() {
  // Taken before the spy is in place; looked up later, it would be the spy itself and call itself
  // without end.
  const realFetch = window.fetch.bind(window)
  const waiting: { name: string; reply: Promise<unknown>; gate: ReturnType<typeof deferred<Response>> }[] = []

  vi.spyOn(window, 'fetch').mockImplementation((address, init) => {
    if (!String(address).includes('/screenservices/')) return realFetch(address, init)
    const gate = deferred<Response>()
    // The request goes out at once and only its reply is held, so the back end answers from its
    // state at the time of asking. Without the signal, a request that the page aborts still gets a
    // reply, which a test can let in late.
    const reply = realFetch(address, { ...init, signal: null }).then((response) => response.json())
    waiting.push({ name: String(address).split('/').at(-1) ?? '', reply, gate })
    return gate.promise
  })

  // Lets in or loses the request at this place in the queue, where 0 is the oldest. It leaves the
  // queue before the first await, so the places of the others shift down by one.
  async function settle(place: number, isLost = false) {
    const [held] = waiting.splice(place, 1)
    if (!held) throw new Error('No such request is waiting')
    // Awaited for a lost reply too, so that the back end has dealt with the request in either
    // case.
    const body = await held.reply
    if (isLost) held.gate.reject(new Error('Failed to fetch'))
    else held.gate.resolve({ status: 200, json: () => Promise.resolve(body) } as Response)
    await flushPromises()
  }

  return {
    waiting,
    settle,
    /** All that wait and all that follow from them, but those named are lost. */
    async settleAll(...lost: string[]) {
      // The queue is read anew each round, so requests that a reply sets off are settled as well.
      // A name in lost applies to each request of that name during the call, including a repeated
      // one.
      while (waiting[0]) await settle(0, lost.includes(waiting[0].name))
    },
  }
}

/**
 * Returns with the first requests still held, so a test can look at the page before anything has
 * arrived. The props given override the defaults of football and star icons.
 */
async function showList(props: InstanceType<typeof EventList_MB>['$props'] = {}) {
  const replies = holdReplies()
  const list = mount(EventList_MB, {
    props: { SelectedModality: Modality.football, ShowFavoriteIcons: true, ...props },
    global: { config: { errorHandler: () => {} } },
  })
  await flushPromises()
  const texts = (selector: string) => list.findAll(selector).map((found) => found.text())
  const distinct = (values: (string | undefined)[]) => [...new Set(values)]

  return {
    list,
    replies,
    texts,
    // Taps the first button whose aria-label, or text where it has no label, contains the name. If
    // there is none, nothing happens, so the checks after a tap have to show its effect.
    tap: async (name: string) => {
      const buttons = list.findAll('button')
      await buttons
        .find((button) => (button.attributes('aria-label') ?? button.text()).includes(name))
        ?.trigger('click')
      await flushPromises()
    },
    /** As days of December. */
    selectedDay: () => texts('.selected .text-grey-90').map((date) => date.slice(0, 2)),
    // Takes the two digits before the first slash of a card's heading, so 14/12 gives 14, and
    // names each day once. Groups marked is-outdated don't count, as they still show the day
    // before the change.
    daysOfCards: () =>
      distinct(texts('.day-events:not(.is-outdated) .info-1').map((heading) => /(\d\d)\//.exec(heading)?.[1])),
    sportsOfCards: () => distinct(list.findAll('.info-1 [title]').map((icon) => icon.attributes('title'))),
  }
}

describe('the calendar', () => {
  test('names its days and opens at the first one that has bets', async () => {
    const { list, replies, texts, daysOfCards } = await showList({ SelectedModality: Modality.formula1 })
    // Nothing has arrived yet, and an empty list must not be announced before it is known to be
    // empty.
    expect(list.text()).not.toContain('Não existem eventos')
    await replies.settleAll()
    // The three named days have no bets and can't be tapped, so the selection falls on the entry
    // after them, whose first cards are of the 20th.
    expect(texts('.calendar-navigation :disabled > *')).toEqual([
      ...['Hoje', '14 de dez'],
      ...['Terça-feira', '15 de dez'],
      ...['Quarta-feira', '16 de dez'],
    ])
    expect(texts('.selected')).toEqual(['Seguintes'])
    expect(daysOfCards()).toEqual(['20'])
  })

  test('keeps the tapped day through a pull, and forgets it with the sport', async () => {
    const { list, replies, tap, daysOfCards } = await showList()
    await replies.settleAll()
    await tap('15 de dez')
    // The pull comes while the events of the 15th are still held, so the tapped day has to survive
    // without ever having been shown.
    await list.setProps({ Refresh: true })
    await replies.settleAll()
    expect(daysOfCards()).toEqual(['15'])
    await list.setProps({ SelectedModality: Modality.tennis })
    await replies.settleAll()
    expect(daysOfCards()).toEqual(['14'])
  })

  test('a late strip does not undo a day that was tapped after the pull', async () => {
    const { list, replies, tap, selectedDay, daysOfCards } = await showList()
    await replies.settleAll()
    await list.setProps({ Refresh: true })
    // The tap falls between the pull and its replies. What the pull brings in afterwards has to
    // leave both the strip and the cards on the 16th.
    await tap('16 de dez')
    await replies.settleAll()
    expect([selectedDay(), daysOfCards()]).toEqual([['16'], ['16']])
  })

  test('goes back to the day shown when another one fails, and stays there after a pull', async () => {
    const { list, replies, tap, selectedDay, daysOfCards } = await showList()
    await replies.settleAll()
    await tap('15 de dez')
    // Only the events of the 15th are lost. The selection returns to the 14th, whose cards are
    // still there, and the pull below must ask for that day and not for the one that failed.
    await replies.settleAll(EVENTS)
    expect([selectedDay(), daysOfCards()]).toEqual([['14'], ['14']])
    await list.setProps({ Refresh: true })
    await replies.settleAll()
    expect([selectedDay(), daysOfCards()]).toEqual([['14'], ['14']])
  })

  test('asks for no events before it knows their day', async () => {
    const { list, replies, tap, daysOfCards } = await showList()
    // Without a strip there is no day to ask events for, so its loss has to end the wait for the
    // cards too.
    await replies.settleAll(FEATURED, STRIP)
    expect(list.find('.bone').exists()).toBe(false)
    await tap('Tentar novamente')
    // The featured events fail again, which must not keep the days and their cards from coming.
    await replies.settleAll(FEATURED)
    expect(daysOfCards()).toEqual(['14'])
  })

  test('past midnight a tapped day is still that day, and "Hoje" has moved on', async () => {
    const { replies, texts, tap, selectedDay, daysOfCards } = await showList()
    await replies.settleAll()
    const tuesday = '2026-12-15T08:00:00Z' as Instant
    setNow(tuesday)
    await backend.clock({ now: tuesday })

    // The strip on the page is still Monday's, where the 16th has the third place. On Tuesday's
    // strip it has the second, so the tap has to bring a new strip and keep the date, not the
    // place.
    await tap('16 de dez')
    await replies.settleAll()
    expect([selectedDay(), daysOfCards()]).toEqual([['16'], ['16']])
    expect(texts('.calendar-navigation-card')[0]).toBe('Hoje15 de dez')

    // The strip is now Tuesday's own, and the loss of these events leads back to the 16th, the day
    // last shown.
    await tap('15 de dez')
    await replies.settleAll(EVENTS)
    expect([selectedDay(), daysOfCards()]).toEqual([['16'], ['16']])
  })

  test('keeps nothing of the old sport when the new one fails, and tries again', async () => {
    const { list, replies, tap, selectedDay, sportsOfCards } = await showList()
    await replies.settleAll()
    await list.setProps({ SelectedModality: Modality.tennis })
    await replies.settleAll(FEATURED, STRIP, EVENTS)
    // Football cards under a tennis heading would be wrong, so a failed change of sport leaves no
    // cards and no selected day.
    expect([sportsOfCards(), selectedDay()]).toEqual([[], []])
    expect(list.text()).not.toContain('Não existem eventos')
    await tap('Tentar novamente')
    await replies.settleAll()
    expect([sportsOfCards(), selectedDay()]).toEqual([['Ténis'], ['14']])
  })

  test.each([1, 2, 3, 4, 5])(
    'strip and cards belong together while replies come late, out of order or not at all (run %i)',
    { timeout: 60_000 },
    async (seed) => {
      const { list, replies, tap, selectedDay, daysOfCards, sportsOfCards } = await showList()
      // A small generator that turns the seed into a number from 0 up to limit, without limit
      // itself. Run 1 starts with 1 * 48271 + 11 = 48282, a seventh of that is 6897.4, and modulo
      // 12 gives move 9. The same run number repeats the same draws. The products stay below 2 to
      // the power of 53, so they are exact.
      const below = (limit: number) => Math.floor(((seed = (seed * 48_271 + 11) % 2_147_483_647) / 7) % limit)
      const sports = [
        { id: Modality.football, label: 'Futebol' },
        { id: Modality.tennis, label: 'Ténis' },
      ] as const
      let sport: (typeof sports)[number] = sports[0]
      let day = '14'

      for (let step = 0; step < 60; step++) {
        // Of twelve moves, 0 changes the sport, 1 pulls and 2 to 4 tap a day. The others settle a
        // held request, as do 2 to 4 while the strip has no buttons.
        const move = below(12)
        if (move === 0) {
          sport = sport === sports[0] ? sports[1] : sports[0]
          day = '14'
          await list.setProps({ SelectedModality: sport.id })
        } else if (move === 1) {
          // Flipped rather than set to true, because setting a prop to the value it has triggers
          // no watcher.
          await list.setProps({ Refresh: !list.props('Refresh') })
        } else if (move < 5 && list.find('.calendar-navigation button').exists()) {
          day = String(14 + below(3))
          await tap(`${day} de dez`)
        } else if (replies.waiting.length > 0) {
          const isLost = below(6) === 0
          await replies.settle(below(replies.waiting.length), isLost)
          // A loss can send the selection back to the day of the cards still shown, so the
          // expected day follows the cards.
          if (isLost && daysOfCards().length > 0) day = daysOfCards()[0] ?? ''
        }
        // The page may show less than expected but nothing else: for Futebol, an empty list passes
        // and Ténis fails. The next line asks the same of the selected day and the cards' days
        // together.
        expect([sport.label]).toEqual(expect.arrayContaining(sportsOfCards()))
        expect([day]).toEqual(expect.arrayContaining([...selectedDay(), ...daysOfCards()]))
      }

      await list.setProps({ Refresh: !list.props('Refresh') })
      // The newest request is settled first, so older replies arrive after it and must not
      // overwrite what it brought. With nothing lost, the page has to end up complete.
      while (replies.waiting.length > 0) await replies.settle(replies.waiting.length - 1)
      expect([sportsOfCards(), selectedDay(), daysOfCards()]).toEqual([[sport.label], [day], [day]])
    },
  )

  test('a change of sport and a pull ask one after the other, whatever fails, and with the day', async () => {
    const { list, replies, tap } = await showList()
    await replies.settleAll()
    for (const change of [{ SelectedModality: Modality.tennis }, { Refresh: true }]) {
      // A change of sport forgets the day, so it is tapped again before the pull.
      await tap('15 de dez')
      await replies.settleAll()
      await list.setProps(change)
      for (const name of [FEATURED, STRIP, EVENTS]) {
        // Exactly one request may wait at a time. The next one follows even though the featured
        // events are lost in each round.
        expect(replies.waiting.map((held) => held.name)).toEqual([name])
        await replies.settle(0, name === FEATURED)
      }
    }
    // The last three requests are those of the pull, and each carries the tapped day, the one for
    // featured events included.
    const days = (await backend.requests()).slice(-3).map(({ inputs }) => inputs.ActiveDate)
    expect(days).toEqual(Array(3).fill('2026-12-15'))
  })

  test.each([
    { isLate: false, isLost: false },
    { isLate: false, isLost: true },
    { isLate: true, isLost: false },
    { isLate: true, isLost: true },
  ])('no place closes above the cards when featured events stay out: %o', async ({ isLate, isLost }) => {
    // Only the timeouts are faked, so the two seconds can be stepped through while promises go on
    // as usual.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    onTestFinished(() => void vi.useRealTimers())
    const { list, replies, sportsOfCards } = await showList({ SelectedModality: Modality.handball })
    const hasPlace = () => list.find('.carousel-skeleton').exists()
    // On opening, the featured events wait at place 0 and the strip at place 1. Once the strip is
    // in, the events take place 1, so these two lines let in both and leave the featured events
    // held.
    await replies.settle(1)
    await replies.settle(1)
    expect([sportsOfCards(), hasPlace()]).toEqual([[], true])

    // The cards are ready but are held back for up to two seconds in favour of the featured
    // events: none after 1900 ms, there after 2000 ms.
    await vi.advanceTimersByTimeAsync(isLate ? 2000 : 1900)
    expect(sportsOfCards()).toEqual(isLate ? ['Andebol'] : [])
    await replies.settle(0, isLost)
    await vi.advanceTimersByTimeAsync(2000)
    // If the cards came first, the place above them stays, since closing it would move them under
    // the finger. If the featured events were settled first, it is gone before the cards appear.
    expect([sportsOfCards(), hasPlace()]).toEqual([['Andebol'], isLate])

    await list.setProps({ Refresh: true })
    expect([sportsOfCards(), hasPlace()]).toEqual([['Andebol'], isLate])
    await list.setProps({ SelectedModality: Modality.rugby })
    await replies.settleAll()
    expect(hasPlace()).toBe(false)
  })

  test('stars a favourite team on the featured cards, whatever the server says', async () => {
    // T1 is also the beginning of T12 in the list of favourites, so the ids have to be compared
    // whole: Lagoa gets a star and the home team doesn't.
    const FeaturesList = [Str_FeatureData({ HomeOpponentId: 'T1', AwayOpponentId: 'T12', AwayOpponent: 'Lagoa' })]
    await backend.endpoint({ path: EventList_GetFeaturedEvents.path, mode: 'answer', outputs: { FeaturesList } })
    const { replies, texts } = await showList({ FavoriteTeamsList: 'T12,T13' })
    await replies.settleAll()
    expect(texts('.teams > :has(.kestrinMob-Favorite)')).toEqual(['Lagoa'])
  })
})

describe('the competitions', () => {
  // A competition counts as starred when its button offers to take the star away.
  const STARRED = '.mais-list-item:has([aria-label^=Retirar])'

  async function showCompetitions(props: Parameters<typeof showList>[0] = {}) {
    const shown = await showList(props)
    await shown.tap('Competições')
    await shown.replies.settleAll()
    return shown
  }

  test('a star turns when the host has stored it, to the state asked for', async () => {
    // The handler reads this variable at each call, so a new deferred gives the next tap a promise
    // of its own.
    let stored = deferred()
    const host = { OnFavoriteCompetitionClick: vi.fn(() => stored.promise), OnGoToCompetition: vi.fn() }
    const { tap, texts } = await showCompetitions(host)

    await tap('Juntar Liga do Sol')
    // The star hasn't turned yet, so the second tap asks for the same state as the first. Both
    // together must end in a star, not cancel each other out.
    await tap('Juntar Liga do Sol')
    expect(texts(STARRED)).toEqual([])
    stored.resolve()
    await flushPromises()
    expect(texts(STARRED)).toEqual(['Liga do Sol'])

    stored = deferred()
    await tap('Retirar Liga do Sol')
    stored.reject(new Error('disk I/O error'))
    await flushPromises()
    expect(texts(STARRED)).toEqual(['Liga do Sol'])
    // IsFavorite is true because it tells the state before the tap that was to remove the star.
    expect(host.OnFavoriteCompetitionClick).toHaveBeenLastCalledWith(
      expect.objectContaining({ IsFavorite: true, Label: 'Liga do Sol', ModalityLabel: 'Futebol', CountryId: 'es' }),
    )
    expect(host.OnGoToCompetition).not.toHaveBeenCalled()
  })

  test('their stars follow the list of favourites, and the server is asked nothing for it', async () => {
    const { list, replies, tap, texts } = await showCompetitions()
    await tap('Juntar Liga do Sol')
    // The new list replaces what the tap had asked for: only C001, Liga Atlântica, has a star
    // afterwards.
    await list.setProps({ FavoriteCompetitionsList: 'C001' })
    expect(texts(STARRED)).toEqual(['Liga Atlântica'])
    expect(replies.waiting).toEqual([])
  })

  test('a failed pull keeps them, a failed change of sport does not; races have no stars', async () => {
    const { list, replies, tap, texts } = await showCompetitions()
    await list.setProps({ Refresh: true })
    await replies.settleAll(COMPETITIONS)
    expect(texts('h2')).toEqual(['Espanha', 'Inglaterra', 'Internacional', 'Portugal'])

    await list.setProps({ SelectedModality: Modality.cycling })
    await replies.settleAll(COMPETITIONS)
    expect(texts('.mais-list-item')).toEqual([])
    await tap('Tentar novamente')
    await replies.settleAll()
    // The name is the one button of the item, so there is none for a star.
    expect(texts('.mais-list-item button')).toEqual(['Volta às Serras'])
  })
})

describe('after ten minutes in the pocket', () => {
  // Moves the page's clock, then resumes the app as if it came back from the background. By
  // default ten minutes have passed since the start.
  async function comeBack(at = '2026-12-14T12:10:00Z') {
    setNow(at as Instant)
    simulator.resume()
    await flushPromises()
  }

  test('a changed sport still gets its list', async () => {
    const { list, replies, daysOfCards } = await showList()
    await replies.settleAll()
    await list.setProps({ SelectedModality: Modality.tennis })
    // The app comes back while the requests for tennis are still held; what the return sets off
    // must not leave the new sport without its cards.
    await comeBack()
    await replies.settleAll()
    expect(daysOfCards()).toEqual(['14'])
  })

  test('or a night there, the featured events that go leave their place', async () => {
    const { list, replies } = await showList()
    await replies.settleAll()
    await comeBack('2026-12-15T08:00:00Z')
    // No reply is let in after the return, so the place has to be vacated without one. This runs
    // on real time, hence the polling.
    await expect.poll(() => list.find('.carousel-skeleton.is-vacant').exists(), { timeout: 4000 }).toBe(true)
  })

  test('new competitions take no tap at first', async () => {
    const { list, replies, tap } = await showList()
    await tap('Competições')
    await replies.settleAll()
    await comeBack()
    await replies.settleAll()
    expect(list.find('.competitions').classes()).toContain('is-just-in')
  })
})
