/*
 * Measures how soon a typed letter shows in the search box while 100 results are on the page. Both
 * searches get a fixed answer of 50 rows, so the list is equally long for every term. For each
 * letter the test first sets a watch for the text to come, then presses the key, and takes the
 * time between the two moments that the page has noted.
 */
import { expect } from '@playwright/test'
import { Str_CompetitionData } from '@/events/model/competitions'
import { Str_EventSearched } from '@/events/model/search'
import { percentile, report } from './support/figures'
import { momentOf, slowDown, test } from './support/measuring'

const SEARCH = 'Kstrin_Events_MCW/Events/EventSearch_MB/DataActionGet'
const TYPED = 'ting clube de portugal b'
/** Uneven, so that letters also come while an answer is being drawn. */
const PAUSES_MS = [0, 40, 80, 160]

/**
 * Ids run from 100 to 149. Events and competitions together make the 100 rows expected below.
 */
const fifty = <Row>(row: (id: string) => Row) => Array.from({ length: 50 }, (_, index) => row(`${100 + index}`))

test('typing over 100 results', async ({ customer, backend, page }) => {
  const EventSearchedList = fifty((Code) =>
    Str_EventSearched({ EventId: Code, Code, ModalityId: 'football', HomeOpponent: 'Marés', AwayOpponent: 'Dunas' }),
  )
  const CompetitionsDataList = fifty((GlobalId) =>
    Str_CompetitionData({ GlobalId, Label: `Taça ${GlobalId}`, ModalityLabel: 'Futebol', CountryId: 'pt' }),
  )
  await backend.endpoint({ path: `${SEARCH}Events`, mode: 'answer', outputs: { EventSearchedList } })
  await backend.endpoint({ path: `${SEARCH}Competitions`, mode: 'answer', outputs: { CompetitionsDataList } })
  await customer.returns('/Kestrin/EventsSearch')
  await page.getByRole('searchbox').fill('spor')
  await expect(page.locator('.mais-list-item')).toHaveCount(100)
  await page.evaluate(() => {
    // In the capture phase on the window this runs ahead of the page's own handlers. The event's
    // time stamp is when the key was pressed, so a wait behind a busy main thread counts too.
    addEventListener('keydown', (key) => (window.probe.moments.typed = Promise.resolve(key.timeStamp)), true)
  })
  await slowDown(page)

  const times: number[] = []
  for (const [place, letter] of [...TYPED].entries()) {
    // The watch must stand before the key is pressed, or a quick paint could be missed. It waits
    // for "sport" at place 0, "sporti" at place 1.
    await page.evaluate(
      (term) => {
        window.probe.moments.shown = window.probe.painted({ selector: `input[value="${term}"]` })
      },
      `spor${TYPED.slice(0, place + 1)}`,
    )
    await page.waitForTimeout(PAUSES_MS[place % PAUSES_MS.length] ?? 0)
    await page.keyboard.press(letter)
    times.push((await momentOf(page, 'shown')) - (await momentOf(page, 'typed')))
  }
  await expect(page.locator('.mais-list-item')).toHaveCount(100)
  report('100 results: typed letter shown, 95th percentile', percentile(times, 95), 'ms', 100)
})
