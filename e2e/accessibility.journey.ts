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

const LOADING = '.bone, .loading-kestrel, .onboarding-loading, [aria-busy="true"]'

/** A row that is still fading in is too pale. */
async function endFades() {
  const fades = document.getAnimations().filter(({ effect }) => effect?.getComputedTiming().endTime !== Infinity)
  await Promise.allSettled(fades.map(({ finished }) => finished))
}

async function findingsOn(page: Page) {
  await expect(page.locator(LOADING).filter({ visible: true })).toHaveCount(0)
  await page.evaluate(endFades)
  const { violations } = await new AxeBuilder({ page })
    .options({ rules: { 'label-content-name-mismatch': { enabled: true } } })
    .withTags(WCAG_22_AA)
    .analyze()
  const findings = violations.flatMap(({ id, nodes }) =>
    nodes.map((node) => ({ id, at: String(node.target), why: node.failureSummary, excepted: EXCEPTIONS[id] })),
  )
  return page.evaluate(
    (all) => all.filter(({ at, excepted }) => !excepted || !document.querySelector(at)?.closest(excepted)),
    findings,
  )
}

const ModalityId = Modality.football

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
    await seesSums(customer, '1,00', '12,00')
    await makesQRCode(customer)

    match = { ModalityId, EventCode: (await backend.cases()).steady.code }
    await opens(page, addressOf('EventDetail', match))
    await customer.taps('Juntar Marés de Aveiro aos favoritos')
    await customer.taps('Mais')
    await customer.isOn('AditionalOptions')
  })

  for (const name of Object.keys(screens) as ScreenName[]) {
    if (name === 'Splash') continue
    test(name, async ({ customer, page }) => {
      await opens(page, addressOf(name, name === 'EventDetail' ? match : inputs[name]))
      await customer.isOn(name === 'DefaultHome' ? 'HomeScreen' : name)
      await expect(page.locator('h1:focus')).toHaveCount(1)
      expect(await findingsOn(page)).toEqual([])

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
  await expect(openTicket(customer).getByRole('link')).toHaveCount(2)
})

test('with text at 200 % on a small phone no control is cut', async ({ customer, backend, page }) => {
  const cutOf = (controls: Locator) =>
    controls.evaluateAll((all) =>
      all
        .filter((each) => each.scrollWidth > each.clientWidth + 1 || each.getBoundingClientRect().right > innerWidth)
        .map((each) => each.ariaLabel ?? each.textContent),
    )
  await page.setViewportSize({ width: 320, height: 568 })
  await putTickets({ customer, backend }, [{ odds: [2, 3, 4] }])
  await page.addStyleTag({ content: 'html { font-size: 200% }' })

  await customer.taps('Eventos')
  await customer.sees('Seguintes')
  expect(await cutOf(page.getByRole('button', { name: /Competições|Seguintes/ }))).toEqual([])
  await opensSimulator(customer)
  expect(await cutOf(page.getByRole('button'))).toEqual([])
})
