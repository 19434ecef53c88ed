/*
 * Checks the orientation functions against the simulated phone, which records calls and can lose a
 * facility or fail on demand. The functions answer at once, so a fault shows in the answer only if
 * it is known by then; a later one appears in the log.
 */
import { expect, test, vi } from 'vitest'
import { simulator } from '@/testing/simulator'
import { NO_ERROR } from './facility-check'
import { CheckScreenOrientationPlugin, LockOrientation, UnlockOrientation } from './orientation'

test('the screen is locked and unlocked without waiting', () => {
  expect(CheckScreenOrientationPlugin()).toEqual({ IsAvailable: true, Error: NO_ERROR })
  expect([LockOrientation('landscape'), UnlockOrientation()]).toEqual([NO_ERROR, NO_ERROR])
  expect(simulator.calls).toEqual([
    { name: 'orientation.lock', inputs: ['landscape'] },
    { name: 'orientation.unlock', inputs: [] },
  ])
})

test.each([
  ['bridge', 'The native bridge is not defined'],
  ['orientation', 'the ScreenOrientation is not define'],
] as const)('with no %s the answer is code 1', (missing, ErrorMessage) => {
  // The parameter shadows no import here: it is the part of the phone to take away, and both parts
  // lead to code 1 with different texts.
  simulator.remove(missing)
  const Error = { ErrorCode: '1', ErrorMessage }
  expect(CheckScreenOrientationPlugin()).toEqual({ IsAvailable: false, Error })
  expect([LockOrientation('portrait'), UnlockOrientation()]).toEqual([Error, Error])
})

test('a late refusal is logged and reaches nobody', async () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  simulator.fail('orientation.lock', 'not on a tablet')
  expect(LockOrientation('portrait')).toEqual(NO_ERROR)
  // The refusal arrives after LockOrientation has answered, so the log has to be polled.
  await expect.poll(() => logged.mock.calls).toEqual([['[LockOrientation] not on a tablet']])
})

test('an exception of the call itself is code -1', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Throwing inside the call, unlike a rejected promise, reaches the catch block and so changes
  // the answer.
  vi.spyOn(simulator.phone.orientation!, 'lock').mockThrow(new TypeError('no such orientation'))
  expect(LockOrientation('sideways')).toEqual({ ErrorCode: '-1', ErrorMessage: 'no such orientation' })
})
