/** As many tickets as a phone may hold, each with as many lines as it may have. */
export const TEN_TICKETS = Array.from({ length: 10 }, () => ({ odds: [1.15, 1.3, 1.45, 1.6, 1.75, 1.9, 2.05, 2.2] }))
