/*
 * Checks the app for people who use a screen reader, a keyboard or large text. Most of it opens
 * screens by address and runs axe over each through `findingsOn`, which first waits for the page
 * to settle. The other tests follow the focus: into a question and back, and on to the next thing
 * in place when the focused one goes. The last one doubles the text size and looks for controls
 * that no longer fit.
 */
import AxeBuilder from '@axe-core/playwright'
import type { Locator, Page } from '@playwright/test'
import { addressOf, screens, type ScreenInputs, type ScreenName } from '@/app/core/addresses'
import { InformationItemType } from '@/betting/model/information-item-type'
import { Modality } from '@/betting/model/modality'
import { expect, test } from './support/journey'
import { makesQRCode } from './support/qr-codes'
import { opensSimulator, openTicket, putTickets, seesSums } from './support/tickets'

const WCAG_22_AA = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa']

/** What the look asks for, by rule: a swipe does what the dots do, and a faded line's box says the same. */
const EXCEPTIONS: Record<string, string> = { 'target-size': '.dots', 'color-contrast': '.element-faded' }

/**
 * Axe would judge placeholders instead of the page, so `findingsOn` waits until none of these is
 * visible.
 */
const LOADING = '.bone, .loading-kestrel, .onboarding-loading, [aria-busy="true"]'

/** A row that is still fading in is too pale. */
async function endFades() {
  // An animation that repeats for ever has an endless end time and would never finish, so it is
  // left out.
  const fades = document.getAnimations().filter(({ effect }) => effect?.getComputedTiming().endTime !== Infinity)
  // `finished` rejects when an animation is cancelled, for instance because its row went away.
  // That must not fail the check.
  await Promise.allSettled(fades.map(({ finished }) => finished))
}

/**
 * Returns what axe found, one entry for each element, less what `EXCEPTIONS` allows. An empty list
 * is the pass, and a failing test prints the rule, the place and the reason.
 */
async function findingsOn(page: Page) {
  await expect(page.locator(LOADING).filter({ visible: true })).toHaveCount(0)
  await page.evaluate(endFades)
  // The rule on labels that differ from their visible text is off in axe by default.
  const { violations } = await new AxeBuilder({ page })
    .options({ rules: { 'label-content-name-mismatch': { enabled: true } } })
    .withTags(WCAG_22_AA)
    .analyze()
  const findings = violations.flatMap(({ id, nodes }) =>
    nodes.map((node) => ({ id, at: String(node.target), why: node.failureSummary, excepted: EXCEPTIONS[id] })),
  )
  // Only the page can tell whether an element lies inside an excepted one, so the findings go back
  // there. A finding stays if its rule has no exception, and also if its selector leads to no
  // element.
  return page.evaluate(
    (all) => all.filter(({ at, excepted }) => !excepted || !document.querySelector(at)?.closest(excepted)),
    findings,
  )
}

const ModalityId = Modality.football

/**
 * What a screen's address needs to show something. A screen that isn't listed is opened without
 * inputs, and `EventDetail` gets its match from `beforeEach`, as its code is known only once the
 * backend has been asked.
 */
const inputs: { [Name in ScreenName]?: Partial<ScreenInputs<Name>> } = {
  EventList: { SelectedModalityId: ModalityId },
  EventFilter: { ModalityId },
  FavoriteEventsFilter: { ModalityId },
  CompetitionEventsList: { ModalityId, CompetitionId: 'C001' },
  AlertDetail: { AlertId: 502 },
  InformationItemDetailsByType: { InformationItemTypeId: InformationItemType.responsibleGame },
  InformationItemDetailsById: { InformationItemId: 2 },
  PhysicalTicket: { LocalTicketId: 2 },
}

const opens = (page: Page, address: string) => page.evaluate((link) => window.simulator.openLink(link), address)

