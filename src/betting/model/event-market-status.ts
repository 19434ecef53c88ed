/**
 * Ids of a market's states; each key equals its value.
 */
export const EventMarketStatus = {
  open: 'open',
  suspended: 'suspended',
  closed: 'closed',
  resulted: 'resulted',
  settled: 'settled',
} as const
