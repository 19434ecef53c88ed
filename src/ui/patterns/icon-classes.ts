const glyphClass = (name: string) => `kestrinMob kestrinMob-${name}`

/** The id is the glyph's name, letter case included. */
export const GetModalityClass = (ModalityId: string) => glyphClass(ModalityId)

export const GetEvolutionClass = (MarketOutcomeEvolutionId: string) => glyphClass(MarketOutcomeEvolutionId)
