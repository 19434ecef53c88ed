import { CheckIfIdIsFavorite } from '@/util/id-lists'

interface Sides {
  HomeOpponentId: string
  HomeOpponentIsFavorite: boolean
  AwayOpponentId: string
  AwayOpponentIsFavorite: boolean
}

/** Turns on the flags of the sides that are in the list of teams, and none off. */
export function withFavouriteSides<Event extends Sides>(event: Event, FavoriteIdList: string): Event {
  const isListed = (Id: string) => CheckIfIdIsFavorite({ FavoriteIdList, Id })
  return {
    ...event,
    HomeOpponentIsFavorite: event.HomeOpponentIsFavorite || isListed(event.HomeOpponentId),
    AwayOpponentIsFavorite: event.AwayOpponentIsFavorite || isListed(event.AwayOpponentId),
  }
}
