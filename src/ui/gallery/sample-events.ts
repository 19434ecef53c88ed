/*
 * Supplies the gallery with made-up events, features and a market, all built from one football
 * match. `match` holds what they share, `idsOf` adds ids that differ by event code, and the
 * creator functions of the model make the records. The order of spreading matters, as later
 * properties replace earlier ones.
 */
import { Str_FeatureData } from '@/betting/model/featured-events'
import { MarketOutcomeEvolution } from '@/betting/model/market-outcome-evolution'
import { MarketType } from '@/betting/model/market-type'
import { MarketData_Str, MarketOutcomeData_Str } from '@/betting/model/markets'
import { Modality } from '@/betting/model/modality'
import { Str_EventData } from '@/events/model/event-lists'
import type { Instant } from '@/platform/time/instant'

const HOME = 'Vitória de Guimarães'
const AWAY = 'Rio Ave'

/**
 * Outcomes 1 and 3 carry opposite evolutions and outcome 2 none, so three cases appear side by
 * side.
 */
const match = {
  ModalityId: Modality.football,
  StartDateTime: '2026-03-15T20:30:00Z' as Instant,
  HomeOpponent: HOME,
  HomeOpponentIsFavorite: true,
  AwayOpponent: AWAY,
  FeaturedMarketTypeId: MarketType.oneXTwo_TR,
  FeatureMarketTypeLabel: 'Resultado final (TR)',
  CountOutcomes: 3,
  MarketOutcome1_Description: HOME,
  MarketOutcome1_Price: 2.35,
  MarketOutcome1_EvolutionId: MarketOutcomeEvolution.up,
  MarketOutcome2_Description: 'Empate',
  MarketOutcome2_Price: 3.1,
  MarketOutcome3_Description: AWAY,
  MarketOutcome3_Price: 2.9,
  MarketOutcome3_EvolutionId: MarketOutcomeEvolution.down,
}

/**
 * Code 241 gives the outcomes '241-1', '241-X' and '241-2', which keeps ids apart between samples.
 */
const idsOf = (code: number) => ({
  EventExternalId: code,
  MarketOutcome1_GlobalId: `${code}-1`,
  MarketOutcome2_GlobalId: `${code}-X`,
  MarketOutcome3_GlobalId: `${code}-2`,
})

export const sampleEvent = Str_EventData({ ...match, ...idsOf(241), Code: '241' })

/**
 * The three range from full to bare: the first has a title and the mark, the second a title, the
 * last neither, leaving those fields to `Str_FeatureData`.
 */
export const sampleFeatures = [
  { code: 242, IsGameOfTheDay: true, Title: 'Dérbi do Minho: quem fica com o quarto lugar?' },
  { code: 318, Title: 'Invictos em casa' },
  { code: 455 },
].map(({ code, ...changes }) => Str_FeatureData({ ...match, ...idsOf(code), EventCode: `${code}`, ...changes }))

/** Its first outcome is `CHOSEN`, its last one suspended. */
export const CHOSEN = 'chosen'
export const sampleMarket = MarketData_Str({
  MarketTypeId: match.FeaturedMarketTypeId,
  MarketTypeLabel: match.FeatureMarketTypeLabel,
  ModalityId: match.ModalityId,
  MarketOutcomeList: [
    MarketOutcomeData_Str({ Outcome_GlobalId: CHOSEN, Description: HOME, Price: 2.35 }),
    MarketOutcomeData_Str({ Outcome_GlobalId: 'open', Description: 'Empate', Price: 3.1 }),
    MarketOutcomeData_Str({ Outcome_GlobalId: 'suspended', Description: AWAY, Price: 2.9, IsSuspended: true }),
  ],
})
