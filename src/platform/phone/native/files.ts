/*
 * Writes and removes files by folder and name, both through the same path rule, so what was saved
 * is found again.
 */
import { Directory, Filesystem } from '@capacitor/filesystem'
import type { Files } from '@/platform/phone/phone'
import { base64Of } from '@/platform/records/base64'

/**
 * Leading slashes go: `/codes` and `a.png` give `codes/a.png`.
 */
const place = (folder: string, name: string) => ({
  directory: Directory.LibraryNoCloud,
  path: `${folder}/${name}`.replace(/^\/+/, ''),
})

export const files: Files = {
  async save(folder, name, bytes) {
    return (await Filesystem.writeFile({ ...place(folder, name), data: base64Of(bytes), recursive: true })).uri
  },
  remove: (folder, name) => Filesystem.deleteFile(place(folder, name)),
}
