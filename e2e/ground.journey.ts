/*
 * Checks that the app gets hold of its database when pages follow each other quickly or stand side
 * by side. The first test reloads in haste and then calmly, the second opens two windows in one
 * browser context, where they share their storage.
 */
import { Customer } from './support/customer'
import { expect, test } from './support/journey'

test('after ten quick reloads the app still opens its database', async ({ customer, page }) => {
  test.slow()
  await customer.returns()
  for (let reload = 0; reload < 10; reload++) {
    // Waits 0, 40, 80 and so on up to 360 ms, so that each reload interrupts the start at another
    // point.
    await page.waitForTimeout(reload * 40)
    // Chromium may refuse a reload that comes right on the heels of another.
    await expect(() => page.reload({ waitUntil: 'commit' })).toPass()
  }
  await customer.waitsOutSplash()
  await customer.isOn('HomeScreen')
  for (let reload = 0; reload < 10; reload++) {
    await page.reload()
    await customer.isOn('HomeScreen')
  }
})

test('a second window says that the app is open elsewhere, and starts once the first is closed', async ({
  customer,
  context,
}) => {
  await customer.returns()
  await customer.isOn('HomeScreen')

  const second = new Customer(await context.newPage())
  await second.starts()
  await second.sees('A aplicação já está aberta noutra janela')

  await customer.page.close()
  await second.taps('Tentar novamente')
  await second.isOn('HomeScreen')
})
