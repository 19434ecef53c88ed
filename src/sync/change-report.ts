import { stampReport } from '@/events/preferences/change-clock'
import { transaction, type Reader, type Tx } from '@/platform/database/database'
import type { Instant } from '@/platform/time/instant'
import { GetMaxRecords } from '@/util/configuration'
import { deviceId, GetDeviceData } from './device-data'
import { GetSyncProperties } from './sync-properties'
import type { SyncProperties } from './sync-properties-table'

/** The ids to add and to delete, under the names by which they travel. */
type IdLists<Lists> = { [Name in keyof Lists]: unknown[] }

/** What the user has changed, as far as the server has to be told. */
export interface Report<Lists> {
  Lists: Lists
  Began: Instant
}

type Send<Lists> = (inputs: Lists & { DeviceId: number; HardwareDeviceId: string }) => Promise<unknown>

interface Reporting<Lists> {
  send: Send<Lists>
  gather(times: SyncProperties, from: Reader): Promise<Lists>
  /** The server has taken the report. */
  settle(report: Report<Lists>, tx: Tx): Promise<void>
}

/** On a phone that can't get push messages the changes wait for the next start. */
export async function reportChanges<Lists extends IdLists<Lists>>(reporting: Reporting<Lists>): Promise<void> {
  const { DeviceData, Success } = await GetDeviceData()
  if (!Success) return
  const report = await transaction(async (tx) => ({
    Began: await stampReport(tx),
    Lists: await reporting.gather(await GetSyncProperties(tx), tx),
  }))
  await sendPortions(reporting.send, inPortions(report.Lists), DeviceData.HardwareDeviceId)
  await transaction((tx) => reporting.settle(report, tx))
}

/** As many as it takes to keep every list within the server's limit; one at least. */
export function inPortions<Lists extends IdLists<Lists>>(lists: Lists): [Lists, ...Lists[]] {
  const limit = GetMaxRecords()
  const entries = Object.entries<unknown[]>(lists)
  const cut = (start: number, end?: number) =>
    Object.fromEntries(entries.map(([name, ids]) => [name, ids.slice(start, end)])) as Lists
  return entries.some(([, ids]) => ids.length > limit) ? [cut(0, limit), ...inPortions(cut(limit))] : [lists]
}

export async function sendPortions<Lists>(send: Send<Lists>, portions: Lists[], HardwareDeviceId: string) {
  for (const portion of portions) await send({ DeviceId: deviceId.get(), HardwareDeviceId, ...portion })
}
