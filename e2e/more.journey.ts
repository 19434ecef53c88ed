/*
 * Drives the app's "Mais" menu and the pages behind it as a customer would, with Playwright:
 * questions, responsible gaming, newsletter, contacts and policy. The customer fixture taps and
 * looks, while the backend fixture makes chosen endpoints late, failing or hostile and lists the
 * requests that came in. Addresses that leave the app show up as recorded phone calls, which the
 * opened helper reads. Several tests check that something does not happen, so they first wait for
 * the late answer to arrive and only then look. Faults and delays are set just before the tap that
 * meets them.
 */
import type { EndpointPath } from '../backend/test-switches-client'
import { deferred } from '@/testing/deferred'
import type { Customer } from './support/customer'
import { tapsTwice } from './support/double-tap'
import { expect, test } from './support/journey'

const MENU = '/Kestrin/AditionalOptions'
const PAGE_ADDRESS = 'Kestrin/PlusFlow/AditionalOptions/ActionGetInformationItemURL'
const PAGE_BY_TYPE = 'Kestrin/InformationItemFlow/InformationItemDetailsByType/DataActionGetInformationItem'
const LINKS = 'Kstrin_Communications_MCW/InformationItem/InformationItemLinks_WB/DataActionGetLinks'
const QUESTIONS = 'Kstrin_MSync/ActionServer_SyncOnPlusScreen'
const GENERAL_ERROR = 'Aconteceu um erro ao processar o seu pedido.'
/**
 * Each late endpoint gets this delay, and the test then ends it with backend.reset() instead of
 * waiting for it to run out.
 */
const UNTIL_RESET = 30_000

// A player that tries to take the app's place as soon as it is touched.
const PLAYER = `<meta charset="utf-8"><button onclick="
  try { top.location = 'https://example.org/outra' } catch { this.textContent = 'A tocar' }">Tocar</button>`

// The route covers the whole host, including the address that the player tries to move the app to.
// An escape would therefore replace the app by this same button, without touching the network.
test.beforeEach(async ({ context }) => {
  await context.route('https://example.org/**', (route) => route.fulfill({ contentType: 'text/html', body: PLAYER }))
})

/**
 * Returns a polling expectation, so the caller must add a matcher and await it. The list holds the
 * first argument of every recorded call to the facility, so toEqual also fails on a call made
 * twice.
 */
const opened = (customer: Customer, facility = 'browser.open') =>
  expect.poll(async () => (await customer.phoneCalls(facility)).map(([address]) => address))

test('each row of the menu leads to its page, and back to the menu', async ({ customer, baseURL }) => {
  await customer.returns()
  await customer.taps('Mais')
  for (const [row, screen] of [
    ['Favoritos', 'FavouritesConfig'],
    ['Notificações', 'NotificationConfiguration'],
    ['Subscrever Newsletter', 'NewsletterSubscribe'],
    ['FAQs', 'FAQs'],
    ['Jogo responsável', 'InformationItemDetailsByType'],
    ['Contactos', 'InformationItemDetailsByType'],
  ] as const) {
    // Checked at the start of each round, this also proves that the back press of the round before
    // reached the menu. The check after the loop does the same for the last row.
    await customer.isOn('AditionalOptions')
    await customer.taps(row)
    await customer.isOn(screen)
    await customer.pressesBack()
  }
  await customer.isOn('AditionalOptions')

  const policy = `${baseURL}/sample/privacy`
  await customer.taps('Politica de Privacidade')
  await opened(customer).toEqual([policy])
  // The policy opens outside the app, so the menu is still there for a second tap. The list must
  // grow from one entry to two, which shows that an earlier opening doesn't block a later one.
  await customer.taps('Politica de Privacidade')
  await opened(customer).toEqual([policy, policy])
})

test('a question is found by a keyword, and the search is still there after its answer', async ({ customer, page }) => {
  const questions = page.getByRole('main').getByRole('button')
  await customer.returns(MENU)
  await customer.taps('FAQs')
  await expect(questions).toHaveCount(25)

  await page.getByRole('searchbox').fill('xadrez')
  await customer.sees('Sem resultados')
  await customer.taps('Limpar')
  await expect(questions).toHaveCount(25)
  await page.getByRole('searchbox').fill('sino')
  // An array makes toHaveText check the number of matches as well as their text. The tap that
  // follows relies on this, since Playwright refuses to act on a locator with several matches.
  await expect(questions).toHaveText(['Como recebo alertas de um evento?'])

  await questions.tap()
  await expect(page.getByRole('heading')).toHaveText(['Perguntas frequentes', 'Como recebo alertas de um evento?'])
  await customer.sees('O alerta chega 30 minutos antes do início.')

  await customer.taps('Voltar')
  await customer.isOn('FAQs')
  // The text in the field alone wouldn't prove that the filter is applied again: one question
  // instead of 25 does.
  await expect(questions).toHaveCount(1)
  await expect(page.getByRole('searchbox')).toHaveValue('sino')
})

