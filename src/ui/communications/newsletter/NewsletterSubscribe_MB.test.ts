/*
 * Mounts the newsletter form on a browser page with a test backend and database, and follows an
 * address from the field to the request, then to the success text, the toast or the error handler.
 * filledForm marks the policy as read, mounts the form, fills in the address and ticks the box. A
 * test that needs an answer at a given moment makes the endpoint late by 30 seconds and lets the
 * answer go with backend.reset(), or holds it with a promise.
 */
import '@/assets/styles.css'
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { nextTick } from 'vue'
import { GetHasReadPolicy, SetHasReadPolicy } from '@/communications/read-policy'
import { transaction } from '@/platform/database/database'
import { messages } from '@/platform/messages'
import { takeStep } from '@/platform/steps'
import { shownToast } from '@/platform/toast'
import { useBackend } from '@/testing/backend'
import { useDatabase } from '@/testing/database'
import { deferred } from '@/testing/deferred'
import { simulator } from '@/testing/simulator'
import { duringNextReply } from '@/tickets/operations/testing/service'
import NewsletterSubscribe_MB from './NewsletterSubscribe_MB.vue'

const database = useDatabase()
const backend = useBackend()
enableAutoUnmount(afterEach)

const SUBSCRIBE = 'Kstrin_Communications_MCW/Newsletter/NewsletterSubscribe_MB/ActionNewsletter_Subscribe'
const CONSENT = 'Kstrin_Communications_MCW/Newsletter/NewsletterSubscribe_MB/DataActionGetConsentInfoItem'

const field = page.getByRole('textbox')
const button = page.getByRole('button', { name: 'Subscrever newsletter' })
const success = page.getByText(/Subscrição registada com sucesso/)

/**
 * Filtered by path, so that other requests of the form, such as the one for the consent text,
 * don't count.
 */
const sent = async () => (await backend.requests()).filter(({ path }) => path === SUBSCRIBE).map(({ inputs }) => inputs)

async function filledForm(address: string) {
  // Stored before the form is mounted, so that a test can tell whether the form later took the
  // mark back or left it.
  await transaction((tx) => SetHasReadPolicy(true, tx))
  const errorHandler = vi.fn()
  const form = mount(NewsletterSubscribe_MB, {
    props: { GoToDataUsagePolicy: vi.fn(), GoToHomeScreen: vi.fn() },
    attachTo: document.body,
    global: { config: { errorHandler } },
  })
  await field.fill(address)
  await page.getByRole('checkbox').click()
  return { form, errorHandler }
}

// Each address breaks the pattern in another way: no @, no dot after it, an empty part between two
// dots, a blank, and a second @.
test.each(['ana', 'ana@exemplo', 'ana@exemplo..pt', 'ana matos@exemplo.pt', 'a@b@exemplo.pt'])(
  '"%s" is not sent, and marked until it changes',
  async (address) => {
    await filledForm(address)
    await button.click()
    await expect.element(field).toHaveAccessibleDescription('O valor inserido não é um e-mail válido.')
    expect(await sent()).toEqual([])

    // "a" is no valid address either, so the mark goes because the text changed and not because it
    // became right.
    await field.fill('a')
    await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
  },
)

test('a long address is sent whole, trimmed and once, however often the button is tapped', async () => {
  // 60 + 1 + 160 + 2 = 223 characters, which is below the limit of 250.
  const Email = `${'a'.repeat(60)}@${'exemplo.'.repeat(20)}pt`
  // The answer is held back so that the second click of the double click comes while the first
  // request is under way.
  await backend.endpoint({ path: SUBSCRIBE, mode: 'late', delay: 30_000 })
  await filledForm(`  ${Email} `)

  await button.dblClick()
  await expect.element(button).toHaveAttribute('aria-busy', 'true')
  await expect.poll(sent).toEqual([{ Email }])

  // Lets the held answer go at once instead of after 30 seconds.
  await backend.reset()
  await expect.element(success).toHaveFocus()
  await expect.poll(GetHasReadPolicy).toBe(false)
  expect(simulator.callsOf('analytics.logEvent')).toEqual([['Newsletter_subscribed', {}]])
})

test('after a refusal without a text and after a failure the form stands as it was', async () => {
  const { errorHandler } = await filledForm('ja.subscrito@example.org')

  // An empty ErrorMessage leaves nothing to show, so the toast has to fall back on the general
  // text.
  await backend.endpoint({ path: SUBSCRIBE, mode: 'answer', outputs: { ErrorMessage: '' } })
  await button.click()
  await expect.poll(() => shownToast.value).toEqual({ kind: 'error', text: messages.GeneralError })

  // Fails one call only, so the last tap of this test gets an ordinary answer.
  await backend.endpoint({ path: SUBSCRIBE, mode: 'fail', times: 1 })
  await button.click()
  await expect.poll(() => errorHandler).toHaveBeenCalledOnce()
  // Neither outcome may do what a success does: take back the mark of the policy and log the
  // event.
  expect(GetHasReadPolicy()).toBe(true)
  expect(simulator.callsOf('analytics.logEvent')).toEqual([])

  await field.fill('ana@exemplo.pt')
  await button.click()
  await expect.element(success).toBeVisible()
})

