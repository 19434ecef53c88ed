import { expect, type Locator, type Page } from '@playwright/test'
import type { ScreenName } from '@/app/core/addresses'
import type { SimulatorSetup } from '@/platform/phone/simulated/controls'
import { REST_MS, spotOf } from './double-tap'
import { skipFirstRun } from './first-run'

const THUMB_PX = 30

/** What a customer does with the app and the phone, whatever the screen. */
export class Customer {
  private isPhoneNew = true
  private lastSpot = { x: 0, y: 0 }

  constructor(readonly page: Page) {}

  /** A cold start. The phone keeps what earlier starts of this journey stored. */
  async starts(address = '/Kestrin/', phone: SimulatorSetup = {}): Promise<void> {
    this.isPhoneNew = false
    await this.page.addInitScript((setup) => void (window.simulatorSetup = setup), phone)
    await this.page.goto(address)
    await this.page.waitForFunction(() => 'simulator' in window)
  }

  /** A cold start of someone who has been through the first start; ends when the splash has gone. */
  async returns(address = '/Kestrin/', phone: SimulatorSetup = {}): Promise<void> {
    if (this.isPhoneNew) await skipFirstRun(this.page.context())
    await this.starts(address, phone)
    await this.waitsOutSplash()
  }

  /** On a busy machine a start takes longer than an expectation waits. */
  async waitsOutSplash(): Promise<void> {
    await expect(this.page).toHaveURL(/\/Kestrin\/(?!Splash|DefaultHome)\w/, { timeout: 45_000 })
  }

  /** From the splash to the home page of a new phone. */
  async skipsFirstRun(): Promise<void> {
    await this.waitsOutSplash()
    for (const step of ['Onboarding', 'FavoriteTeams'] as const) {
      await this.isOn(step)
      await this.taps('Saltar')
    }
    await this.isOn('HomeScreen')
  }

  async isOn(screen: ScreenName): Promise<void> {
    await expect(this.page).toHaveURL(new RegExp(`/Kestrin/${screen}(\\?|$)`))
    // On the way back the address changes before the page does.
    await expect(this.page).toHaveTitle(screen)
    await expect(this.page.locator('.page')).toHaveCount(1)
  }

  taps(name: string | RegExp): Promise<void> {
    const named = { name, exact: true }
    return this.tapsOn(this.page.getByRole('button', named).or(this.page.getByRole('link', named)))
  }

  /** On the spot of the last tap it rests first: at a machine's speed the two would be a double tap. */
  async tapsOn(control: Locator): Promise<void> {
    const { x, y } = await spotOf(control)
    const isSameSpot = Math.hypot(x - this.lastSpot.x, y - this.lastSpot.y) < THUMB_PX
    if (isSameSpot) await this.page.waitForTimeout(REST_MS)
    this.lastSpot = { x, y }
    await control.tap()
  }

  async sees(text: string | RegExp): Promise<void> {
    await expect(this.page.getByText(text).filter({ visible: true }).first()).toBeVisible()
  }

  /** Waits for the phone's dialog with this text and presses one of its buttons. */
  async answers(text: string | RegExp, button: string): Promise<void> {
    await this.tapsOn(
      this.page.getByRole('alertdialog').filter({ hasText: text }).getByRole('button', { name: button }),
    )
  }

  pressesBack(): Promise<void> {
    return this.page.evaluate(() => window.simulator.pressBackKey())
  }

  setsNetwork(isOnline: boolean): Promise<void> {
    return this.page.evaluate((value) => window.simulator.setOnline(value), isOnline)
  }

  /** The inputs of each call of one of the phone's facilities, such as "browser.open". */
  phoneCalls(name: string): Promise<unknown[][]> {
    return this.page.evaluate((called) => window.simulator.callsOf(called), name)
  }
}
