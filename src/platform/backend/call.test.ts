/*
 * Checks `call` against a stubbed `fetch`: what it posts, how it reads the reply, which error a
 * failure becomes and when it stops waiting. One small endpoint serves all cases, its binary input
 * and integer output exercising the conversion both ways. `answer` has to run before `ask`, since
 * it installs the reply.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { CommunicationException } from '@/platform/exceptions'
import { Binary, Integer } from '@/platform/records/kinds'
import { settings } from '@/platform/settings'
import { simulator } from '@/testing/simulator'
import { call } from './call'
import { endpoint } from './endpoint'

const Count = endpoint('Module/ActionCount', { Image: Binary }, { Count: Integer })
const ask = () => call(Count, { Image: new Uint8Array([1, 2, 3]) })
const answer = (body: string, status = 200) =>
  vi.spyOn(window, 'fetch').mockResolvedValue(new Response(body, { status }))

// Fake timers left in place would stall the tests that follow.
afterEach(() => void vi.useRealTimers())

test('sends the version and the inputs, and reads the outputs', async () => {
  const sent = answer('{ "outputs": { "Count": 2 } }')
  expect(await ask()).toEqual({ Count: 2 })
  const [address, request] = sent.mock.calls[0]!
  expect(address).toBe('/screenservices/Module/ActionCount')
  // The bytes 1, 2, 3 travel as base64 text, `AQID`.
  expect(JSON.parse(request?.body as string)).toEqual({ version: settings.version, inputs: { Image: 'AQID' } })
})

test.each([
  ['no network', () => simulator.setOnline(false), 'no network'],
  ['no server', () => vi.spyOn(window, 'fetch').mockRejectedValue(new TypeError('Failed to fetch')), 'Failed to fetch'],
  ['no JSON', () => answer('<html>'), 'not JSON'],
  ['no outputs', () => answer('{}'), 'no outputs'],
  ['an error in a 200', () => answer('{ "error": { "message": "Closed" }, "outputs": {} }'), 'status 200: Closed'],
  ['a wrong type', () => answer('{ "outputs": { "Count": "two" } }'), 'Count is not an integer'],
  ['an error status', () => answer('{ "error": { "message": "Closed" } }', 503), 'status 503: Closed'],
])('%s is a communication failure', async (_, arrange, message) => {
  arrange()
  // The rejection becomes a plain value here. If the call succeeded, its outputs would land here
  // instead and fail the next check.
  const failure: unknown = await ask().catch((error: unknown) => error)
  expect(failure).toBeInstanceOf(CommunicationException)
  expect((failure as Error).message).toContain(message)
})

// The first stub rejects on abort; the second stays pending for good, so only the race inside
// `call` can end it.
test.each<[string, typeof fetch]>([
  ['heeds its signal', (_, request) => new Promise((_, reject) => request?.signal?.addEventListener('abort', reject))],
  ['ignores its signal', () => new Promise(() => {})],
])('gives up after ten seconds of silence, also when fetch %s', async (_, silent) => {
  vi.useFakeTimers()
  const sent = vi.spyOn(window, 'fetch').mockImplementation(silent)
  const failed = vi.fn()
  // Not awaited, because the clock must be moved while the call is still pending.
  ask().catch(failed)
  await vi.advanceTimersByTimeAsync(9_999)
  expect(failed).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(String(failed.mock.calls[0])).toMatch(/^CommunicationException: .*timed out/)
  expect(sent.mock.calls[0]?.[1]?.signal?.aborted).toBe(true)
})
