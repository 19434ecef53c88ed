/*
 * Sends every sync unit through the real runner and dispatcher and compares the requests that
 * reach the test server with the expected paths, in their order.
 */
import { expect, it } from 'vitest'
import { syncRunner } from '@/platform/sync-runner'
import { duringNextReply } from '@/tickets/operations/testing/service'
import { OfflineDataSync_BySyncUnit } from './dispatch'
import { SyncUnit } from './sync-unit'
import { paths, useSynchronisedPhone } from './testing/synchronised-phone'

const { backend } = useSynchronisedPhone()

const asked = async () => (await backend.requests()).map((request) => request.path)

it('runs every unit against its own endpoint, one at a time, the return to the foreground too', async () => {
  const runner = syncRunner<SyncUnit>(OfflineDataSync_BySyncUnit, {
    SyncOnOnline: false,
    SyncOnResume: false,
    RetryOnError: false,
    RetryIntervalInSeconds: 30,
  })
  const units = Object.values(SyncUnit)
  let askedDuringFirst: string[] = []
  // Looks at the requests while the first answer is still due. A second path here would mean that
  // two units run at once.
  duringNextReply(async () => (askedDuringFirst = await asked()))

  for (const unit of units.filter((other) => other !== SyncUnit.OnAppResume)) runner.request(unit)
  // Asked for last and awaited, so the units requested before it have had their turn when it ends.
  await runner.runSilently(SyncUnit.OnAppResume)

  expect(askedDuringFirst).toEqual([paths.Splash])
  expect(await asked()).toEqual(units.map((unit) => paths[unit]))
})

it('does nothing for a unit that it does not know', async () => {
  // 'constructor' is a name that a lookup in a plain object would find.
  for (const id of ['', 'splash', 'constructor']) await OfflineDataSync_BySyncUnit(id)
  expect(await asked()).toEqual([])
})
