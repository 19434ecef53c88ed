/*
 * Types terms into the event search and compares the requests with what the page shows. Opening
 * asks for the competitions with an empty term; a typed term asks for its events first and then
 * for its competitions, and new rows appear when both are there. Held or failing answers show what
 * happens in between.
 */
import { enableAutoUnmount, flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { useBackend } from '@/testing/backend'
import { type } from '@/testing/controls'
import { deferred } from '@/testing/deferred'
import EventSearch_MB from './EventSearch_MB.vue'

const backend = useBackend()
enableAutoUnmount(afterEach)

const EVENTS = 'Kstrin_Events_MCW/Events/EventSearch_MB/DataActionGetEvents'
const COMPETITIONS = 'Kstrin_Events_MCW/Events/EventSearch_MB/DataActionGetCompetitions'
const HINT = /^Pesquise por código/

const sees = (text: string | RegExp) => expect.element(page.getByText(text).first()).toBeInTheDocument()
/**
 * Looks once and doesn't wait, so it only means something after a sees that has waited for the new
 * state.
 */
const lacks = (text: RegExp) => expect(page.getByText(text).elements()).toEqual([])
const calls = async () => (await backend.requests()).map(({ path, inputs }) => [path, inputs.SearchTerm])
const asked = (path: string, term: string) => expect.poll(calls).toContainEqual([path, term])

async function show() {
  const errorHandler = vi.fn()
  mount(EventSearch_MB, { attachTo: document.body, global: { config: { errorHandler } } })
  // Waits for the opening request, so that it comes first in the record and the next endpoint
  // setting can't catch it.
  await asked(COMPETITIONS, '')
  return errorHandler
}

test('a term is sent as typed, for the events and then for the competitions; blanks alone ask for nothing', async () => {
  await show()
  // Without the outer blanks these have 0, 1 and 2 characters. The last is four long as typed and
  // still not sent.
  for (const term of ['   ', '  a', ' ab ']) {
    await type(term)
    await sees(HINT)
  }
  // The blanks around this term don't keep it from being sent, and they have to arrive with it.
  await type(` '"%_<i> `)
  await sees('Sem resultados')
  expect(await calls()).toEqual([
    [COMPETITIONS, ''],
    [EVENTS, ` '"%_<i> `],
    [COMPETITIONS, ` '"%_<i> `],
  ])
})

// The first term holds markup, which must be matched and shown as plain text.
test.each([
  ['<b>onze', /^\d+ Sol & Mar vs <b>Onze<\/b>$/],
  ['esgrima', /^\d+ Esgrima, final$/],
])('"%s" finds the row %s', async (term, name) => {
  await show()
  await type(term)
  await expect.element(page.getByRole('button', { name }).first()).toBeInTheDocument()
})

test('the events of a term wait for its competitions, and a failure of those keeps the rows from before', async () => {
  const failures = await show()
  await type('guadiana')
  await sees(/Aberto do Guadiana/)

  // The events of the new term are answered and only its competitions fail. Showing those events
  // at once would mix them with the competitions of the term before.
  await backend.endpoint({ path: COMPETITIONS, mode: 'fail', times: 1 })
  await type('esgrima')
  await sees('Não foi possível carregar.')
  await sees(/Aberto do Guadiana/)
  lacks(/Esgrima|Sem resultados/)
  expect(failures).toHaveBeenCalledOnce()

  await page.getByRole('button', { name: 'Tentar novamente' }).click()
  await sees(/Esgrima, final/)
  lacks(/Guadiana|Não foi possível/)
})

// "es" is too short to be sent, so no newer request replaces the old one; shortening the term has
// to be enough to drop the answer.
test.each([
  ['a newer term', 'guadiana', /Aberto do Guadiana/],
  ['a shortened term', 'es', HINT],
])('an answer that comes after %s is not shown', async (_case, term, shown) => {
  await show()
  // Holds one answer only, the one for "esgrima", so that "guadiana" is answered while it waits.
  await backend.endpoint({ path: COMPETITIONS, mode: 'late', delay: 60_000, times: 1 })
  await type('esgrima')
  await asked(COMPETITIONS, 'esgrima')
  await expect.element(page.getByLabelText('A carregar')).toBeInTheDocument()

  await type(term)
  await sees(shown)
  await backend.reset()
  await backend.requests()
  await flushPromises()
  // The same sight as before the late answer was let go, checked again now that it has had time to
  // arrive.
  await sees(shown)
  lacks(/Esgrima/)
  expect(page.getByLabelText('A carregar').query()).toBeNull()
})

test.each([
  ['a term was typed', () => type('esgrima')],
  ['the customer has left', async (block: VueWrapper) => block.unmount()],
])('the opening call that fails after %s is not told', async (_case, goOn) => {
  const opening = deferred<Response>()
  // Set before mounting, because it takes the first fetch, which is the opening call. Its failure
  // can then be timed to come after the customer has moved on.
  vi.spyOn(window, 'fetch').mockReturnValueOnce(opening.promise)
  const errorHandler = vi.fn()
  const block = mount(EventSearch_MB, { attachTo: document.body, global: { config: { errorHandler } } })
  await flushPromises()

  await goOn(block)
  opening.reject(new TypeError('Failed to fetch'))
  await flushPromises()
  expect(errorHandler).not.toHaveBeenCalled()
})
