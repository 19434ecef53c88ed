/*
 * Drives real back ends over HTTP and checks their switches, reset, clock, admission of origins
 * and data folder. Most tests share one back end and count on finding it at `NOON`, without
 * requests, devices or modes from the test before. Tests that need options, a restart or a second
 * instance start their own through `another`. Where a test must act while an answer is held back,
 * it first polls until the request has left its mark.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { describe, expect, it, onTestFinished } from 'vitest'
import { GetEnvironmentText } from '@/events/model/home-endpoints'
import { connectionTests } from '@/sync/connection-endpoints'
import { startBackend, type BackendOptions } from './server'
import { clientOf, NOON, pathOf, useClient } from './testing/client'

const backend = useClient()

/**
 * These are endings of paths, which the client completes. The switches take the full path instead.
 */
const CONNECTION = 'Splash/ActionTestConnection'
const REGISTER = 'ActionCreateOrUpdate_Device'
const NEWSLETTER = 'ActionNewsletter_Subscribe'
const phone = { DeviceData: { HardwareDeviceId: 'phone-a', RegistrationId: 'token-a', DevicePlatformId: 1 } }
const statusOf = async (ending: string) => (await backend.post(ending)).status

/**
 * Closes the back end even when the test fails. Tests that close it themselves thus close it
 * twice. The client is spread last, so `origin` is its function and not the address from
 * `running`.
 */
async function another(options?: BackendOptions) {
  const running = await startBackend(options)
  onTestFinished(() => running.close())
  return { ...running, ...clientOf(() => running.origin) }
}

describe('the modes of an endpoint', () => {
  it('fails as often as told, and only there', async () => {
    await backend.endpoint({ path: connectionTests.Splash.path, mode: 'fail', status: 503, times: 2 })

    expect(await statusOf('GetEnvironmentText')).toBe(200)
    // The elements are awaited from left to right, so the calls run one after another and the
    // third finds both failures used up.
    expect([await statusOf(CONNECTION), await statusOf(CONNECTION), await statusOf(CONNECTION)]).toEqual([
      503, 503, 200,
    ])
  })

  it('lets "*" replace every mode, and one endpoint differ from it', async () => {
    await backend.endpoint({ path: GetEnvironmentText.path, mode: 'empty' })
    // The order matters: "*" wipes the mode set before it, while the one set after it stands as an
    // exception. Without a status, `fail` answers 500.
    await backend.endpoint({ path: '*', mode: 'fail' })
    await backend.endpoint({ path: connectionTests.Splash.path, mode: 'ok' })

    expect([await statusOf('GetEnvironmentText'), await statusOf(CONNECTION)]).toEqual([500, 200])
  })

  it('answers broken with status 200 and no JSON', async () => {
    await backend.endpoint({ path: '*', mode: 'broken' })
    const response = await backend.post(CONNECTION)

    expect(response.status).toBe(200)
    await expect(response.json()).rejects.toThrow()
  })

  it('answers empty, but a data set keeps its time and its verdict', async () => {
    await backend.endpoint({ path: '*', mode: 'empty' })

    // Lists are emptied and plain texts blanked, but `New_SyncOn` still carries the time of the
    // clock.
    expect(await backend.raw('SyncOnSplash')).toMatchObject({
      BetradarLiveScoreURL: '',
      SyncModalities: { LocalModalitiesList_Updated: [], New_SyncOn: NOON, Success: true },
      SyncFavoriteTeams: { Success: false, ErrorMSG: '' },
    })
  })

  it('changes only the outputs and attributes that are given, whatever their type', async () => {
    // `DeviceId` is otherwise a number, so the text shows that types aren't checked. `New_SyncOn`
    // isn't given for the ticket types and has to survive, which shows that the merge reaches into
    // a data set.
    const outputs = { DeviceId: 'seven', SyncTicketType: { Success: false, LocalTicketTypeList_Updated: [] } }
    await backend.endpoint({ path: '*', mode: 'answer', outputs })

    expect(await backend.raw('SyncOnSplash')).toMatchObject({
      DeviceId: 'seven',
      SyncTicketType: { Success: false, LocalTicketTypeList_Updated: [], New_SyncOn: NOON },
      SyncModalities: { Success: true },
    })
  })

  it('answers as recorded, with nothing of its own', async () => {
    const reply = { outputs: { Sucess: true, Price: '1.10' }, roles: null }
    // "*" has to come first, since it would replace the mode of the single endpoint. The input
    // `DeviceData: 7` has the wrong type, yet the recorded reply still comes with status 200.
    await backend.endpoint({ path: '*', mode: 'recorded', reply, times: 1 })
    await backend.endpoint({ path: connectionTests.Splash.path, mode: 'recorded', reply: 'Closed', status: 503 })
    const replies = [await backend.post('SyncOnSplash', { DeviceData: 7 }), await backend.post(CONNECTION)]

    expect(replies.map(({ status }) => status)).toEqual([200, 503])
    expect([await replies[0]?.json(), await replies[1]?.json()]).toEqual([reply, 'Closed'])
  })

  it('answers late', async () => {
    await backend.endpoint({ path: '*', mode: 'late', delay: 200 })
    const began = performance.now()

    expect(await backend.raw(CONNECTION)).toEqual({ IsSuccess: true })
    // Slightly less than the delay, to leave room for the rounding of timers.
    expect(performance.now() - began).toBeGreaterThan(190)
  })

  // Only `fail` keeps the request from being carried out. The other modes register the device and
  // change just the answer.
  it.each([
    [{ mode: 'fail' }, 0],
    [{ mode: 'broken' }, 1],
    [{ mode: 'empty' }, 1],
    [{ mode: 'answer', outputs: {} }, 1],
  ] as const)('%o registers %i device', async (mode, count) => {
    await backend.endpoint({ path: '*', ...mode })
    await backend.post(REGISTER, phone)

    expect(await backend.devices()).toHaveLength(count)
  })
})

