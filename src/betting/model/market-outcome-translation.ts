/** The short texts for the home side, the draw and the away side. */
export const MarketOutComeTranslation = { one: '1', draw: 'X', two: '2' } as const
