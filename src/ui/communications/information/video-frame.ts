import { LinkType } from '@/betting/model/information-item-type'
import type { InformationItemLink } from '@/betting/model/information-items'

/** A player may run and keep its own storage; it may not navigate the app, open windows or send forms. */
export const VIDEO_SANDBOX = 'allow-scripts allow-same-origin'

/** Never the app's own origin: from there a frame could lift its sandbox. */
export function playsInFrame({ LinkTypeId, URL: address }: InformationItemLink, ownOrigin = location.origin): boolean {
  if (LinkTypeId !== LinkType.video || !/^https:\/\//i.test(address)) return false
  try {
    return new URL(address).origin !== ownOrigin
  } catch {
    return false
  }
}