describe('a reset', () => {
  it('lets a late answer go, which leaves no trace', async () => {
    // Ten minutes, so that within the test only the reset can release the answer.
    await backend.endpoint({ path: '*', mode: 'late', delay: 600_000 })
    const late = backend.raw(REGISTER, phone)
    // The device appears before the answer does, which proves that the request is being held.
    // Awaiting `late` here would block the test.
    await expect.poll(backend.devices, { timeout: 4000 }).toHaveLength(1)

    await backend.reset()

    // The caller still gets the number of its device, although the device itself is gone.
    expect(await late).toEqual({ DeviceId: 1 })
    expect(await backend.devices()).toEqual([])
    expect(await backend.requests()).toEqual([])
    expect(await statusOf(CONNECTION)).toBe(200)
  })

  it('brings back the clock and the sample data', async () => {
    // 699 is the code of `steady` on the day of `NOON`: 600 for the day plus place 99.
    await backend.event({ code: '699', state: 'withdrawn' })
    await backend.raw(NEWSLETTER, { Email: 'ana@example.org' })

    await backend.reset()

    // A second subscription of the same address would give `Success: false`, so this shows that
    // the first was forgotten.
    expect(await backend.raw(NEWSLETTER, { Email: 'ana@example.org' })).toMatchObject({ Success: true })
    const [request] = await backend.requests()
    // A reset returns to the real time, not to `NOON`. The clock has to be set again before code
    // 699 can be expected, as codes depend on the day.
    expect(Math.abs(Date.parse(request?.at ?? '') - Date.now())).toBeLessThan(60_000)
    await backend.clock({ now: NOON })
    expect((await backend.cases()).steady.code).toBe('699')
  })
})

it('lists the requests with their status, by its own clock', async () => {
  await backend.post(REGISTER, phone)
  await backend.clock({ forwardMinutes: 90 })
  await backend.post(NEWSLETTER, { Email: 7 })

  // The exact comparison also shows that the call to the clock isn't listed, and that a rejected
  // request is.
  expect(await backend.requests()).toEqual([
    { path: pathOf(REGISTER), at: NOON, version: '1.2.3', inputs: phone, status: 200 },
    { path: pathOf(NEWSLETTER), at: '2026-12-26T13:30:00Z', version: '1.2.3', inputs: { Email: 7 }, status: 400 },
  ])
})

it('runs on from the time that it is set to', async () => {
  // One second before 20:00 in Lisbon, which is an hour ahead of UTC in May. Once `steady` has
  // started, the case moves on to the next day's event: 310506 and place 99.
  await backend.clock({ now: '2031-05-05T18:59:59Z' })

  await expect.poll(async () => (await backend.cases()).steady.event, { timeout: 4000 }).toBe('E31050699')
})

// The casts get past the type checker, so that the running back end has to refuse the value. Code
// 679 would be place 79, just below the special events.
it.each([
  ['a misspelt endpoint', () => backend.endpoint({ path: 'Kestrin/Nothing' as '*', mode: 'fail' })],
  ['an unknown mode', () => backend.endpoint({ path: '*', mode: 'slow' as 'late' })],
  ['an unknown outcome', () => backend.outcome({ id: 'O261226990104', state: 'hidden' })],
  ['an unknown event', () => backend.event({ code: '679', state: 'closed' })],
  ['a time that is none', () => backend.clock({ now: 'noon' })],
])('refuses a switch for %s', async (_, set) => {
  await expect(set()).rejects.toThrow('was refused')
})

it('does not disturb another back end in the same process', async () => {
  const other = await another()
  // A new back end runs on the real time, when code 699 may not exist.
  await other.clock({ now: NOON })
  await other.event({ code: '699', state: 'withdrawn' })
  await other.raw(REGISTER, phone)
  await other.endpoint({ path: '*', mode: 'fail' })

  expect(await backend.requests()).toEqual([])
  expect(await backend.devices()).toEqual([])
  expect((await backend.cases()).steady.code).toBe('699')
  expect(await statusOf(CONNECTION)).toBe(200)
})

