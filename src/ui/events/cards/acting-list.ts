import { LocalEventSubscription_AddOrRemove } from '@/events/preferences/subscription-toggle'
import { Ticket_AddOrRemovePrognostic } from '@/tickets/operations/selection-toggle'
import { passedUpTo, type CardEvents, type ListEvents } from './card-events'

/** What a block tells its host when it changes ticket and alerts itself: only that it has done so. */
export interface ActingListEvents extends Omit<CardEvents, 'OnBetOnMarketOutcome'> {
  OnBetOnMarketOutcome?: () => unknown
}

/** For the `v-bind` of such a block's lists. The host hears of a refused change too. */
export function actedOnAndPassedUpTo(host: ActingListEvents): ListEvents {
  return {
    ...passedUpTo(host),
    async OnBetOnMarketOutcome(selection) {
      await Ticket_AddOrRemovePrognostic({ LocalTicket_PrognosticData_Str: selection })
      await host.OnBetOnMarketOutcome?.()
    },
    async OnClickSubscription(event) {
      await LocalEventSubscription_AddOrRemove(event)
      await host.OnClickSubscription?.()
    },
  }
}