test('questions that are late fill the open list, whose end is found again', async ({ customer, backend, page }) => {
  // The list opens while its questions are still held back, so it first shows no results. After
  // the reset they must appear in the page that is already open, without a new visit.
  await backend.endpoint({ path: QUESTIONS, mode: 'late', delay: UNTIL_RESET })
  await customer.returns(MENU)
  await customer.taps('FAQs')
  await customer.sees('Sem resultados')
  await backend.reset()

  const last = page.getByRole('button', { name: 'Regra n.º 20:' })
  await page.getByRole('button', { name: 'Regra n.º 13:' }).scrollIntoViewIfNeeded()
  await last.tap()
  await customer.sees('O evento é decidido pelo regulamento da modalidade.')
  await customer.pressesBack()
  // The button would also exist if the list came back at its top. Being in the viewport is what
  // shows that the scroll position was restored.
  await expect(last).toBeInViewport()
})

test('responsible gaming has its text, a video that stays in its frame, and links', async ({
  customer,
  page,
  baseURL,
}) => {
  await customer.returns(MENU)
  await customer.taps('Jogo responsável')
  await customer.sees('Jogue com moderação')
  await customer.sees('É proibido apostar a menores de 18 anos.')

  const player = page.getByTitle('Sinais de alerta').contentFrame().getByRole('button')
  await player.press('Enter')
  // The player changes its label only in its catch branch. The new text therefore proves two
  // things: the key press reached the button, and the browser threw when the frame tried to set
  // top.location.
  await expect(player).toHaveText('A tocar')

  await customer.taps('Teste: como está a minha relação com o jogo?')
  await opened(customer).toEqual([`${baseURL}/sample/test`])
  await customer.taps('Guia para familiares')
  await opened(customer, 'documents.open').toEqual([`${baseURL}/sample/guia.pdf`])
  await customer.isOn('InformationItemDetailsByType')
})

for (const browser of ['new', 'old']) {
  test(`a video that has turned a page of its own doesn't block the way back (${browser} browser)`, async ({
    customer,
    page,
  }) => {
    // The init script runs before the app's own scripts, so it must be added before the first page
    // opens. Removing window.navigation makes the app see a browser without the Navigation API.
    if (browser === 'old') await page.addInitScript(() => Reflect.deleteProperty(window, 'navigation'))
    await customer.returns(MENU)
    await customer.taps('Jogo responsável')
    const player = page.getByTitle('Sinais de alerta').contentFrame().getByRole('button')
    // Evaluated on an element of the frame, this uses the frame's own history. The entry still
    // joins the tab's shared history, so a plain step back would move the video and leave the
    // app's page where it is.
    await player.evaluate(() => history.pushState(null, '', '/seguinte'))

    await customer.taps('Voltar')
    // Without the Navigation API the way back may take two taps, one for the frame's entry and one
    // for the page, here kept 1500 ms apart.
    if (browser === 'old') {
      await page.waitForTimeout(1500)
      await customer.taps('Voltar')
    }
    await customer.isOn('AditionalOptions')
  })
}

test('the newsletter takes a consent only after the policy, and refuses a known address', async ({
  customer,
  page,
}) => {
  const consent = page.getByRole('checkbox')
  const address = page.getByLabel('E-mail')
  await customer.returns(MENU)
  await customer.taps('Subscrever Newsletter')
  await address.fill('ana@exemplo.pt')
  await consent.tap()
  await customer.answers('por favor leia o Tratamento de Dados Pessoais', 'Continuar')
  await expect(consent).not.toBeChecked()
  // The address is already filled in, so the missing consent is what keeps the button disabled.
  await expect(page.getByRole('button', { name: 'Subscrever newsletter' })).toBeDisabled()

  await customer.taps('Ler tratamento de dados pessoais')
  await customer.sees('Como tratamos os seus dados')
  await customer.taps('Voltar')
  await customer.isOn('NewsletterSubscribe')
  await consent.tap()
  await address.fill('ja.subscrito@example.org')
  await customer.taps('Subscrever newsletter')
  // The refusal leaves the form as it was. The next attempt changes only the address and relies on
  // the consent still being given.
  await customer.sees('Este e-mail já está subscrito.')

  await address.fill('ana@exemplo.pt')
  // The button that leads home comes to where this one was.
  await tapsTwice(page.getByRole('button', { name: 'Subscrever newsletter' }), 150)
  await customer.sees('Subscrição registada com sucesso.')
  await customer.taps('Voltar para o início')
  await customer.isOn('HomeScreen')
})