test.describe('every address has a heading that takes the focus, and axe finds nothing on it', () => {
  let match: ScreenInputs<'EventDetail'>

  // A ticket with a line taken out, its QR code, a favourite team and the FAQs.
  test.beforeEach(async ({ customer, backend, page }) => {
    await putTickets({ customer, backend }, [{ odds: [1.5] }, { odds: [2, 3, 4] }])
    await opensSimulator(customer)
    await openTicket(customer).getByRole('checkbox').first().tap()
    // Without the line at 2 the ticket pays 3 × 4 = 12. Waiting for that sum makes sure the line
    // is out before the code is made.
    await seesSums(customer, '1,00', '12,00')
    await makesQRCode(customer)

    match = { ModalityId, EventCode: (await backend.cases()).steady.code }
    await opens(page, addressOf('EventDetail', match))
    await customer.taps('Juntar Marés de Aveiro aos favoritos')
    await customer.taps('Mais')
    await customer.isOn('AditionalOptions')
  })

  // The tests come from the app's own list of screens, so a new screen is checked without being
  // added here. One that needs inputs must get them in `inputs`.
  for (const name of Object.keys(screens) as ScreenName[]) {
    // The splash gives way to the next screen by itself. It has its own test below, which holds it
    // open.
    if (name === 'Splash') continue
    test(name, async ({ customer, page }) => {
      await opens(page, addressOf(name, name === 'EventDetail' ? match : inputs[name]))
      // `DefaultHome` is an address that ends on another screen.
      await customer.isOn(name === 'DefaultHome' ? 'HomeScreen' : name)
      await expect(page.locator('h1:focus')).toHaveCount(1)
      expect(await findingsOn(page)).toEqual([])

      // Where there is a search, the page is checked a second time with text in it, since the
      // results bring other elements.
      if ((await page.getByRole('searchbox').count()) === 0) return
      await page.getByRole('searchbox').fill('liga')
      expect(await findingsOn(page), 'searching').toEqual([])
    })
  }

  test("FavoriteEvents, with the favourites' events", async ({ customer, page }) => {
    await customer.taps('Início')
    await customer.isOn('HomeScreen')
    await customer.taps('Favoritos')
    await customer.isOn('FavoriteEvents')
    await customer.sees('Dunas de Mira')
    expect(await findingsOn(page)).toEqual([])
  })
})

test('axe finds nothing on the splash', async ({ customer, page }) => {
  // A handler that does nothing leaves the request hanging, and the splash stays for as long as
  // axe needs.
  await page.route('**/ActionServer_SyncOnSplash', () => {})
  await customer.starts()
  await customer.isOn('Splash')
  expect(await findingsOn(page)).toEqual([])
})

test('the keyboard turns the pages of the first run', async ({ customer, page }) => {
  await customer.starts()
  await customer.waitsOutSplash()
  await page.getByRole('group', { name: 'Apresentação' }).press('ArrowRight')
  await expect(page.getByRole('button', { name: '2 de 4' })).toHaveAttribute('aria-current', 'true')
})

test('a question takes the focus, and Esc gives it back with nothing done', async ({ customer, backend, page }) => {
  await putTickets({ customer, backend }, [{ odds: [2, 3] }])
  await opensSimulator(customer)
  const bin = page.getByRole('button', { name: 'Eliminar bilhete 1' })
  await bin.press('Enter')
  await expect(page.getByRole('alertdialog').getByRole('button', { name: 'Não' })).toBeFocused()
  await page.keyboard.press('Escape')
  await expect(bin).toBeFocused()
  // Both lines are still there, so Esc counted as a no.
  await expect(openTicket(customer).getByRole('link')).toHaveCount(2)
})

test('each match is a heading, and whoever touches an odd hears whose it is', async ({ customer, page }) => {
  await customer.returns(addressOf('EventList', { SelectedModalityId: ModalityId }))
  await expect(page.getByRole('heading', { level: 3, name: 'Marés de Aveiro Dunas de Mira' }).first()).toBeVisible()
  const odds = page.getByRole('group', { name: 'Marés de Aveiro vs Dunas de Mira' }).first()
  // A list of patterns also checks the number and the order: exactly three buttons, home, draw,
  // away.
  await expect(odds.getByRole('button')).toHaveText([/^1/, /^X/, /^2/])
})

