/*
 * Builds the app's picture assets in one run: icon font and style sheets into the sources,
 * pictures into the public folder, and onboarding pictures into the backend's samples.
 */
import { mkdirSync, writeFileSync } from 'node:fs'
import { writeBrandPictures } from './brand-pictures'
import { flagStyles, writeFlagSheets } from './flags'
import { iconFontStyles, writeIconFont } from './icon-font'
import { writeOnboardingPictures } from './onboarding-pictures'
import { writeSportPictures } from './sport-pictures'

const PICTURES = 'public/img'
const ICONS = 'src/assets/icons'

const writeStyles = (file: string, styles: string) =>
  writeFileSync(`${ICONS}/${file}`, `/* Made by "npm run assets". */\n${styles}\n`)

writeIconFont(ICONS)
writeStyles('icon-font.css', iconFontStyles())
writeStyles('flags.css', flagStyles())

// Comes before the three writers, which run at the same time and all write into this folder.
mkdirSync(PICTURES, { recursive: true })
await Promise.all([writeSportPictures(PICTURES), writeBrandPictures(PICTURES), writeFlagSheets(PICTURES)])
await writeOnboardingPictures('backend/sample/pictures')