test('the policy is unread after a visit to the menu, and after a tap without a network', async ({
  customer,
  page,
}) => {
  // The dialog appears only while the policy counts as unread, so getting it after a tap on the
  // checkbox is the test's proof of that state.
  async function isRefused() {
    await page.getByRole('checkbox').tap()
    await customer.answers('por favor leia o Tratamento de Dados Pessoais', 'Continuar')
  }
  await customer.returns('/Kestrin/NewsletterSubscribe')
  await customer.taps('Ler tratamento de dados pessoais')
  await customer.isOn('InformationItemDetailsByType')
  // Leaving the policy through the menu differs from the "Voltar" of the previous test, after
  // which the consent was accepted. Here the reading must not count.
  await customer.taps('Mais')
  await customer.taps('Subscrever Newsletter')
  await isRefused()

  // The tap ends on the offline page, so the policy was never shown. Trying again leads to the
  // form, where the consent must still be refused.
  await customer.setsNetwork(false)
  await customer.taps('Ler tratamento de dados pessoais')
  await customer.isOn('Offline')
  await customer.setsNetwork(true)
  await customer.taps('Tentar novamente')
  await isRefused()
})

test('with a slow back end the last row tapped opens, once, and none after the menu was left', async ({
  customer,
  backend,
  page,
}) => {
  const asked = async () => (await backend.requests()).filter(({ path }) => path === PAGE_ADDRESS).length
  await customer.returns(MENU)

  await backend.endpoint({ path: PAGE_ADDRESS, mode: 'late', delay: UNTIL_RESET })
  // Three taps give two requests: one for the policy, one for the first tap on "Contactos", and
  // none for its repetition while that one is pending. A single back press then reaches the menu,
  // so the page was opened once.
  for (const row of ['Politica de Privacidade', 'Contactos', 'Contactos']) await customer.taps(row)
  await expect.poll(asked).toBe(2)
  await backend.reset()
  await customer.sees('Fale connosco')
  await customer.pressesBack()
  await customer.isOn('AditionalOptions')

  await backend.endpoint({ path: PAGE_ADDRESS, mode: 'late', delay: UNTIL_RESET })
  await customer.taps('Politica de Privacidade')
  await customer.taps('Início')
  await customer.isOn('HomeScreen')
  // The wait for the response is set up before the reset, or a quick answer could slip past it.
  // finished() also waits for the body, so the empty list at the end is read after the late answer
  // came in.
  await Promise.all([page.waitForResponse(`**/${PAGE_ADDRESS}`).then((reply) => reply.finished()), backend.reset()])
  await customer.taps('Mais')
  await customer.isOn('AditionalOptions')
  await opened(customer).toEqual([])
})

test('a row that answers late gives way to what was tapped after it', async ({ customer, backend, page }) => {
  async function getsAnswer() {
    await Promise.all([page.waitForResponse(`**/${PAGE_ADDRESS}`).then((reply) => reply.finished()), backend.reset()])
  }
  const code = deferred()
  // Holding back the script of the event list keeps that navigation pending until code.resolve(),
  // so the answer for "Contactos" arrives in the middle of it.
  await page.route('**/EventList-*.js', (route) => code.promise.then(() => route.continue()))
  await customer.returns(MENU)

  await backend.endpoint({ path: PAGE_ADDRESS, mode: 'late', delay: UNTIL_RESET })
  await customer.taps('Politica de Privacidade')
  await customer.taps('Resultados')
  // This one call comes from "Resultados". The length is still one at the end, which shows that
  // the late policy address was not opened after it.
  await expect.poll(() => customer.phoneCalls('browser.open')).toHaveLength(1)
  await getsAnswer()

  await backend.endpoint({ path: PAGE_ADDRESS, mode: 'late', delay: UNTIL_RESET })
  await customer.taps('Contactos')
  await customer.taps('Eventos')
  await getsAnswer()
  // Gives the app time to act on the late answer while the event list is still loading. Resolving
  // at once could hide a wrong turn to the contacts page.
  await page.waitForTimeout(100)
  code.resolve()
  await customer.isOn('EventList')
  expect(await customer.phoneCalls('browser.open')).toHaveLength(1)
  await customer.pressesBack()
  await customer.isOn('AditionalOptions')
})

test('a row whose call fails after the menu was left says nothing', async ({ customer, page }) => {
  const turn = deferred()
  await page.route(`**/${PAGE_ADDRESS}`, (route) => turn.promise.then(() => route.fulfill({ status: 500, body: '{}' })))
  await customer.returns(MENU)
  await customer.taps('Contactos')
  await customer.taps('FAQs')
  await customer.isOn('FAQs')
  // The wait is created before the route is let go and awaited after, so the failure has reached
  // the browser before the menu is searched for a message.
  const failure = page.waitForResponse(`**/${PAGE_ADDRESS}`)
  turn.resolve()
  await failure
  await customer.taps('Voltar')
  await customer.isOn('AditionalOptions')
  expect(await page.getByText(GENERAL_ERROR).count()).toBe(0)
})

