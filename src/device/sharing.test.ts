/*
 * Checks what the share functions hand to the simulated phone and how each ending is turned into a
 * result. Successful calls are judged by the recorded content, and failures by their code: 1 for a
 * missing facility, 3 for a rejected share, -1 for an exception thrown by the call.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { deferred } from '@/testing/deferred'
import { simulator } from '@/testing/simulator'
import { NO_ERROR } from './facility-check'
import { ShareViaEmail, ShareViaSMS, SocialSharing, SocialSharingImage, SocialType } from './sharing'

const File_URL = 'file:///QR/aposta.png'
const shareImage = () => SocialSharingImage({ Message: 'Aposta', File_URL })

test('an image goes with a subject and no text, and the share lasts until the sheet has closed', async () => {
  // A promise under the test's control stands for the open sheet, so the state before and after
  // closing can be told apart.
  const sheet = deferred()
  const share = vi.spyOn(simulator.phone.sharing!, 'share').mockReturnValue(sheet.promise)
  const deleteFile = vi.fn()
  const result = shareImage().finally(deleteFile)

  // Pending callbacks get their turn first; otherwise deleteFile could look uncalled merely
  // because it had not run yet. An early end would let a caller delete the file while the sheet
  // still needs it.
  await flushPromises()
  expect(share.mock.calls).toEqual([[{ subject: 'Aposta', file: File_URL }]])
  expect(deleteFile).not.toHaveBeenCalled()
  sheet.resolve()
  expect(await result).toEqual({ Success: true, Error: NO_ERROR })
})

test.each([
  [SocialType.Facebook, 'facebook'],
  [SocialType.Twitter, 'twitter'],
  [SocialType.All, undefined],
  ['', undefined],
])('a link of the type "%s" goes to the channel %s', async (type, channel) => {
  await SocialSharing({ Message: 'Olha', URL: 'https://example.org', SocialType: type })
  expect(simulator.callsOf('sharing.share')).toEqual([[{ channel, message: 'Olha', link: 'https://example.org' }]])
})

// Only leading blanks go: in the second row the first number is at index 0, so the gap after it
// stays and joins as two commas. With blanks alone the list is empty.
test.each([
  [['', '911'], '911'],
  [['911', '', '112'], '911,,112'],
  [['', ''], ''],
])('an SMS to %j goes to "%s"', async (PhoneNumbers, recipients) => {
  const share = vi.spyOn(simulator.phone.sharing!, 'share')
  await ShareViaSMS({ PhoneNumbers })
  expect(share.mock.lastCall?.[0].to?.join()).toBe(recipients)
})

test.each([
  ['Unable to open the share sheet.', shareImage],
  ['Unable to open Email composer.', () => ShareViaEmail({ To: ['apoio@example.org'] })],
  ['Unable to open SMS composer.', () => ShareViaSMS({ PhoneNumbers: [] })],
])('a failed share is code 3: %s', async (ErrorMessage, share) => {
  vi.spyOn(console, 'debug').mockImplementation(() => {})
  // The failure has no reason given, as the expected text depends on the channel alone.
  simulator.fail('sharing.share')
  expect(await share()).toEqual({ Success: false, Error: { ErrorCode: '3', ErrorMessage } })
})

test.each([
  ['bridge', 'The native bridge is not defined'],
  ['sharing', 'SocialSharing Plugin is not defined'],
] as const)('with no %s the answer is code 1', async (missing, ErrorMessage) => {
  simulator.remove(missing)
  expect(await shareImage()).toEqual({ Success: false, Error: { ErrorCode: '1', ErrorMessage } })
})

test('an exception of the call itself is code -1', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The throw happens before there is a promise, so the rejection handler that gives code 3 is
  // never reached.
  vi.spyOn(simulator.phone.sharing!, 'share').mockThrow(new TypeError('broken'))
  expect(await shareImage()).toEqual({ Success: false, Error: { ErrorCode: '-1', ErrorMessage: 'broken' } })
})
