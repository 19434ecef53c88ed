/*
 * Shares texts, links and pictures through the phone's share sheet or through the composer of one
 * channel. The exported functions only map their own field names to the phone's content, and share
 * does the call and turns each ending into a result. Callers therefore read Success and Error
 * instead of catching. The content's channel also decides the wording of a failure.
 */
import { log } from '@/platform/log'
import { phone, type Shared } from '@/platform/phone/phone'
import {
  checkFacility,
  ErrorCodes,
  logUnexpected,
  missing,
  NO_ERROR,
  type Availability,
  type DeviceError,
} from './facility-check'

export const SocialType = { Twitter: 'Twitter', All: 'All', Facebook: 'Facebook' } as const

interface ShareResult {
  Success: boolean
  Error: DeviceError
  /** The user closed the sheet without sharing, which is no failure. */
  WasCancelled?: true
}

const COMPOSERS = { email: 'Email', sms: 'SMS', facebook: 'Facebook', twitter: 'Twitter', whatsapp: 'WhatsApp' }
/**
 * "All" and unknown types have no entry, so get gives undefined and the post goes out without a
 * channel, which means the general share sheet.
 */
const CHANNELS = new Map<string, Shared['channel']>([
  [SocialType.Facebook, 'facebook'],
  [SocialType.Twitter, 'twitter'],
])

export function PluginIsLoaded(): { PluginIsLoaded: boolean; Error: DeviceError } {
  const isLoaded = phone.sharing !== undefined
  return { PluginIsLoaded: isLoaded, Error: isLoaded ? NO_ERROR : missing('SocialSharing Plugin is not defined') }
}

export function CheckSocialSharingPlugin(): Availability {
  return checkFacility(PluginIsLoaded().Error)
}

/** Ends when the sheet or the composer has closed, and never rejects. */
async function share(content: Shared): Promise<ShareResult> {
  if (!phone.sharing) return { Success: false, Error: CheckSocialSharingPlugin().Error }
  try {
    // The await keeps a failure inside this try block. A rejected share goes to failed and gets
    // code 3, while an exception thrown by the call itself lands in the catch with code -1.
    // Spreading false adds nothing, so WasCancelled exists only after a cancelled sheet, which
    // still counts as a success.
    return await phone.sharing.share(content).then(
      (end) => ({ Success: true, Error: NO_ERROR, ...(end === 'cancelled' && { WasCancelled: true }) }),
      (reason: unknown) => failed(content, reason),
    )
  } catch (error) {
    return { Success: false, Error: logUnexpected('SocialSharing', error) }
  }
}

function failed({ channel }: Shared, reason: unknown): ShareResult {
  log.trace('SocialSharing', reason)
  // The channel "sms" gives "Unable to open SMS composer."; no channel gives "Unable to open the
  // share sheet."
  const ErrorMessage = `Unable to open ${channel ? `${COMPOSERS[channel]} composer` : 'the share sheet'}.`
  return { Success: false, Error: { ErrorCode: ErrorCodes.Failed, ErrorMessage } }
}

/** `Message` becomes the subject: the picture goes without a text. */
export const SocialSharingImage = (image: { Message?: string; File_URL?: string }) =>
  share({ subject: image.Message, file: image.File_URL })

export const SocialSharing = (post: { Message?: string; URL?: string; SocialType: string }) =>
  share({ channel: CHANNELS.get(post.SocialType), message: post.Message, link: post.URL })

export const ShareViaEmail = (mail: {
  Message?: string
  Subject?: string
  To: string[]
  Cc?: string[]
  Bcc?: string[]
}) => share({ channel: 'email', message: mail.Message, subject: mail.Subject, to: mail.To, cc: mail.Cc, bcc: mail.Bcc })

/** Empty entries before the first number are left out. */
export function ShareViaSMS({ Message, PhoneNumbers }: { Message?: string; PhoneNumbers: string[] }) {
  const first = PhoneNumbers.findIndex((number) => number !== '')
  // For ['', '911'] first is 1 and ['911'] remains. When findIndex gives -1 the list must be
  // emptied explicitly, since slice(-1) would keep the last blank entry.
  return share({ channel: 'sms', message: Message, to: first < 0 ? [] : PhoneNumbers.slice(first) })
}

export const ShareViaFacebook = (post: { Message?: string; Url?: string }) =>
  share({ channel: 'facebook', message: post.Message, link: post.Url })

export const ShareViaTwitter = (post: { Message?: string; Url?: string }) =>
  share({ channel: 'twitter', message: post.Message, link: post.Url })

export const ShareViaWhatsApp = (Message = '') => share({ channel: 'whatsapp', message: Message })
