import { beforeEach, vi } from 'vitest'
import * as tickets from '@/betting/model/ticket-endpoints'
import { call } from '@/platform/backend/call'
import { setNow } from '@/platform/time/clock'
import type { Instant } from '@/platform/time/instant'
import { useBackend } from '@/testing/backend'
import type { Odd } from './customer'

export const MORNING = '2026-12-26T08:00:00Z' as Instant

export const paths = {
  programme: tickets.GetCurrentActiveProgram.path,
  qrCode: tickets.Ticket_GenerateQRCode_Mobile.path,
  oneTicket: tickets.GetSingleTicketEvents_byPrognostics.path,
  allTickets: tickets.GetMultipleTicketEvents_byPrognostics.path,
}

/** A back end whose clock, like the phone's, stands in the morning. */
export function useService() {
  const backend = useBackend()

  beforeEach(async () => {
    setNow(MORNING)
    await backend.clock({ now: MORNING, stopped: true })
  })

  /** An open outcome at each of these prices, all of different events; at most nine. */
  async function oddsAt<Prices extends number[]>(...prices: Prices) {
    const { SuggestedBetList } = await call(tickets.GetSuggestedBetData, {})
    const events = SuggestedBetList.find((bet) => bet.EventList.length >= 9)?.EventList ?? []
    const odds: Odd[] = []
    for (const [index, { OutcomeGlobalId: id, EventGlobalId: event }] of events.slice(0, prices.length).entries()) {
      await backend.outcome({ id, price: prices[index] })
      odds.push({ id, event })
    }
    return odds as { [Index in keyof Prices]: Odd }
  }

  return { ...backend, oddsAt }
}

/** The server has answered the next call, but the reply arrives only after `meanwhile`. */
export function duringNextReply(meanwhile: () => Promise<unknown>): void {
  const send = window.fetch.bind(window)
  const spy = vi.spyOn(window, 'fetch').mockImplementation(async (...request) => {
    spy.mockRestore()
    const response = await send(...request)
    await meanwhile()
    return response
  })
}