test('an accepted subscription is a success even if the phone can store nothing', async () => {
  await filledForm('ana@exemplo.pt')
  // Comes after filledForm, which has to store the mark of the policy itself.
  database.failWrites(/ClientVariable/)
  await button.click()
  await expect.element(success).toBeVisible()
})

test.each([
  ['is taken', { mode: 'ok' }],
  ['fails', { mode: 'fail', times: 1 }],
] as const)(
  'an address corrected while the old one is sent is sent at once, and the old one %s unheard',
  async (_, end) => {
    const { errorHandler } = await filledForm('ana@exemplo.p')
    const answer = deferred()
    await backend.endpoint({ path: SUBSCRIBE, ...end })
    // The first answer is held by a promise and not by a delay. It can then be let go alone, while
    // the second request is still waiting for its own late answer.
    duringNextReply(() => answer.promise)
    await button.click()
    await expect.element(button).toHaveAttribute('aria-busy', 'true')

    await backend.endpoint({ path: SUBSCRIBE, mode: 'late', delay: 30_000 })
    await field.fill('ana@exemplo.pt')
    await button.click()
    await expect.poll(sent).toEqual([{ Email: 'ana@exemplo.p' }, { Email: 'ana@exemplo.pt' }])
    answer.resolve()
    // The first answer is in by now, but the button stays busy and no success shows, because both
    // belong to the second address.
    await expect.element(button).toHaveAttribute('aria-busy', 'true')
    await expect.element(success).not.toBeInTheDocument()

    await backend.reset()
    await expect.element(success).toBeVisible()
    // Matters for the row in which the old request fails: that error concerns an address the
    // customer has already replaced.
    expect(errorHandler).not.toHaveBeenCalled()
  },
)

test.each(['before', 'after'])('an address put right %s its answer has come is not sent again', async (moment) => {
  // Requests are counted on fetch because backend.reset() empties the backend's own record, and
  // this test resets before it counts.
  const calls = vi.spyOn(window, 'fetch')
  await backend.endpoint({ path: SUBSCRIBE, mode: 'late', delay: 30_000 })
  await filledForm('ana@exemplo.pt')
  await button.click()
  await expect.poll(sent).toHaveLength(1)

  await field.fill('ana@exemplo.ptt')
  if (moment === 'after') await backend.reset()
  // The logged event tells whether the answer has been dealt with: one event for "after", none yet
  // for "before". Without this wait the two cases could run into each other.
  await expect.poll(() => simulator.callsOf('analytics.logEvent')).toHaveLength(moment === 'after' ? 1 : 0)
  await field.fill('ana@exemplo.pt')
  await button.click()
  await backend.reset()
  await expect.element(success).toBeVisible()
  expect(calls.mock.calls.filter(([address]) => String(address).endsWith(SUBSCRIBE))).toHaveLength(1)
})

test('a success that comes after the form was left leaves the policy read', async () => {
  await backend.endpoint({ path: SUBSCRIBE, mode: 'late', delay: 30_000 })
  const { form } = await filledForm('ana@exemplo.pt')
  await button.click()
  await expect.poll(sent).toHaveLength(1)
  form.unmount()
  // Leaving the form takes the mark back, so it is set again here, as if the policy had been read
  // anew. The late success must not undo that.
  await transaction((tx) => SetHasReadPolicy(true, tx))
  await backend.reset()
  await expect.poll(() => simulator.callsOf('analytics.logEvent')).toHaveLength(1)
  // Gives a write begun by the late success a chance to finish before the mark is read.
  await transaction(async () => {})
  expect(GetHasReadPolicy()).toBe(true)
})

test('leaving the form takes back the mark of the policy read', async () => {
  const { form } = await filledForm('')
  // The box is ticked and the policy read, so it is the empty address that keeps the button
  // disabled.
  await expect.element(button).toBeDisabled()
  form.unmount()
  await expect.poll(GetHasReadPolicy).toBe(false)
})

test('the policy does not open over the page to which the customer has gone back at once', async () => {
  const { form } = await filledForm('')
  // The element's own click() returns at once, so takeStep() runs before anything that the tap has
  // left waiting can go on. An awaited click would let the policy open first.
  const link = page.getByRole('button', { name: 'Ler tratamento de dados pessoais' })
  ;(link.element() as HTMLElement).click()
  takeStep()
  await transaction(async () => {})
  await nextTick()
  expect(form.props('GoToDataUsagePolicy')).not.toHaveBeenCalled()
})

test('a link in the consent opens in the browser', async () => {
  const ConsentRichText = 'Aceito os <a href="https://example.org/termos">termos</a>.'
  await backend.endpoint({ path: CONSENT, mode: 'answer', outputs: { ConsentRichText } })
  await filledForm('')
  await page.getByRole('link', { name: 'termos' }).click()
  expect(simulator.callsOf('browser.open').map(([address]) => address)).toEqual(['https://example.org/termos'])
})
