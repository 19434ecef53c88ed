export function GetMaxNumberOfTickets(): number {
  return 10
}

/** Selections that are switched off don't count. */
export function Ticket_GetMaxPrognosticsPerTicket(): number {
  return 8
}

/** Each limit itself is allowed. The texts that tell the user spell these numbers out. */
export function Ticket_GetBetRules() {
  return {
    MinOddValue: 1.1,
    MaxOddValue: 10_000,
    MaxPrizeValue: 99_999.99,
    MaxPrognosticsPerTicket: Ticket_GetMaxPrognosticsPerTicket(),
  }
}
