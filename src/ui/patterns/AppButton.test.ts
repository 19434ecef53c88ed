/*
 * Follows one button through a piece of work that fails. The promise behind `OnClick` stays open
 * until the test rejects it, so the busy state lasts long enough to be looked at. The app's styles
 * are loaded because the width is measured.
 */
import '@/assets/styles.css'
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { deferred } from '@/testing/deferred'
import AppButton from './AppButton.vue'

enableAutoUnmount(afterEach)

test.each([undefined, 'plus' as const])(
  'keeps its size and takes no second tap until its work has failed (icon: %s)',
  async (icon) => {
    const work = deferred<void>()
    const OnClick = vi.fn().mockReturnValueOnce(work.promise)
    const errorHandler = vi.fn()
    const button = mount(AppButton, {
      props: { icon, OnClick },
      slots: { default: () => 'Gerar QR Code' },
      attrs: { style: 'font-family: sans-serif' },
      global: { config: { errorHandler } },
      attachTo: document.body,
    })
    const element = button.get('button').element
    const width = element.offsetWidth

    element.click()
    // Comes in the same tick as the first, before Vue has redrawn, so a change to the markup alone
    // would be too late to stop it.
    element.click()
    await expect.element(element).toHaveAttribute('aria-busy', 'true')
    expect(element.offsetWidth).toBe(width)
    expect(OnClick).toHaveBeenCalledOnce()

    work.reject(new Error('no network'))
    await expect.element(element).toHaveAttribute('aria-busy', 'false')
    expect(errorHandler).toHaveBeenCalledOnce()
    element.click()
    expect(OnClick).toHaveBeenCalledTimes(2)
  },
)
