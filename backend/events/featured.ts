import type { Str_FeatureData } from '@/betting/model/featured-events'
import { Modality } from '@/betting/model/modality'
import type { Catalogue } from '../catalogue'
import type { SportEvent } from '../sample/schedule'
import { featuredCard, type IdSet } from './cards'

const homePage: [title: string, fits: (event: SportEvent, catalogue: Catalogue) => boolean][] = [
  ['Jogo do dia', (event) => event.special === 'steady'],
  ['Duelo no court', (event) => event.sport === Modality.tennis],
  ['A etapa rainha', (event) => event.sport === Modality.cycling],
  ['Final olímpica', (event) => event.special === 'raceOfTwo'],
  ['Em destaque', (event) => event.special === 'outcomeStates'],
  ['Mesmo a começar', (event, { today }) => event.special === 'startingSoon' && event.day === today],
]

export function featuredAtHome(catalogue: Catalogue): Str_FeatureData[] {
  return homePage.flatMap(([Title, fits], index) => {
    const event = catalogue.coming.find((candidate) => fits(candidate, catalogue))
    return event ? { ...featuredCard(event, catalogue), Title, IsGameOfTheDay: index === 0 } : []
  })
}

const withoutCarousel: string[] = [Modality.rugby, Modality.handball]

export function featuredOfSport(sport: string, catalogue: Catalogue, favourites: IdSet): Str_FeatureData[] {
  if (withoutCarousel.includes(sport)) return []
  return catalogue.coming
    .filter((event) => event.sport === sport)
    .slice(0, 3)
    .map((event, index) => ({ ...featuredCard(event, catalogue, favourites), IsGameOfTheDay: index === 0 }))
}