// When the focused element leaves the page, the browser drops the focus and a keyboard user has to
// start from the top. These tests remove things in that way and check where the focus lands.
test.describe('by keys alone, the next thing in place has the focus when', () => {
  // `press` focuses the button before it sends the key, so the app sees the focus where a keyboard
  // user would have it.
  const press = (page: Page, name: string | RegExp, place = 0) =>
    page.getByRole('button', { name }).nth(place).press('Enter')
  const focused = (page: Page) => page.locator(':focus')

  async function agrees(page: Page) {
    await page.getByRole('alertdialog').getByRole('button', { name: 'Sim' }).press('Enter')
  }

  test('a ticket is added or deleted, a line removed, a code shared', async ({ customer, backend, page }) => {
    await putTickets({ customer, backend }, [{ odds: [2, 3] }, { odds: [2, 3, 4] }])
    await opensSimulator(customer)
    await press(page, 'Adicionar Bilhete')
    await expect(focused(page)).toHaveText('Bilhete 3')
    await press(page, 'Eliminar bilhete 3')
    await agrees(page)
    await expect(focused(page)).toHaveText(/^Bilhete 2/)

    const lines = openTicket(customer).getByRole('checkbox')
    // Read before the first line goes, because afterwards this line is the first and should hold
    // the focus.
    const second = await lines.nth(1).getAttribute('aria-label')
    await press(page, /^Retirar prognóstico/)
    await expect(lines).toHaveCount(2)
    await expect(focused(page)).toHaveAccessibleName(second ?? '')

    await makesQRCode(customer)
    await press(page, /^Partilhar/)
    await customer.sees('QR Code partilhado')
    await expect(focused(page)).toHaveText('Bilhete 2')
  })

  test('alerts, favourites or filter rows go', async ({ customer, page }) => {
    await customer.returns()
    await customer.taps('Notificações, 4 por ler')
    await customer.isOn('Alerts')
    const alerts = page.getByRole('main').getByRole('listitem')
    // The alert that will move up into the place of the deleted one.
    const second = (await alerts.nth(1).getByRole('button').first().textContent()) ?? ''
    await press(page, /^Apagar:/)
    await agrees(page)
    await expect(focused(page)).toHaveText(second)
    await press(page, 'Selecionar')
    await page.getByRole('checkbox', { name: 'Selecionar todas' }).press('Enter')
    await press(page, 'Apagar')
    await agrees(page)
    await expect(focused(page)).toContainText('Não tem notificações')

    await opens(page, addressOf('FavouritesConfig'))
    await customer.isOn('FavouritesConfig')
    await page.getByRole('searchbox').fill('Vila')
    for (const row of [0, 1]) await press(page, /aos favoritos$/, row)
    await press(page, 'Voltar')
    await expect(focused(page)).toHaveAccessibleName('Abrir a pesquisa')
    await press(page, /dos favoritos$/)
    // Two teams were added and one was taken out. Waiting for the single row that is left keeps
    // the next checks from reading the focus of the old list.
    await expect(page.getByRole('button', { name: /dos favoritos$/ })).toHaveCount(1)
    await expect(focused(page)).toHaveAccessibleName(/^Retirar .* dos favoritos$/)
    // A toggle could carry the same name, so this makes sure that the focus is on a button that
    // only removes.
    await expect(focused(page)).not.toHaveAttribute('aria-pressed')

    await opens(page, addressOf('EventFilter', { ModalityId }))
    await customer.isOn('EventFilter')
    await page.getByRole('searchbox').fill('Vila')
    await press(page, /ao filtro$/)
    await expect(focused(page)).toHaveAccessibleName(/^Retirar .* do filtro$/)
  })
})

test('with text at 200 % on a small phone no control is cut', async ({ customer, backend, page }) => {
  // Names the controls whose content is wider than their box or which end beyond the screen's
  // right edge. One pixel of overflow is let through, as the browser rounds both widths. On a
  // screen 320 wide, a button that ends at 321 is reported.
  const cutOf = (controls: Locator) =>
    controls.evaluateAll((all) =>
      all
        .filter((each) => each.scrollWidth > each.clientWidth + 1 || each.getBoundingClientRect().right > innerWidth)
        .map((each) => each.ariaLabel ?? each.textContent),
    )
  await page.setViewportSize({ width: 320, height: 568 })
  await putTickets({ customer, backend }, [{ odds: [2, 3, 4] }])
  // The tag belongs to the loaded document and a reload would lose it, so it comes after the
  // tickets are in place.
  await page.addStyleTag({ content: 'html { font-size: 200% }' })

  await customer.taps('Eventos')
  await customer.sees('Instrutivo dos Trabalhadores')
  expect(await cutOf(page.locator('.sheet').getByRole('button'))).toEqual([])
  await opensSimulator(customer)
  expect(await cutOf(page.getByRole('button'))).toEqual([])
})
