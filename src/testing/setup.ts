/*
 * Gives each test a new phone, and afterwards clears the set time, the toast and leftover dialogs.
 */
import { afterEach, beforeEach } from 'vitest'
import { setNow } from '@/platform/time/clock'
import { hideToast } from '@/platform/toast'
import { usePhone } from './simulator'

beforeEach(() => void usePhone())

afterEach(() => {
  setNow()
  hideToast()
  for (const dialog of document.querySelectorAll('.simulated-dialog')) dialog.remove()
})
