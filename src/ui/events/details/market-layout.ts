/*
 * Decides whether a market's outcomes stand in rows or in a grid, and splits them into columns for
 * the grid. The number of columns follows from the page's sport, the market type and, for one
 * rugby case, the market's own sport; the shared column function then places the outcomes. A grid
 * is used only if it holds as many outcomes as the market has, otherwise the caller gets undefined
 * and falls back to rows.
 */
import { MarketType } from '@/betting/model/market-type'
import type { MarketData_Str, MarketOutcomeData_Str } from '@/betting/model/markets'
import { Modality } from '@/betting/model/modality'
import { ExactResultGet_MaketOutComeLists } from '@/events/model/exact-score-columns'

/** The outcomes of a full row. A market with no more than these never hides any. */
export const ROW_LENGTH = 3

const SCORES: number[] = [MarketType.exactResult, MarketType.exactResult_Int, MarketType.exactResult_2Half]
const GOALS_OF_ONE_SIDE: number[] = [MarketType.exactScore_Team1, MarketType.exactScore_Team2]
const TWO_COLUMNS_IN_ANY_SPORT: number[] = [
  ...GOALS_OF_ONE_SIDE,
  MarketType.matchbetAndTotals,
  MarketType.matchbetAndBothToScore,
  MarketType.doubleResultTennis,
]
const GRIDS: number[] = [
  ...SCORES,
  ...TWO_COLUMNS_IN_ANY_SPORT,
  MarketType.exactResult_TRVolley,
  MarketType.exactResult_TRHoquei,
  MarketType.exactResult_1Set,
  MarketType.winningMarginHoquei,
  MarketType.winningMargin_Basket,
]

export const isScoreMarket = (market: MarketData_Str) => SCORES.includes(market.MarketTypeId)

/**
 * A market with exactly two outcomes stays out of the grid, whatever its type.
 */
export const isGridMarket = (market: MarketData_Str) =>
  market.MarketOutcomeList.length !== 2 && GRIDS.includes(market.MarketTypeId)

export const canFold = (market: MarketData_Str) => market.MarketOutcomeList.length > ROW_LENGTH

/**
 * The first rule that fits wins, so order matters: matchbetAndTotals gives 3 on a football page or
 * for a rugby market and reaches the general 2 only after those. The goals of one side are kept
 * out of the football rule and so get 2 there.
 */
function columnCount({ MarketTypeId: type, ModalityId: ownSport }: MarketData_Str, sport: string) {
  if (sport === Modality.football && !GOALS_OF_ONE_SIDE.includes(type)) return 3
  if (sport === Modality.icehockey) return 3
  if (sport === Modality.basketball && type === MarketType.winningMargin_Basket) return 3
  if (ownSport === Modality.rugby && type === MarketType.matchbetAndTotals) return 3
  if (sport === Modality.tennis || sport === Modality.volleyball || TWO_COLUMNS_IN_ANY_SPORT.includes(type)) return 2
  return undefined
}

/** From left to right. There are none when they would leave an outcome out: the market then stands in rows. */
export function gridColumns(market: MarketData_Str, sport: string): MarketOutcomeData_Str[][] | undefined {
  const count = columnCount(market, sport)
  if (!count) return undefined
  // An empty page sport is replaced by the market's own here, but not in columnCount, which sees
  // it empty.
  const {
    MarketOutcomeList_Left: left,
    MarketOutcomeList_Center: center,
    MarketOutcomeList_Right: right,
  } = ExactResultGet_MaketOutComeLists({ Market: market, ModalityId: sport || market.ModalityId })
  const columns = count === 3 ? [left, center, right] : [left, right]
  // Compares totals: if four of five outcomes found a column, 4 is not 5 and there is no grid. The
  // same happens when two columns are used but some outcomes were put in the centre.
  return columns.flat().length === market.MarketOutcomeList.length ? columns : undefined
}
