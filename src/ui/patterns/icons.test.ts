/*
 * Draws the icon components in a real page and checks what the browser makes of them: glyphs read
 * from the computed `::before` content, pictures that decode, positions in the flag sheet. `show`
 * mounts any number of nodes in one `div` on the page, since computed styles need an attached
 * element, and `glyphOf` reads the character that the style sheet gives an icon.
 */
import '@/assets/styles.css'
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { h, nextTick, type VNode } from 'vue'
import { APP_ICONS, STOCK_ICONS, type IconName } from '@/assets/icons/icon-names'
import { Modality } from '@/betting/model/modality'
import { alertMarks } from '@/events/preferences/alert-marks'
import AppIcon from './AppIcon.vue'
import EvolutionIcon from './EvolutionIcon.vue'
import FavoriteIcon from './FavoriteIcon.vue'
import FlagIcon_WB from './FlagIcon_WB.vue'
import IconBadge from './IconBadge.vue'
import ModalityIcon from './ModalityIcon.vue'
import SubscriptionIcon from './SubscriptionIcon.vue'

enableAutoUnmount(afterEach)

const show = (...nodes: VNode[]) => mount(() => h('div', nodes), { attachTo: document.body })
/**
 * The computed content comes with its quotation marks, which the slice cuts off.
 */
const glyphOf = ({ element }: { element: Element }) => getComputedStyle(element, '::before').content.slice(1, -1)
const sports = Object.values(Modality)

test('the committed font draws every icon, one em wide and standing on the line', async () => {
  const names = Object.keys({ ...APP_ICONS, ...STOCK_ICONS }) as IconName[]
  const glyphs = show(...names.map((name) => h(AppIcon, { name })))
    .findAll('.icon')
    .map(glyphOf)
  const canvas = document.createElement('canvas').getContext('2d')!
  canvas.font = '100px velm_kestrinMob'
  // A canvas does not wait for a web font: measured too early, the text would be set in a fallback
  // font.
  await document.fonts.load(canvas.font, glyphs.join(''))

  const isDrawn = (glyph = '') => {
    const { width, actualBoundingBoxAscent, fontBoundingBoxDescent } = canvas.measureText(glyph)
    // At 100px one em is 100 wide. An empty or tiny glyph fails the ascent, and a font that
    // reaches below the line fails the descent.
    return Math.round(width) === 100 && actualBoundingBoxAscent > 50 && fontBoundingBoxDescent <= 1
  }
  // Comparing the names of the icons that fail, rather than a count, makes the failure say which
  // they are.
  expect(names.filter((_, index) => !isDrawn(glyphs[index]))).toEqual([])
})

test('every sport has a glyph and a picture of its own', async () => {
  const icons = show(
    ...sports.flatMap((ModalityId) => [false, true].map((IsToUsePNG) => h(ModalityIcon, { ModalityId, IsToUsePNG }))),
  )
  const pictures = icons.findAll('img').map(({ element }) => element)

  // Two sports with the same glyph would leave the set smaller than the list of sports.
  expect(new Set(icons.findAll('.icon').map(glyphOf)).size).toBe(sports.length)
  expect(new Set(pictures.map(({ src }) => src)).size).toBe(sports.length)
  // `decode` rejects for a picture that is missing or broken, which an `img` element alone would
  // not show.
  await Promise.all(pictures.map((picture) => picture.decode()))
})

// Every plain object inherits `constructor`, so a bare lookup by that id would find something. The
// last case holds because ids are matched with their letter case.
test.each([
  ['no sport', h(ModalityIcon, { ExtendedClass: 'fa-2x' })],
  ['the picture of an unknown sport', h(ModalityIcon, { ModalityId: 'constructor', IsToUsePNG: true })],
  ['an unchanged odd', h(EvolutionIcon, { MarketOutcomeEvolutionId: 'Equal' })],
  ['an evolution in another letter case', h(EvolutionIcon, { MarketOutcomeEvolutionId: 'up' })],
])('nothing is drawn for %s', (_, icon) => {
  expect(show(icon).find('.icon, img').exists()).toBe(false)
})

test.each([
  ['Up', '\ue945', 'subiu'],
  ['Down', '\ue94a', 'desceu'],
])('the arrow %s is drawn in place of the stock icon, and spoken', (MarketOutcomeEvolutionId, glyph, spoken) => {
  const arrow = show(h(EvolutionIcon, { MarketOutcomeEvolutionId })).get('.icon')
  expect([glyphOf(arrow), arrow.attributes('aria-label')]).toEqual([glyph, spoken])
})

// `raised` lists the arguments of each call: `[[true]]` is one call with true, the opposite of the
// present state, and `[]` is no call.
test.each([
  { IsClickable: true, IsFavorite: false, raised: [[true]] },
  { IsClickable: true, IsFavorite: true, raised: [[false]] },
  { IsClickable: false, IsFavorite: true, raised: [] },
])(
  'a star (clickable: $IsClickable, favourite: $IsFavorite) raises $raised, and the page hears the tap',
  async ({ raised, ...inputs }) => {
    const [OnClickFavorite, onClick] = [vi.fn(), vi.fn()]
    await show(h('div', { onClick }, h(FavoriteIcon, { ...inputs, OnClickFavorite })))
      .get('.icon')
      .trigger('click')
    expect(OnClickFavorite.mock.calls).toEqual(raised)
    // The click must bubble to the surrounding element in every case, also when the star itself is
    // not clickable.
    expect(onClick).toHaveBeenCalledOnce()
  },
)

test('all bells of an event follow its alert, also one that is drawn later', async () => {
  const bell = (EventExternalId: number, IsActiveFeature = false) =>
    h(SubscriptionIcon, { EventExternalId, IsActiveFeature })
  const marked = () => document.querySelectorAll('[aria-pressed=true] > .is-active-subscription').length
  // The marks live outside the components and outlast them, so this one is taken back even when an
  // expectation fails.
  onTestFinished(() => alertMarks.set(241, false))
  show(bell(241, true), bell(318))

  alertMarks.set(241, true)
  // This bell is mounted after the mark was set, so it must read the present state and not wait
  // for a change.
  show(bell(241))
  await nextTick()
  expect(marked()).toBe(3)
  alertMarks.set(241, false)
  await nextTick()
  expect(marked()).toBe(0)
})

test('countries share a cell where they share a flag; an unknown one shows the top cell, none an empty box', () => {
  const flags = show(...['fr', 'yt', 'pt', 'xx', ''].map((CountryId) => h(FlagIcon_WB, { CountryId })))
  const [france, mayotte, portugal, unknown] = flags
    .findAll('.flag')
    .map(({ element }) => getComputedStyle(element).backgroundPositionY)

  expect(mayotte).toBe(france)
  // Three different positions for three flags: the top cell, shown for the unknown country,
  // belongs to neither France nor Portugal.
  expect(new Set([france, portugal, unknown]).size).toBe(3)
  expect(unknown).toBe('0px')
  // The fifth box has no country and still takes its 32 pixels, so text beside it stays aligned.
  expect(flags.findAllComponents(FlagIcon_WB).map(({ element }) => (element as Element).clientWidth)).toEqual(
    Array(5).fill(32),
  )
})

// Zero is a count and is shown; only a missing one leaves the badge empty. 99 is the last number
// written out.
test.each([
  [undefined, ''],
  [0, '0'],
  [99, '99'],
  [100, '99+'],
])('a badge of %s reads "%s"', (count, text) => {
  expect(show(h(IconBadge, { count })).text()).toBe(text)
})
