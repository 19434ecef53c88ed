/*
 * Puts `sumTickets` on the page's window, so that a benchmark can call the app's own `simulate`
 * there. The tickets are built once, as the script loads, and a timed call only pays for the sums.
 */
import { TicketType } from '@/betting/model/ticket-type'
import { openLine, systems } from '@/tickets/store/testing/fixtures'
import { LocalTicket } from '@/tickets/store/ticket-tables'
import { simulate } from '@/ui/tickets/simulator/simulated-ticket'
import { TEN_TICKETS } from './ten-tickets'

declare global {
  interface Window {
    sumTickets(): number[]
  }
}

// Built for the page by itself: the app's own build doesn't give its functions away.
const tickets = TEN_TICKETS.map(({ odds }, ticket) => {
  // Ticket 9's last line gets `O97` and `E97`, so no two lines share an id.
  const lines = odds.map((price, line) =>
    openLine({
      SelectedOutcome_GlobalId: `O${ticket}${line}`,
      Event_GlobalId: `E${ticket}${line}`,
      SelectedOutcome_Price: price,
    }),
  )
  const OutcomesGlobalId_List = lines.map((line) => line.SelectedOutcome_GlobalId).join()
  return { lines, row: LocalTicket({ TicketTypeId: TicketType.combined, BaseAmountId: 1, OutcomesGlobalId_List }) }
})

window.sumTickets = () => tickets.map(({ row, lines }) => simulate(row, { lines, systems }).PotentialWins)
