/*
 * Maps a sport's id to its photo files and turns them into addresses. Two helpers build the file
 * names for the two naming schemes, and the table is filled once when the module loads. A sport or
 * number without a photo gives undefined, so callers must cope with having no picture. The
 * background number is chosen apart from the lookup, so a caller can keep it or pass its own.
 */
import { pictureAddress } from '@/assets/picture-address'
import { Modality } from '@/betting/model/modality'
import { now } from '@/platform/time/clock'
import { millisecondsOf } from '@/platform/time/instant'

interface PhotoSet {
  header: string
  backgrounds: string[]
}

const ONE_TO_FIVE = ['01', '02', '03', '04', '05']

/**
 * The header's name may differ from the backgrounds': basketball uses "Basket_Menu" for the header
 * but "Basketball_01" to "Basketball_05" behind it.
 */
function withMenuPhoto(name: string, menuName = name): PhotoSet {
  const file = (stem: string) => `Kstrin_ModalitiesIMG_Res.${stem}.jpg`
  return { header: file(`${menuName}_Menu`), backgrounds: ONE_TO_FIVE.map((number) => file(`${name}_${number}`)) }
}

/**
 * The header comes from the same numbered series and may also be a background, as cycling's "09"
 * is. Numbers go into the file name as written, so "2" and "02" are different files.
 */
function numbered(name: string, header: string, backgrounds: string[]): PhotoSet {
  const file = (number: string) => `Kstrin_Events_CCW.${name}_${number}.jpg`
  return { header: file(header), backgrounds: backgrounds.map(file) }
}

/**
 * A Map finds only the ids entered here, whereas a plain object would also answer to inherited
 * names such as "constructor". The order of each background list is what its photo numbers refer
 * to.
 */
const photos = new Map<string, PhotoSet>([
  [Modality.football, withMenuPhoto('Football')],
  [Modality.tennis, withMenuPhoto('Tennis')],
  [Modality.basketball, withMenuPhoto('Basketball', 'Basket')],
  [Modality.handball, withMenuPhoto('Handball')],
  [Modality.volleyball, withMenuPhoto('Volleyball')],
  [Modality.icehockey, withMenuPhoto('Ice_Hockey')],
  [Modality.rugby, withMenuPhoto('Rugby')],
  [Modality.futsal, withMenuPhoto('Futsal')],
  [Modality.americanFootball, withMenuPhoto('American_Football')],
  [Modality.beachFootball, withMenuPhoto('Beach_Football')],
  [Modality.rollerHockey, withMenuPhoto('Roller_Hockey')],
  [Modality.formula1, numbered('F1', '01', ['01', '02', '05', '06', '07'])],
  [Modality.motocycling, numbered('MotoGP', '08', ['02', '03', '06', '08', '15'])],
  [Modality.cycling, numbered('Ciclismo', '09', ['01', '02', '09', '10', '11'])],
  [Modality.baseball, numbered('Beisebol', '04', ONE_TO_FIVE)],
  [Modality.olympicGames, numbered('Olimpicos', '2', [...ONE_TO_FIVE, '06'])],
])

export function headerPhoto(modalityId: string): string | undefined {
  const file = photos.get(modalityId)?.header
  return file && pictureAddress(file)
}

/** Counted from 1. */
export function backgroundPhoto(modalityId: string, number: number): string | undefined {
  // Number 1 is index 0. A 0 or a number past the end reads outside the array and gives undefined.
  const file = photos.get(modalityId)?.backgrounds[number - 1]
  return file && pictureAddress(file)
}

/** 1 to 5, the next one each minute. */
export function GetBackgroundImageNumber(): number {
  // The remainder is 0 to 4, hence the + 1. A sixth photo is therefore reached only when a caller
  // asks for number 6 itself. Time zone offsets in steps of five minutes don't change the result.
  return (new Date(millisecondsOf(now())).getMinutes() % 5) + 1
}
