/*
 * Checks that each sport's photos can really be fetched, that a number picks the right file, and
 * that an open event keeps its photo number while the clock moves on. The clock is set by hand for
 * the last of these.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { sports } from '@/betting/model/modality'
import { setNow } from '@/platform/time/clock'
import type { Instant } from '@/platform/time/instant'
import EventBackgroundImage from './EventBackgroundImage.vue'
import { backgroundPhoto, headerPhoto } from './sport-photos'

test.each(sports)('$id has a header photo and five backgrounds, all shipped with the app', async ({ id }) => {
  const backgrounds = [1, 2, 3, 4, 5].map((number) => backgroundPhoto(id, number))
  // A set drops duplicates, so a size of five means five different addresses.
  expect(new Set(backgrounds).size).toBe(5)
  for (const address of [headerPhoto(id), ...backgrounds]) {
    expect((await fetch(address ?? '')).headers.get('Content-Type'), address).toBe('image/jpeg')
  }
})

// Numbers count from 1 up to the sport's own number of photos, and ids must match exactly,
// capitals included. "constructor" makes sure that names inherited by plain objects find nothing.
test.each([
  ['Cycling', 3, 'Kstrin_Events_CCW.Ciclismo_09.jpg'],
  ['olympicGames', 6, 'Kstrin_Events_CCW.Olimpicos_06.jpg'],
  ['football', 6, undefined],
  ['football', 0, undefined],
  ['Football', 1, undefined],
  ['constructor', 1, undefined],
])('photo %s %i is %s', (ModalityId, ImageNumber, file) => {
  const photo = mount(EventBackgroundImage, { props: { ModalityId, ImageNumber, IsToUseInputImageNumber: true } })
  const image = photo.find('img')
  expect(image.exists() ? image.attributes('src')?.split('/').at(-1) : undefined).toBe(file)
})

test('the minute at which an event opens chooses its photo for good', async () => {
  const open = () => mount(EventBackgroundImage, { props: { ModalityId: 'football' } })
  // Minute 59 gives 59 % 5 + 1 = 5, and the full hour below gives 0 % 5 + 1 = 1.
  setNow('2026-03-15T10:59:00Z' as Instant)
  const first = open()

  setNow('2026-03-15T11:00:00Z' as Instant)
  // The new sport changes the file but not the number: 5 was chosen on opening.
  await first.setProps({ ModalityId: 'futsal' })

  expect(first.attributes('src')).toMatch(/Futsal_05\.jpg$/)
  expect(open().attributes('src')).toMatch(/Football_01\.jpg$/)
})
