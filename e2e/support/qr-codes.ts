import { expect, type Locator } from '@playwright/test'
import jsQR from 'jsqr'
import sharp from 'sharp'
import type { Customer } from './customer'

/** What a scanner reads in a picture; `undefined` when it finds no code. */
export async function scan(picture: Buffer): Promise<string | undefined> {
  const { data, info } = await sharp(picture).ensureAlpha().raw().toBuffer({ resolveWithObject: true })
  return jsQR(new Uint8ClampedArray(data), info.width, info.height)?.data
}

/** The phone is held to the scanner, which reads this from the screen as it is. */
export async function showsAtCounter({ page }: Customer, bet: string): Promise<void> {
  await expect.poll(async () => scan(await page.screenshot()), { timeout: 20_000 }).toBe(bet)
}

export function qrPageOf({ page }: Customer, order: number): Locator {
  return page.getByRole('article').filter({ has: page.getByRole('heading', { name: `Bilhete ${order}`, exact: true }) })
}

/** From the simulator, for the ticket that stands open. */
export async function makesQRCode(customer: Customer): Promise<void> {
  await customer.taps('Gerar QR Code')
  await customer.isOn('QRCodeList')
  await customer.sees('Válido até')
}

/** Gives the picture that went to the share sheet. */
export async function sharesTicket(customer: Customer, order: number): Promise<Buffer> {
  await customer.taps(`Partilhar bilhete ${order}`)
  await expect(customer.page.getByText('QR Code partilhado')).toBeVisible({ timeout: 25_000 })
  const address = await customer.page.evaluate(() => window.simulator.sharedFiles.at(-1))
  return Buffer.from(address?.split(',')[1] ?? '', 'base64')
}
