import { Directory, Filesystem } from '@capacitor/filesystem'
import { Share } from '@capacitor/share'
import { messageOf } from '@/platform/exceptions'
import type { Shared } from '@/platform/phone/phone'
import { composerAddress } from './composer-address'
import { launcher } from './outside-pages'
import { whenUncovered } from './overlays'
import { isAndroid, platform } from './plugins'

// The one folder that other apps may be given files from: see `file_paths.xml`.
const OUTBOX = { directory: Directory.Cache, path: 'outbox' }

export function startSharing() {
  if (isAndroid) void emptyOutbox()
  return { share }
}

function share(content: Shared) {
  const address = composerAddress(content, platform)
  return address ? launcher.open(address) : whenUncovered(() => showSheet(content))
}

async function showSheet({ subject, message, link, file }: Shared): Promise<'cancelled' | void> {
  const files = file ? [isAndroid ? await copyToOutbox(file) : file] : undefined
  try {
    // An empty text would be shared as an item of its own, an empty link refused.
    await Share.share({ title: subject, text: message || undefined, url: link || undefined, files })
  } catch (error) {
    if (messageOf(error) === 'Share canceled') return 'cancelled'
    throw error
  }
}

/** Android's sheet may return before the chosen app has read the file. The copy lasts until the next share or start. */
async function copyToOutbox(file: string) {
  await emptyOutbox()
  await Filesystem.mkdir(OUTBOX)
  const to = `${OUTBOX.path}/${file.split('/').at(-1)}`
  return (await Filesystem.copy({ from: file, to, toDirectory: OUTBOX.directory })).uri
}

function emptyOutbox() {
  return Filesystem.rmdir({ ...OUTBOX, recursive: true }).catch(() => {})
}
