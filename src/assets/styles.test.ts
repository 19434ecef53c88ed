/*
 * Loads a Vant stylesheet after the app's own and reads the computed style of a list.
 */
import '@/assets/styles.css'
import { expect, onTestFinished, test } from 'vitest'

test("a sheet of Vant's that comes late takes neither the theme's colour nor a list's numbers", async () => {
  const list = document.body.appendChild(document.createElement('ol'))
  onTestFinished(() => list.remove())
  await import('vant/es/switch/style')

  const style = getComputedStyle(list)
  // Shows that Vant's variables are present; without this, two empty values would pass the next
  // check.
  expect(style.getPropertyValue('--van-white')).not.toBe('')
  expect(style.getPropertyValue('--van-primary-color')).toBe(style.getPropertyValue('--primary'))
  expect(style.listStyleType).toBe('decimal')
})
