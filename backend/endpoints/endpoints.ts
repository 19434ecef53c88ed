import { communicationEndpoints } from './communications'
import type { Endpoint } from './endpoint'
import { eventEndpoints } from './events'
import { favouriteEndpoints } from './favourites'
import { syncEndpoints } from './sync'
import { ticketEndpoints } from './tickets'

export const endpoints: ReadonlyMap<string, Endpoint> = new Map(
  Object.entries({
    ...ticketEndpoints,
    ...syncEndpoints,
    ...eventEndpoints,
    ...communicationEndpoints,
    ...favouriteEndpoints,
  }),
)
