/*
 * Loads and saves the back end's lasting data, behind an interface with two versions: one that
 * forgets everything and one that uses a JSON file. The file version remembers the last text it
 * read or wrote, and skips a save that would change nothing.
 */
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { List, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'
import { Device, DeviceEventSubscription, DeviceFavoriteTeam } from './model/devices'

/** What survives a restart. */
export const Kept = record({
  devices: List(Device),
  favouriteTeams: List(DeviceFavoriteTeam),
  eventAlerts: List(DeviceEventSubscription),
  newsletter: List(Text),
})
export type Kept = RecordOf<typeof Kept>

export interface Keeper {
  load(): Kept
  save(kept: Kept): void
}

/**
 * Each load starts from a fresh, empty Kept.
 */
export const keepNothing: Keeper = { load: () => Kept(), save: () => {} }

export function keepIn(folder: string): Keeper {
  const file = join(folder, 'backend.json')
  const textOf = (kept: Kept) => JSON.stringify(kept, null, 2)
  let written = ''

  return {
    load() {
      try {
        const kept = existsSync(file) ? Kept.read(JSON.parse(readFileSync(file, 'utf8'))) : Kept()
        // Made from the parsed record, not copied from the file, so that spacing in a file edited
        // by hand doesn't count as a change.
        written = textOf(kept)
        return kept
      } catch {
        throw new Error(`${file} can't be read. Mend it, or delete it to start without devices.`)
      }
    },

    save(kept) {
      const text = textOf(kept)
      if (text === written) return
      mkdirSync(folder, { recursive: true })
      // A process that is stopped halfway leaves the old file whole.
      writeFileSync(`${file}.new`, text, { mode: 0o600 })
      renameSync(`${file}.new`, file)
      // Set only after the rename, so a write that failed is tried again at the next save.
      written = text
    },
  }
}
