import { shallowReactive } from 'vue'
import { followStore } from '@/platform/database/database'
import { GetSelectedTicket } from '@/tickets/store/ticket-queries'

/** The selected ticket's number and count of selections: right after every transaction, and known to the next bar. */
export const activeTicket = shallowReactive({ order: 0, count: 0 })

followStore(async (from) => {
  const ticket = await GetSelectedTicket(from)
  activeTicket.order = ticket?.Order ?? 0
  activeTicket.count = ticket?.CountTotalPrognostics ?? 0
})
