/*
 * Works through the life of a ticket in the simulator: changing it, restarting, making its QR
 * code, and deleting it. Tickets are put in place with chosen odds, so the sums on screen can be
 * worked out by hand and show which lines and which bet type count. Several tests make one call
 * fail and check that the ticket, its code and the reason stay in reach.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './support/journey'
import { opensSimulator, openTicket, putTickets, seesSums, ticketTitles } from './support/tickets'

const LINES = 'Kstrin_Bets_MCW/TicketFlow/TicketSimulator_MB/ActionGetMultipleTicketEvents_byPrognostics'
const QR_CODE = 'Kstrin_Bet_MCS/ActionTicket_GenerateQRCode_Mobile'
const PROGRAMME = 'Kstrin_Bet_MCS/ActionGetCurrentActiveProgram'
const LINES_OF_ONE = 'Kstrin_Bet_MCS/ActionGetSingleTicketEvents_byPrognostics'

const generate = (page: Page) => page.getByRole('button', { name: 'Gerar QR Code' })

test('a customer works on a ticket, finds it so after a restart, and the QR code is for that bet', async ({
  customer,
  backend,
  page,
}) => {
  const [wins = []] = await putTickets({ customer, backend }, [{ odds: [1.5, 2, 3, 1.15, 4] }, { odds: [1.1, 1.15] }])
  await opensSimulator(customer)
  // The ticket put in last is the open one: 1.1 × 1.15 is 1.265, shown as 1,27.
  await seesSums(customer, '1,00', '1,27')

  await page.getByText('Bilhete 1').tap()
  // 1.5 × 2 × 3 × 1.15 × 4 is 41.4. Without the last line it is 10.35, which at a stake of 2 gives
  // the 20,70 below.
  await seesSums(customer, '1,00', '41,40')
  await openTicket(customer).getByRole('checkbox').last().tap()
  await openTicket(customer).getByLabel('Montante base').selectOption('2 €')
  await seesSums(customer, '2,00', '20,70')
  await customer.taps('Múltipla')
  // The triples of 1.5, 2, 3 and 1.15 are 9, 3.45, 5.175 and 6.9. With 5.175 taken as 5.18 they
  // add up to 24.53, and twice that is 49.06; unrounded it would be 49.05. Four bets of 2 cost 8.
  await customer.taps('3 de 4 (4 combinações)')
  await seesSums(customer, '8,00', '49,06')

  await customer.returns('/Kestrin/Simulator')
  await seesSums(customer, '8,00', '49,06')
  await customer.taps('Gerar QR Code')
  await customer.isOn('QRCodeList')
  // The line taken out is still sent among all outcomes and is named a second time as inactive, so
  // both lists have to agree.
  expect((await backend.requests()).find(({ path }) => path === QR_CODE)?.inputs).toEqual({
    OutcomesGlobalId_List: wins.map((win) => win.outcome).join(),
    OutGlobalId_List_Inactive: wins[4]?.outcome,
    TicketTypeId: 'multiple',
    MultiBetTypeId: 'threeOfFour',
    BaseAmount: 2,
  })

  await page.goBack()
  await customer.isOn('Simulator')
  const badge = page.getByRole('button', { name: '1 QR Code' })
  await openTicket(customer).getByLabel('Montante base').selectOption('50 €')
  // The code belongs to the bet as it was, so a change must be confirmed first. "Não" has to put
  // the old stake back and keep the code.
  await customer.answers('Ao alterar o montante base, invalida o QRCode existente', 'Não')
  await expect(openTicket(customer).getByLabel('Montante base')).toHaveValue('2')
  await expect(badge).toBeVisible()

  // Takes out the 1.15 line. That leaves 1.5, 2 and 3, whose pairs add up to 13.5; three bets of 2
  // cost 6 and can win 27.
  await openTicket(customer).getByRole('button', { name: 'Retirar prognóstico' }).nth(3).tap()
  await customer.answers('Ao remover um prognóstico, invalida o QRCode existente', 'Sim')
  await seesSums(customer, '6,00', '27,00')
  await expect(badge).toBeHidden()

  await openTicket(customer).getByText(' vs ').first().tap()
  await expect(page).toHaveURL(new RegExp(`EventDetail\\?.*EventCode=${wins[0]?.code}`))
})

test('tickets are added up to ten, each in sight, and deleted down to none', async ({ customer, backend, page }) => {
  await customer.returns('/Kestrin/Simulator')
  await customer.sees('Não existem bilhetes criados')

  // Fails just once, so the first attempt must leave no ticket behind and the loop below starts at
  // "Bilhete 1".
  await backend.endpoint({ path: PROGRAMME, mode: 'fail', times: 1 })
  await customer.taps('Adicionar Bilhete')
  await customer.sees('Aconteceu um erro ao processar o seu pedido')

  for (let order = 1; order <= 10; order++) {
    await customer.taps('Adicionar Bilhete')
    await expect(openTicket(customer)).toContainText(`Bilhete ${order}`)
    await expect(openTicket(customer).getByText('Montante base')).toBeInViewport()
  }
  // The new tickets have no lines, so there is nothing to make a code from.
  await expect(generate(page)).toBeDisabled()
  await customer.taps('Adicionar Bilhete')
  await customer.answers('Não é possível criar mais do que 10 bilhetes no Simulador.', 'Continuar')

  // The tickets left are numbered anew after each deletion, so "bilhete 1" exists every time until
  // none remains.
  for (let left = 9; left >= 0; left--) {
    await customer.taps('Eliminar bilhete 1')
    await customer.answers('Pretende eliminar este bilhete?', 'Sim')
    await expect(ticketTitles(customer)).toHaveCount(left)
  }
  await customer.sees('Não existem bilhetes criados')
})

test('a QR code that fails or is refused leaves the customer with the ticket and the reason', async ({
  customer,
  backend,
  page,
}) => {
  const [[first] = []] = await putTickets({ customer, backend }, [{ odds: [1.5, 2], stake: 5 }])
  await opensSimulator(customer)

  await backend.endpoint({ path: QR_CODE, mode: 'fail', times: 1 })
  await customer.taps('Gerar QR Code')
  await customer.sees('Erro 03 : Aconteceu um erro ao processar o seu pedido')
  await seesSums(customer, '5,00', '15,00')

  // The event is suspended after the ticket was made, so the refusal comes only when a code is
  // asked for.
  await backend.event({ code: first?.code ?? '', state: 'suspended' })
  await customer.taps('Gerar QR Code')
  await customer.answers(`O evento ${first?.code} não está disponível`, 'Continuar')
  await expect(openTicket(customer)).toContainText('Por favor, elimine-o do seu bilhete.')
  await expect(generate(page)).toBeDisabled()
  expect(await customer.phoneCalls('analytics.logEvent')).not.toContainEqual(['QR_code_generated', {}])

  // Removing the 1.5 line leaves a single one at 2, which turns the bet into a simple one: 5 × 2 =
  // 10.
  await openTicket(customer).getByRole('button', { name: 'Retirar prognóstico' }).first().tap()
  await customer.answers('a sua aposta foi alterada para aposta Simples', 'Continuar')
  await seesSums(customer, '5,00', '10,00')
  await customer.taps('Gerar QR Code')
  await customer.isOn('QRCodeList')
})

test('while the odds cannot be had the QR codes stay in reach; a ticket that is gone by then never shows', async ({
  customer,
  backend,
  page,
}) => {
  // Picks the first line of the second ticket, the one that is open when the code is made.
  const [, [lost] = []] = await putTickets({ customer, backend }, [{ odds: [1.5, 2] }, { odds: [3, 4] }])
  await opensSimulator(customer)
  await customer.taps('Gerar QR Code')
  await customer.isOn('QRCodeList')

  await backend.endpoint({ path: LINES, mode: 'fail', times: 1 })
  await page.goBack()
  await customer.sees('Não foi possível carregar.')
  await expect(page.getByRole('button', { name: '1 QR Code' })).toBeVisible()
  await expect(generate(page)).toBeDisabled()

  // Withdrawn while the error still shows. After the retry only the first ticket is left, 1.5 × 2
  // = 3, and the badge goes with the ticket that had the code.
  await backend.outcome({ id: lost?.outcome ?? '', state: 'withdrawn' })
  await customer.taps('Tentar novamente')
  await seesSums(customer, '1,00', '3,00')
  await expect(ticketTitles(customer)).toHaveCount(1)
  await expect(page.getByRole('button', { name: '1 QR Code' })).toBeHidden()

  await customer.setsNetwork(false)
  await customer.taps('Gerar QR Code')
  await customer.isOn('Offline')
})

test('a ticket of which the server says nothing stands there: others can be added, and it can go', async ({
  customer,
  backend,
  page,
}) => {
  // Both paths stay empty for the whole test, so the ticket's lines never arrive, and adding and
  // deleting must work without them.
  for (const path of [LINES, LINES_OF_ONE] as const) await backend.endpoint({ path, mode: 'empty' })
  await putTickets({ customer, backend }, [{ odds: [1.5, 2] }])
  await page.locator('.middle-btn').tap()
  await customer.isOn('Simulator')
  await expect(openTicket(customer)).toContainText(/^Bilhete 1.*Não foi possível carregar/)
  await expect(generate(page)).toBeDisabled()

  await customer.taps('Adicionar Bilhete')
  await expect(openTicket(customer)).toContainText('Bilhete 2')
  await customer.taps('Eliminar bilhete 1')
  await customer.answers('Pretende eliminar este bilhete?', 'Sim')
  // The ticket that was "Bilhete 2" has moved up and now bears the number 1.
  await expect(ticketTitles(customer)).toHaveText([/^Bilhete 1/])
})
