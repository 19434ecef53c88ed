import type { Endpoint } from './endpoint'
import { syncEndpoints } from './sync'
import { ticketEndpoints } from './tickets'

export const endpoints: ReadonlyMap<string, Endpoint> = new Map(
  Object.entries({ ...ticketEndpoints, ...syncEndpoints }),
)
