/*
 * Saves the bytes of a QR code picture as a PNG, hands the file's URL to the sharing sheet and
 * then removes the file, whether the share went well or not. A phone without storage makes it
 * throw before anything is saved; an empty picture or a later failure ends in an error toast and
 * false.
 */
import { SocialSharingImage } from '@/device/sharing'
import { messageOf } from '@/platform/exceptions'
import { log } from '@/platform/log'
import { phone } from '@/platform/phone/phone'
import { now } from '@/platform/time/clock'
import { showToast } from '@/platform/toast'
import { errorTextOf } from '@/util/error-texts'
import { timeStamp } from '@/util/formats'

const FOLDER = '/KestrinQRCodes'

/** True when the picture was shared. The file lasts only until the sheet has closed. */
export async function QRCode_ShareToSocialMedia(QRCodeImageBinary: Uint8Array): Promise<boolean> {
  const { files } = phone
  if (!files) throw new Error('The phone has no file storage')
  if (QRCodeImageBinary.length === 0) return refuse('No file was found!')

  const name = `Kestrin_Aposta_${timeStamp(now())}.png`
  try {
    const File_URL = await files.save(FOLDER, name, QRCodeImageBinary)
    const { Success, WasCancelled } = await SocialSharingImage({ Message: '', File_URL })
    return Success && !WasCancelled
  } catch (error) {
    log.error('QRCode_ShareToSocialMedia', error)
    // An error with an empty message falls through to the general text, so the toast still has
    // words.
    return refuse(messageOf(error) || errorTextOf(error))
  } finally {
    // A save that failed may have left half a file.
    await files.remove(FOLDER, name).catch((error: unknown) => log.trace('QRCode_ShareToSocialMedia', error))
  }
}

function refuse(reason: string) {
  showToast('error', reason)
  return false
}
