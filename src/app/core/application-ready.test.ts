/*
 * Starts the app on simulated phones that lack or fail one thing at a time, and checks how far the
 * start gets. `startOn` stores a token, runs `OnApplicationReady` and sums up what is left behind:
 * the last step called, the stored token, the number of requests and the toast.
 */
import { expect, test } from 'vitest'
import { transaction } from '@/platform/database/database'
import type { SimulatorSetup } from '@/platform/phone/simulated/controls'
import { shownToast } from '@/platform/toast'
import { FirebaseRegistrationId_Get, FirebaseRegistrationId_Set } from '@/sync/device-data'
import { useBackend } from '@/testing/backend'
import { useDatabase } from '@/testing/database'
import { usePhone } from '@/testing/simulator'
import { OnApplicationReady } from './application-ready'

useDatabase()
const backend = useBackend()

/**
 * The phone's other calls are left out when the last step is looked for.
 */
const STEPS = ['orientation.lock', 'push.token', 'push.register', 'analytics.setEnabled']

async function startOn(setup: SimulatorSetup) {
  // Stored beforehand, so that a token left alone ('old') can be told from one replaced ('new') or
  // emptied.
  await transaction((tx) => FirebaseRegistrationId_Set('old', tx))
  const simulator = usePhone({ pushToken: 'new', ...setup })
  await OnApplicationReady()
  return {
    last: simulator.calls.findLast(({ name }) => STEPS.includes(name))?.name,
    token: FirebaseRegistrationId_Get(),
    registered: (await backend.requests()).length,
    toast: shownToast.value?.text,
  }
}

const NOT_LOADED = 'Plugin is not loaded.'

// Each row gives the setup, the last step, the stored token, the number of requests and the toast,
// if there is one. An empty token replaces the old one without a request. When `push.register`
// fails, the new token is already sent and stored.
test.each<[SimulatorSetup, string | undefined, string, number, string?]>([
  [{}, 'analytics.setEnabled', 'new', 1],
  [{ missing: ['playServices'] }, 'analytics.setEnabled', 'new', 1],
  [{ pushToken: '' }, 'analytics.setEnabled', '', 0],
  [{ missing: ['bridge'] }, undefined, 'old', 0],
  [{ isOnline: false }, 'orientation.lock', 'old', 0],
  [{ hasPlayServices: false }, 'orientation.lock', 'old', 0],
  [{ missing: ['analytics'] }, 'orientation.lock', 'old', 0, NOT_LOADED],
  [{ missing: ['push'] }, 'orientation.lock', 'old', 0, NOT_LOADED],
  [{ failing: ['push.token'] }, 'push.token', 'old', 0, 'push.token failed'],
  [{ failing: ['push.register'] }, 'push.register', 'new', 1, 'push.register failed'],
])('a phone with %j gets as far as %s', async (setup, last, token, registered, toast) => {
  expect(await startOn(setup)).toEqual({ last, token, registered, toast })
})

test('a token that the back end did not take is not stored', async () => {
  await backend.endpoint({ path: '*', mode: 'fail' })
  const { toast, ...reached } = await startOn({})
  // The request counts although it failed. Since the error comes before the token is stored, 'old'
  // remains and `push.register` isn't reached.
  expect(reached).toEqual({ last: 'push.token', token: 'old', registered: 1 })
  expect(toast).toMatch(/^Erro 03 : /)
})

test.each([
  ['iOS', 2],
  ['Android', 1],
  ['web', 0],
])('%s is registered as platform %i', async (platform, DevicePlatformId) => {
  await startOn({ platform, hardwareId: 'mine' })
  const [request] = await backend.requests()
  expect(request?.inputs).toEqual({ DeviceData: { HardwareDeviceId: 'mine', RegistrationId: 'new', DevicePlatformId } })
})