test('with a failing back end the menu stays, and a page stays empty or without its links', async ({
  customer,
  backend,
  page,
}) => {
  await customer.returns(MENU)
  await backend.endpoint({ path: PAGE_ADDRESS, mode: 'fail', times: 1 })
  await customer.taps('Jogo responsável')
  await customer.sees(GENERAL_ERROR)
  await customer.isOn('AditionalOptions')

  // Opening a page takes two calls, one for its address and one for its content. The first now
  // succeeds, since its fault was limited to one time, so the page opens and only its article is
  // empty.
  await backend.endpoint({ path: PAGE_BY_TYPE, mode: 'fail', times: 1 })
  await customer.taps('Jogo responsável')
  await customer.isOn('InformationItemDetailsByType')
  await expect(page.getByRole('article')).toHaveText('')
  await customer.taps('Voltar')

  await backend.endpoint({ path: LINKS, mode: 'fail' })
  await customer.taps('Jogo responsável')
  await customer.sees('Jogue com moderação')
  // Links are also missing while they load. The indicator has to go first, so that their absence
  // is the result of the failed call.
  await expect(page.getByRole('status', { name: 'A carregar' })).toHaveCount(0)
  await expect(page.getByText('Guia para familiares')).toHaveCount(0)
})

// The patterns are anchored: an unknown id must give a wholly empty article, and a known one must
// start with its text, so a title in front of it would fail.
for (const [address, text] of [
  ['InformationItemDetailsById?InformationItemId=99999', /^$/],
  ['InformationItemDetailsByType?InformationItemTypeId=desconhecido', /^$/],
  ['InformationItemDetailsById?InformationItemId=2', /^A nossa equipa responde/],
  ['InformationItemDetailsByType?InformationItemTypeId=cookies', /^A aplicação não utiliza cookies/],
] as const) {
  test(`${address} has no title and asks for no links`, async ({ customer, backend, page }) => {
    await customer.returns(`/Kestrin/${address}`)
    await expect(page.getByRole('article')).toHaveText(text)
    expect((await backend.requests()).map(({ path }) => path)).not.toContain(LINKS)
  })
}

test('hostile texts, links and addresses run nothing', async ({ customer, backend, page, baseURL }) => {
  // Every hostile value tries to set the same mark, the attribute data-hacked on the root element.
  // One locator at the end can then detect any of them.
  const attack = 'document.documentElement.dataset.hacked=1'
  const picture = `<img src="x" onerror="${attack}">`
  const answer = (path: EndpointPath, outputs: Record<string, unknown>) =>
    backend.endpoint({ path, mode: 'answer', outputs, times: 1 })
  await customer.returns(MENU)

  await answer(PAGE_ADDRESS, { IsURL: true, URL: `javascript:${attack}` })
  await Promise.all([page.waitForResponse(`**/${PAGE_ADDRESS}`), customer.taps('Politica de Privacidade')])

  const Richtext = `${picture}<script>${attack}</script><iframe src="${baseURL}"></iframe>
    <a href="javascript:${attack}">No texto</a>`
  await answer(PAGE_BY_TYPE, {
    InformationItem: { Label: picture, Title: picture, HasTitle: true, HasLinks: true, Richtext },
  })
  await answer(LINKS, {
    InformationItemLinkList: [
      { LinkTitle: 'Vídeo falso', URL: `javascript:${attack}`, LinkTypeId: 1 },
      { LinkTitle: picture, URL: `data:text/html,<script>${attack}</script>`, LinkTypeId: 2 },
      { LinkTitle: 'Vídeo sem cifra', URL: 'http://example.org/video', LinkTypeId: 1 },
    ],
  })
  // The false address was served once and is used up, so this row gets its usual address. The
  // hostile content and links are what the page behind it receives.
  await customer.taps('Contactos')
  // Label and title must appear letter for letter, markup included. An image built from them would
  // leave the headings without this text.
  await expect(page.getByRole('heading')).toHaveText([picture, picture])
  await page.getByText('No texto').tap()
  for (const link of ['Vídeo falso', picture, 'Vídeo sem cifra']) await customer.taps(link)

  // Of all the addresses tapped, only the plain http one may leave the app. It must not become a
  // frame either, which the next check covers together with the iframe in the rich text.
  await opened(customer).toEqual(['http://example.org/video'])
  await expect(page.locator('iframe, [data-hacked]')).toHaveCount(0)
})
