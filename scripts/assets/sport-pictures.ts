/*
 * Writes the app's sport pictures into a folder: a JPEG for each scene, one tall PNG and a small
 * PNG for each sport icon. The helpers only pair file names with views and return the drawings as
 * SVG text; turning them into pixels happens afterwards, one at a time. The folder must exist
 * already, as nothing here creates it.
 */
import { APP_ICONS } from '@/assets/icons/icon-names'
import { SPORT_ICON_FILES } from '@/assets/icons/sport-icon-files'
import { basketball, futsal, handball, tennis, volleyball } from './pictures/courts'
import { americanfootball, baseball, beachfootball, football, rugby } from './pictures/fields'
import type { Ground } from './pictures/pen'
import { icehockey, rollerhockey } from './pictures/rinks'
import { feathers, scene, type ViewName } from './pictures/scene'
import { cycling, formula1, motocycling, olympicGames } from './pictures/tracks'
import { INK, raster, readDrawing } from './svg'

const BACKGROUND_VIEWS: ViewName[] = ['corner', 'stand', 'above', 'goal', 'behind', 'opposite']
const FIVE = ['01', '02', '03', '04', '05']

/**
 * The header is set last, so a name that is also a background gets the header view and still
 * yields one file. For F1, "01" changes from corner to header while the other four keep stand,
 * above, goal and behind. A header with a name of its own becomes an extra picture. Names beyond
 * the sixth fall back to corner.
 */
function sport(ground: Ground, header: string, backgrounds: string[]) {
  const views = new Map(backgrounds.map((name, index) => [name, BACKGROUND_VIEWS[index] ?? 'corner']))
  views.set(header, 'header')
  return [...views].map(([name, view]) => [name, scene(ground, view)] as const)
}

/**
 * `headerName` is for a header file that is named differently: basketball has `Basketball_01` but
 * `Basket_Menu`.
 */
function ballGame(ground: Ground, name: string, headerName = name) {
  const backgrounds = FIVE.map((number) => `Kstrin_ModalitiesIMG_Res.${name}_${number}`)
  return sport(ground, `Kstrin_ModalitiesIMG_Res.${headerName}_Menu`, backgrounds)
}

/**
 * Names are compared as text: the header "2" of `Olimpicos` is not "02", so that sport gets seven
 * files.
 */
function newerSport(ground: Ground, name: string, header: string, numbers: string[]) {
  const named = (number: string) => `Kstrin_Events_CCW.${name}_${number}`
  return sport(ground, named(header), numbers.map(named))
}

export async function writeSportPictures(folder: string): Promise<void> {
  const scenes = [
    ...ballGame(football, 'Football'),
    ...ballGame(tennis, 'Tennis'),
    ...ballGame(basketball, 'Basketball', 'Basket'),
    ...ballGame(handball, 'Handball'),
    ...ballGame(volleyball, 'Volleyball'),
    ...ballGame(icehockey, 'Ice_Hockey'),
    ...ballGame(rugby, 'Rugby'),
    ...ballGame(futsal, 'Futsal'),
    ...ballGame(americanfootball, 'American_Football'),
    ...ballGame(beachfootball, 'Beach_Football'),
    ...ballGame(rollerhockey, 'Roller_Hockey'),
    ...newerSport(formula1, 'F1', '01', ['01', '02', '05', '06', '07']),
    ...newerSport(motocycling, 'MotoGP', '08', ['02', '03', '06', '08', '15']),
    ...newerSport(cycling, 'Ciclismo', '09', ['01', '02', '09', '10', '11']),
    ...newerSport(baseball, 'Beisebol', '04', FIVE),
    ...newerSport(olympicGames, 'Olimpicos', '2', [...FIVE, '06']),
    ['Kstrin_Bets_CCW.Combinada_img_01_Resized', feathers(football, basketball, icehockey)],
    ['Kstrin_Bets_CCW.Combinada_img_02_Resized', feathers(tennis, futsal, football)],
    ['Kstrin_Bets_CCW.Combinada_img_03_resized', feathers(handball, volleyball, rollerhockey)],
  ]
  for (const [name, drawing] of scenes) {
    await raster(drawing).jpeg({ quality: 55, mozjpeg: true }).toFile(`${folder}/${name}.jpg`)
  }

  await raster(scene(football, 'tall', { width: 780, height: 1688 }))
    .resize(390)
    .png({ palette: true, colours: 48, dither: 0.6, effort: 10 })
    .toFile(`${folder}/Kstrin_Mob_Res.Imageonboarding_Tiny.png`)

  for (const [id, { drawing }] of Object.entries(APP_ICONS)) {
    const file = SPORT_ICON_FILES.get(id)
    if (!file) continue
    // The fill on the root element reaches the shapes that set none themselves. Only the first
    // `<svg` is replaced.
    const glyph = readDrawing(drawing).replace('<svg', `<svg fill="${INK}"`)
    // A drawing 24 units wide comes out 56 pixels wide.
    await raster(glyph, 56 / 24)
      .png({ palette: true })
      .toFile(`${folder}/${file}`)
  }
}
