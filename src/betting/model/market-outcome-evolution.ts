/** The trend of an odd. "Up" and "Down" are also the names of the arrow icons. */
export const MarketOutcomeEvolution = { equal: 'Equal', up: 'Up', down: 'Down' } as const
