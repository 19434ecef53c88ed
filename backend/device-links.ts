import type { Instant } from '@/platform/time/instant'
import type { Kept } from './kept'
import type { Device } from './model/devices'

interface Change<Id> {
  deleted: Id[]
  added: Id[]
  at: Instant
}

const ofDevice = <Link extends { DeviceId: number }>(links: Link[], device: Device) =>
  links.filter((link) => link.DeviceId === device.number)

export const favouriteTeamsOf = (kept: Kept, device: Device) =>
  ofDevice(kept.favouriteTeams, device).map((link) => link.TeamId)

export const eventAlertsOf = (kept: Kept, device: Device) =>
  ofDevice(kept.eventAlerts, device).map((link) => link.EventExternalId)

/** Deletions come first. A link that stands already keeps its place. */
function changed<Id, Own, Link extends Own & { Id: string }>(
  links: Link[],
  device: Device,
  { deleted, added, at }: Change<Id>,
  own: (id: Id) => Own,
) {
  const keyOf = (id: Id) => `${device.number}-${id}`
  const gone = new Set(deleted.map(keyOf))
  const fresh = added.map((id) => ({ Id: keyOf(id), DeviceId: device.number, ...own(id), LastUpdatedOn: at }))
  const all = [...links.filter((link) => !gone.has(link.Id)), ...fresh]
  return [...new Map(all.map((link) => [link.Id, link])).values()]
}

export function changeFavouriteTeams(kept: Kept, device: Device, change: Change<string>): void {
  kept.favouriteTeams = changed(kept.favouriteTeams, device, change, (TeamId) => ({ TeamId }))
}

export function changeEventAlerts(kept: Kept, device: Device, change: Change<number>): void {
  kept.eventAlerts = changed(kept.eventAlerts, device, change, (EventExternalId) => ({ EventExternalId }))
}
