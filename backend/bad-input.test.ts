/*
 * Sends every endpoint that takes inputs two kinds of bad call: one input of the wrong type, then
 * all inputs filled with values that name nothing. The endpoints' own default inputs tell which
 * type each input has, so a new endpoint is covered without a change here. A device with a
 * favourite is set up first, so that there is data which an answer could give away. The last two
 * tables cover requests that fail before an endpoint runs and addresses that do not exist.
 */
import { describe, expect, it } from 'vitest'
import { GetNextEvents, HomeScreen_GetFeaturedEvents } from '@/events/model/home-endpoints'
import { Text } from '@/platform/records/kinds'
import { endpoints } from './endpoints/endpoints'
import { useClient } from './testing/client'

const backend = useClient()

/**
 * Shaped like outcome ids, an O and twelve digits, so that they pass a check of the form and have
 * to fail at the lookup.
 */
const manyIds = Array.from({ length: 10_000 }, (_, index) => `O2612${index.toString().padStart(8, '0')}`)
const texts = ['', "' OR '1'='1", '"%_\\', '__proto__', 'constructor', '../../x', '(.*)+[', ',,', manyIds.join(',')]

/** Their inputs only set flags. */
const sameForAll: string[] = [GetNextEvents.path, HomeScreen_GetFeaturedEvents.path]

/** For each input a value of its own type that names nothing. Lists get 10,000 elements. */
function nonsense(name: string, usual: unknown, text: string): unknown {
  // A record, so the rules for plain values below do not fit it.
  if (name === 'DeviceData') return { HardwareDeviceId: text, RegistrationId: text }
  if (typeof usual === 'number') return -1
  // Only inputs whose default is the empty text value get the nonsense. Others, such as flags,
  // keep their default.
  if (!Array.isArray(usual)) return usual === Text.none ? text : usual
  // Only the joined ids are longer than 100 characters, so the other texts give a list of one
  // element.
  if (text.length < 100) return [{ Text: text, LongInteger: -1, OutcomesGlobalId_List: text }]
  return manyIds.map((id, index) => ({ Text: id, LongInteger: index, OutcomesGlobalId_List: id }))
}

describe.each([...endpoints].filter(([, { Inputs }]) => Object.keys(Inputs.create()).length > 0))(
  '%s',
  (path, endpoint) => {
    const inputs = Object.entries(endpoint.Inputs.create())

    it('names an input of the wrong type, but not its value', async () => {
      for (const [name, usual] of inputs) {
        // A text input gets a list and the others get a text, so the type is wrong in both cases.
        const response = await backend.post(path, { [name]: usual === Text.none ? ['secret'] : 'secret' })
        const { error } = (await response.json()) as { error: { message: string } }

        expect(response.status).toBe(400)
        // The lookahead fails the match when the sent value appears anywhere after "is not".
        expect(error.message).toMatch(new RegExp(`^${name} is not (?!.*secret)`))
      }
    })

    it("gives nonsense a clear error or an answer without anybody's data", { timeout: 30_000 }, async () => {
      // Gives the device a favourite team and a switched-on flag, which the checks below look for
      // in the answers.
      await backend.raw('SyncOnSplash', {
        DeviceData: { HardwareDeviceId: 'mine' },
        TeamIdList_ToAdd: [{ Text: 'T0101' }],
      })
      await backend.raw('UpdateIsTopicsSubscribed', { HardwareDeviceId: 'mine', IsFavoriteNotificationsOn: true })
      const [before] = await backend.devices()

      for (const text of texts) {
        const response = await backend.post(
          path,
          Object.fromEntries(inputs.map(([name, usual]) => [name, nonsense(name, usual, text)])),
        )
        const body = await response.text()

        expect([200, 400]).toContain(response.status)
        // Looks for quoted ids of events, teams or competitions: a letter followed by at least
        // three digits.
        if (!sameForAll.includes(path)) expect(body).not.toMatch(/"[ETC]\d{3}|"IsSubscribed":true/)
        expect(body).not.toContain('IsFavorite":true')
      }
      // Nonsense must not have changed the device that was there before.
      expect((await backend.devices())[0]).toEqual(before)
    })
  },
)

it.each([
  ['no JSON', { body: '{"inputs":' }, 400],
  ['a list', { body: '[]' }, 400],
  ['inputs that are a text', { body: '{"inputs":"x"}' }, 400],
  ['too much', { body: ' '.repeat(9_000_000) }, 413],
  ['a GET', { method: 'GET', body: null }, 405],
])('refuses a request that is %s', async (_, init, status) => {
  const response = await backend.post('GetEnvironmentText', {}, init)

  expect([response.status, await response.json()]).toEqual([status, { error: { message: expect.any(String) } }])
})

it.each([
  'screenservices/constructor',
  'screenservices/%zz',
  'test/__proto__',
  'sample/statistics/<b>',
  'sample/..%2Fserver.ts',
  '',
])('has nothing at /%s', async (address) => {
  expect((await fetch(`${backend.origin()}/${address}`, { method: 'POST' })).status).toBe(404)
})