it('closes while an answer is held back', async () => {
  const other = await another()
  await other.endpoint({ path: '*', mode: 'late', delay: 600_000 })
  // The `catch` is attached at once, so the broken connection becomes a value to compare and not
  // an unhandled rejection.
  const outcome = other.post(CONNECTION).catch(() => 'cut off')
  await expect.poll(other.requests, { timeout: 4000 }).toHaveLength(1)

  await other.close()

  expect(await outcome).toBe('cut off')
})

describe('pages of other origins', () => {
  // The first two are admitted without being told, the third only through `origins`.
  it.each(['https://localhost', 'capacitor://localhost', 'http://told.example.org'])('admits %s', async (Origin) => {
    const other = await another({ origins: ['http://told.example.org'] })
    await other.endpoint({ path: '*', mode: 'fail' })
    const replies = [
      await other.post(CONNECTION, {}, { method: 'OPTIONS', body: null, headers: { Origin } }),
      await fetch(`${other.origin()}/test/reset`, { method: 'OPTIONS', headers: { Origin } }),
      await other.post(CONNECTION, {}, { headers: { Origin } }),
    ]

    // The preflight requests get 204 although every endpoint is set to fail. The failing answer
    // carries the header too, without which a page couldn't read its status.
    expect(replies.map(({ status }) => status)).toEqual([204, 204, 500])
    expect(replies[0]?.headers.get('Access-Control-Allow-Headers')).toBe('Content-Type')
    for (const { headers } of replies) expect(headers.get('Access-Control-Allow-Origin')).toBe(Origin)
  })

  it('refuses any other, also when it does not ask first', async () => {
    // It begins like an admitted origin, so a comparison of the beginning alone would let it in.
    const headers = { Origin: 'https://localhost.example.org' }
    await backend.post(REGISTER, phone, { headers: { Origin: backend.origin() } })
    const replies = [
      await backend.post(CONNECTION, {}, { method: 'OPTIONS', body: null, headers }),
      await fetch(`${backend.origin()}/test/reset`, { method: 'POST', headers }),
    ]

    for (const reply of replies)
      expect([reply.status, reply.headers.get('Access-Control-Allow-Origin')]).toEqual([403, null])
    // The device is still there, so the refused reset wasn't carried out. It had been registered
    // from the back end's own origin, which is admitted.
    expect(await backend.devices()).toHaveLength(1)
  })
})

it('knows what comes through a tunnel', async () => {
  const headers = { 'X-Forwarded-For': '203.0.113.7', 'X-Forwarded-Proto': 'https' }
  const start = (await (await backend.post('SyncOnSplash', {}, { headers })).json()) as { outputs: object }

  // The forwarded protocol decides the scheme of the links handed out. Forwarded requests don't
  // reach the test switches and get 403.
  expect(start.outputs).toMatchObject({ BetradarLiveScoreURL: expect.stringMatching(/^https:/) })
  expect((await fetch(`${backend.origin()}/test/requests`, { headers })).status).toBe(403)
})

describe('the data folder', () => {
  function folder() {
    const dataDir = mkdtempSync(join(tmpdir(), 'kestrin-'))
    onTestFinished(() => rmSync(dataDir, { recursive: true }))
    return dataDir
  }

  it('keeps devices and newsletter addresses over a restart, until a reset', async () => {
    // This folder doesn't exist yet, so the back end has to create it.
    const dataDir = join(folder(), 'new')
    const first = await another({ dataDir })
    await first.raw('SyncOnSplash', { ...phone, TeamIdList_ToAdd: [{ Text: 'T0101' }] })
    await first.raw(NEWSLETTER, { Email: 'ana@example.org' })
    await first.close()

    const second = await another({ dataDir })
    expect(await second.devices()).toMatchObject([{ number: 1, platform: 1, favouriteTeams: ['T0101'] }])
    expect(await second.raw(NEWSLETTER, { Email: 'ana@example.org' })).toMatchObject({ Success: false })
    // The numbering goes on after the restart: `phone-a` keeps 1, and the new phone gets 2.
    expect(await second.raw(REGISTER, { DeviceData: { HardwareDeviceId: 'phone-b' } })).toEqual({ DeviceId: 2 })

    await second.reset()
    // A third back end reads the folder afresh, which shows that the reset reached the disk and
    // not just the memory of the second.
    expect(await (await another({ dataDir })).devices()).toEqual([])
  })

  // The file holds JSON that breaks off. Starting has to fail and leave its content as it was, not
  // replace it with an empty state.
  it('does not start over a file that it cannot read', async () => {
    const file = join(folder(), 'backend.json')
    writeFileSync(file, '{"devices":')

    await expect(startBackend({ dataDir: join(file, '..') })).rejects.toThrow("can't be read")
    expect(readFileSync(file, 'utf8')).toBe('{"devices":')
  })
})
