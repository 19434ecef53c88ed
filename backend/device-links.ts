/*
 * Keeps the links from devices to favourite teams and event alerts. Both lists hold the links of
 * all devices together, and both go through `changed`, which differs for them only in the target
 * field.
 */
import type { Instant } from '@/platform/time/instant'
import type { Kept } from './kept'
import type { Device } from './model/devices'

/** What ties a device to a favourite team or to an event's alert. */
interface Link {
  Id: string
  DeviceId: number
  LastUpdatedOn: Instant
}

interface Change<Id> {
  deleted: Id[]
  added: Id[]
  at: Instant
}

const ofDevice = <L extends Link>(links: L[], device: Device) => links.filter((link) => link.DeviceId === device.number)

export const favouriteTeamsOf = (kept: Kept, device: Device) =>
  ofDevice(kept.favouriteTeams, device).map((link) => link.TeamId)

export const eventAlertsOf = (kept: Kept, device: Device) =>
  ofDevice(kept.eventAlerts, device).map((link) => link.EventExternalId)

/** Deletions come first. A link that stands already keeps its place. */
function changed<Id, Target>(
  links: (Link & Target)[],
  device: Device,
  { deleted, added, at }: Change<Id>,
  targetOf: (id: Id) => Target,
): (Link & Target)[] {
  // The device number is part of the key, for example 7-T0101, so a change leaves other devices'
  // links alone.
  const keyOf = (id: Id) => `${device.number}-${id}`
  const gone = new Set(deleted.map(keyOf))
  const fresh = added.map((id) => ({ Id: keyOf(id), DeviceId: device.number, ...targetOf(id), LastUpdatedOn: at }))
  const all = [...links.filter((link) => !gone.has(link.Id)), ...fresh]
  // A map keeps the first place of a key but its last value, so a link added again stays where it
  // was with a new `LastUpdatedOn`, and duplicates in `added` become one. A link both deleted and
  // added moves to the end.
  return [...new Map(all.map((link) => [link.Id, link])).values()]
}

/**
 * Puts a new array in `kept`, so a list read earlier does not change.
 */
export function changeFavouriteTeams(kept: Kept, device: Device, change: Change<string>): void {
  kept.favouriteTeams = changed(kept.favouriteTeams, device, change, (TeamId) => ({ TeamId }))
}

export function changeEventAlerts(kept: Kept, device: Device, change: Change<number>): void {
  kept.eventAlerts = changed(kept.eventAlerts, device, change, (EventExternalId) => ({ EventExternalId }))
}
