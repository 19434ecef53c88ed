/*
 * Checks the number on the bell and its spoken label against a fixed clock. The count is taken
 * again after a change of `Refresh` and after a return to the app, and each step uses one of them.
 */
import { mount } from '@vue/test-utils'
import { expect, onTestFinished, test } from 'vitest'
import { LocalAlert } from '@/communications/alert-records'
import { LocalAlert_CreateOrUpdateAll, markAlertsRead } from '@/communications/alerts'
import { transaction } from '@/platform/database/database'
import { setNow } from '@/platform/time/clock'
import { addMinutes, type Instant } from '@/platform/time/instant'
import { useDatabase } from '@/testing/database'
import { simulator } from '@/testing/simulator'
import Alerts_BadgeCounter from './Alerts_BadgeCounter.vue'

useDatabase()

const NOW = '2026-03-15T12:00:00Z' as Instant

/**
 * `from` and `to` are minutes relative to `NOW`; negative ones lie in the past.
 */
const alert = (AlertId: number, from: number, to: number, Read = false) =>
  LocalAlert({ AlertId, ActivationDateTime: addMinutes(NOW, from), DeActivationDateTime: addMinutes(NOW, to), Read })

test('counts the unread alerts that are active now, and again at each flip and each return to the app', async () => {
  setNow(NOW)
  // Both ends of the period count as active: alert 1 starts right now and 2 ends right now. Alert
  // 3 is still to come, 4 is over and 5 is read, which leaves 2.
  const alerts = [alert(1, 0, 5), alert(2, -5, 0), alert(3, 1, 5), alert(4, -5, -1), alert(5, -5, 5, true)]
  await transaction((tx) => LocalAlert_CreateOrUpdateAll(alerts, tx))

  const bell = mount(Alerts_BadgeCounter, { props: { Refresh: true } })
  onTestFinished(() => bell.unmount())
  const state = () => [bell.text(), bell.attributes('aria-label')]
  await expect.poll(state).toEqual(['2', 'Notificações, 2 por ler'])

  await transaction((tx) => markAlertsRead([1, 2], tx))
  await bell.setProps({ Refresh: false })
  await expect.poll(state).toEqual(['', 'Notificações'])

  // Two minutes on, alert 3 has started, while 1 and 2 are read. `Refresh` stays as it was, so the
  // resume alone must cause the new count.
  setNow(addMinutes(NOW, 2))
  simulator.resume()
  await expect.poll(state).toEqual(['1', 'Notificações, 1 por ler'])
})
