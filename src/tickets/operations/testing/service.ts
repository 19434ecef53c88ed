import { beforeEach, vi } from 'vitest'
import { STR_SuggestedBet } from '@/betting/model/suggested-bets'
import { call } from '@/platform/backend/call'
import { List } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'
import { setNow } from '@/platform/time/clock'
import type { Instant } from '@/platform/time/instant'
import { useBackend } from '@/testing/backend'
import type { Odd } from './customer'

export const MORNING = '2026-12-26T08:00:00Z' as Instant

export const paths = {
  programme: 'Kstrin_Bet_MCS/ActionGetCurrentActiveProgram',
  qrCode: 'Kstrin_Bet_MCS/ActionTicket_GenerateQRCode_Mobile',
  oneTicket: 'Kstrin_Bet_MCS/ActionGetSingleTicketEvents_byPrognostics',
  allTickets: 'Kstrin_Bet_MCS/ActionGetMultipleTicketEvents_byPrognostics',
  suggestions: 'Kstrin_Bets_MCW/SuggestedBet/SuggestedBets_MB/DataActionGetSuggestedBetData',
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
    const { SuggestedBetList } = await call(paths.suggestions, {}, record({ SuggestedBetList: List(STR_SuggestedBet) }))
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
