/*
 * Chooses the events that get a featured card, on the home page and on a sport's page. Both ways
 * first make a list of events with titles, and cardsAt then turns it into cards according to the
 * settings of the place. Candidates come from catalogue.coming in its own order.
 */
import type { Str_FeatureData } from '@/betting/model/featured-events'
import { Modality } from '@/betting/model/modality'
import type { Catalogue } from '../catalogue'
import type { Event } from '../model/events'
import { FeatureConfiguration } from '../model/features'
import { cardRow, featuredCard, type IdSet } from './cards'

/**
 * The order here is the order of the cards. Each test picks at most one event, the first that
 * fits.
 */
const homePage: [title: string, fits: (event: Event, catalogue: Catalogue) => boolean][] = [
  ['Jogo do dia', (event) => event.special === 'steady'],
  ['Duelo no court', (event) => event.sport === Modality.tennis],
  ['A etapa rainha', (event) => event.sport === Modality.cycling],
  ['Final olímpica', (event) => event.special === 'raceOfTwo'],
  ['Em destaque', (event) => event.special === 'outcomeStates'],
  ['Mesmo a começar', (event, { today }) => event.special === 'startingSoon' && event.day === today],
]

interface Feature {
  event: Event
  title: string
}

function cardsAt(place: FeatureConfiguration, features: Feature[], catalogue: Catalogue, favourites?: IdSet) {
  // Only the first card can be the game of the day, and only where the place has that selector.
  // Places without titles get an empty one.
  return features.map(({ event, title }, index) => ({
    ...featuredCard(cardRow(event, catalogue), favourites),
    Title: place.HasTitle ? title : '',
    IsGameOfTheDay: place.HasGotDSelector && index === 0,
  }))
}

export function featuredAtHome(catalogue: Catalogue): Str_FeatureData[] {
  const features = homePage.flatMap(([title, fits]) => {
    const event = catalogue.coming.find((candidate) => fits(candidate, catalogue))
    // An empty array makes flatMap drop the entry, so later ones move up. If nothing fits the
    // first title, the second card becomes index 0.
    return event ? { event, title } : []
  })
  return cardsAt(FeatureConfiguration.appHomepageEvent, features, catalogue)
}

const withoutCarousel: string[] = [Modality.rugby, Modality.handball]

export function featuredOfSport(sport: string, catalogue: Catalogue, favourites: IdSet): Str_FeatureData[] {
  // These sports get no featured cards even when they have coming events.
  if (withoutCarousel.includes(sport)) return []
  const features = catalogue.coming
    .filter((event) => event.sport === sport)
    .slice(0, 3)
    .map((event) => ({ event, title: event.competition.label }))
  return cardsAt(FeatureConfiguration.appFeaturedEvent, features, catalogue, favourites)
}
