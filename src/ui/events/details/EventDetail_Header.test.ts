/*
 * Mounts the event header in a real page and checks its texts, its favourite stars and how it
 * behaves while scrolling. The stars run against a test database, whose writes can be made to
 * fail, so that storing and telling the host can be told apart. The scrolling tests build their
 * own `.content` scroller, as the header looks for one around it, and they need the stylesheet for
 * measured heights.
 */
import '@/assets/styles.css'
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { h, ref } from 'vue'
import { Str_EventRecord } from '@/events/model/event-header'
import { favouriteTeamTable } from '@/events/preferences/favourite-tables'
import { db } from '@/platform/database/database'
import type { Instant } from '@/platform/time/instant'
import { useDatabase } from '@/testing/database'
import { useZone } from '@/testing/zone'
import { scroll } from '@/ui/patterns/testing/scrolling'
import EventDetail_Header from './EventDetail_Header.vue'

const database = useDatabase()
enableAutoUnmount(afterEach)

/**
 * Both sides have an id, so both can be favourites. The other cases are copies of this match with
 * one or two fields changed.
 */
const MATCH = Str_EventRecord({
  Code: '241',
  ModalityId: 'futsal',
  HomeOpponentId: 'T1',
  HomeOpponent: 'Lagoa',
  AwayOpponentId: 'T2',
  AwayOpponent: 'Serra Alta',
  Description: 'Grande final',
  StartDateTime: '2026-07-15T19:30:00Z' as Instant,
  EventStatisticsId: 987,
})

// The last column counts the buttons of the large header: a side with an empty id takes one away,
// and the race, without an away side, is left with one.
test.each([
  ['a match', MATCH, 'Lagoa241 • 15/07 • 20:30Serra Alta', 'LagoavsSerra Alta', 3],
  ['a side that is no team', { ...MATCH, HomeOpponentId: '' }, 'Lagoa241', 'LagoavsSerra Alta', 2],
  ['a race', { ...MATCH, ModalityId: 'Cycling', AwayOpponent: '' }, 'Grande final241', 'Grande final', 1],
])('shows %s', async (_, EventRecord, large, small, buttons) => {
  // Fixes the time shown: Lisbon is an hour ahead of UTC in July, so 19:30Z reads 20:30.
  await useZone('Europe/Lisbon')
  const header = mount(EventDetail_Header, { props: { EventRecord } })

  expect(header.get('.showBigHeaderContent').text()).toContain(large)
  // Anchored at the end only, so other text may stand before the names.
  expect(header.get('.showSmallHeaderContent').text()).toMatch(new RegExp(`${small}$`))
  expect(header.findAll('.showBigHeaderContent button')).toHaveLength(buttons)
})

test('before the event has arrived there is the photo alone', () => {
  const header = mount(EventDetail_Header, { props: { EventRecord: Str_EventRecord(), ModalityId: 'tennis' } })

  expect([header.text(), header.findAll('button, .tv')]).toEqual(['', []])
  // The record is still empty, so the sport can only come from the ModalityId prop.
  expect(header.get('img').attributes('src')).toContain('Tennis')
})

test('a star turns, and the host is told, only once the change is stored', async () => {
  const SyncFavoriteTeams = vi.fn()
  const errorHandler = vi.fn()
  const header = mount(EventDetail_Header, {
    props: { EventRecord: MATCH, SyncFavoriteTeams },
    global: { config: { errorHandler } },
  })
  const star = header.get('[aria-label*="Serra Alta"]')
  const name = () => star.attributes('aria-label')

  await star.trigger('click')
  // Polled, since the label changes only after the write has ended, some time after the click.
  await expect.poll(name).toBe('Retirar Serra Alta dos favoritos')
  const stored = { GlobalId: 'T2', Label: 'Serra Alta', ModalityId: 'futsal' }
  expect(await favouriteTeamTable.all(db)).toMatchObject([{ ...stored, IsActive: true }])

  // From here on writes that match LocalTeamFavorite fail, until failWrites is called without a
  // pattern.
  database.failWrites(/LocalTeamFavorite/)
  await star.trigger('click')
  await expect.poll(() => errorHandler).toHaveBeenCalledOnce()
  expect(name()).toBe('Retirar Serra Alta dos favoritos')
  // Still the one call from the first click: the failed write told the host nothing.
  expect(SyncFavoriteTeams).toHaveBeenCalledOnce()

  database.failWrites()
  await star.trigger('click')
  await expect.poll(name).toBe('Juntar Serra Alta aos favoritos')
  // Taking the star away keeps the row and only turns IsActive off.
  expect(await favouriteTeamTable.all(db)).toMatchObject([{ ...stored, IsActive: false }])
  expect(SyncFavoriteTeams).toHaveBeenCalledTimes(2)
})

test('collapses past 45 px of scrolling, and stops listening when it goes', async () => {
  const isThere = ref(true)
  const content = () => [
    isThere.value && h(EventDetail_Header, { EventRecord: MATCH }),
    h('p', { style: 'height: 900px' }),
  ]
  const page = mount(() => h('div', { class: 'content', style: 'height: 300px; overflow: auto' }, content()), {
    attachTo: document.body,
  })
  const scroller = page.element as Element

  async function isCollapsedAt(top: number) {
    await scroll(scroller, { top })
    return !page.get('.showSmallHeaderContent').classes('hidden')
  }
  // The limit itself doesn't collapse the header, one pixel more does, and going back opens it
  // again.
  expect([await isCollapsedAt(45), await isCollapsedAt(46), await isCollapsedAt(45)]).toEqual([false, true, false])

  isThere.value = false
  await page.vm.$nextTick()
  // The scroll listener reads scrollTop each time it runs, so a scroll event without a read shows
  // that the listener has gone.
  const looks = vi.spyOn(scroller, 'scrollTop', 'get')
  scroller.dispatchEvent(new Event('scroll'))
  expect(looks).not.toHaveBeenCalled()
})

// Larger text makes the header higher, yet the part of the photo left in view after scrolling must
// stay 108 px high at both sizes.
test.each([16, 32])('with text of %i px the same strip stays in view', async (size) => {
  const page = mount(
    () =>
      h('div', { class: 'content', style: `width: 240px; height: 500px; overflow: auto; --rem: ${size}px` }, [
        h('div', { class: 'content-top' }, h(EventDetail_Header, { EventRecord: MATCH })),
        h('p', { style: 'height: 2000px' }),
      ]),
    { attachTo: document.body },
  )
  await scroll(page.element as Element, { top: 900 })
  const top = (page.element as Element).getBoundingClientRect().top
  // Polled because a ResizeObserver passes the card's height on after layout. With 0 digits the
  // result may differ by less than half a pixel.
  await expect
    .poll(() => page.get('.default-bg-image').element.getBoundingClientRect().bottom - top)
    .toBeCloseTo(108, 0)
})
