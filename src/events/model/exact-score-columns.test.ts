/*
 * Checks in which of three columns the outcomes of a score market stand, for each sport and market
 * type in a table. Codes are written as one string, built into a market, sorted by the function
 * and written back as a string for comparison. This makes the order within a column part of the
 * check.
 */
import { expect, test } from 'vitest'
import { MarketType } from '@/betting/model/market-type'
import { MarketData_Str, MarketOutcomeData_Str } from '@/betting/model/markets'
import { Modality } from '@/betting/model/modality'
import { ExactResultGet_MaketOutComeLists } from './exact-score-columns'

/**
 * Columns read left, centre and right, with "-" for an empty one. In the second football row home
 * wins end at 10 and draws at 15, so 2, 1, 2 go left in market order with the duplicate kept, 26
 * joins 12 as the catch-all, and 16 goes right. Codes that aren't whole numbers count as 0: "x"
 * goes left under such limits, but has no column where codes are looked up one by one. Tennis
 * splits by half the count: of five outcomes, 1 and 2 are at most 2.5.
 */
const cases: [sport: string, type: keyof typeof MarketType, codes: string, columns: string][] = [
  ['football', 'exactResult', '10 11 15 16 25 26 27', '10 | 11 15 26 | 16 25 27'],
  ['football', 'exactResult', '16 2 26 1 12 2', '2 1 2 | 26 12 | 16'],
  ['football', 'exactResult', 'x 12.5 12', 'x 12.5 | 12 | -'],
  ['football', 'exactResult_Int', '3 4 6 7 9 10 11', '3 | 4 6 10 | 7 9 11'],
  ['football', 'exactResult_2Half', '3 4 6 7 9 10 11', '3 | 4 6 10 | 7 9 11'],
  ['football', 'matchbetAndTotals', '0 1 2 3 4 5 6 7 x', '1 4 | 2 5 | 3 6'],
  ['football', 'matchbetAndBothToScore', '4 5 6', '4 | 5 | 6'],
  ['football', 'doubleChanceAndTotals', '4 5 6', '4 | 5 | 6'],
  ['football', 'doubleChanceAndBothScore', '4 5 6', '4 | 5 | 6'],
  ['football', 'exactScore_Team1', '1 2 3 4 5', '1 3 | - | 2 4'],
  ['football', 'exactScore_Team2', '1 2 3 4', '1 3 | - | 2 4'],
  ['football', 'exactScore_Game', '1 2 3', '- | - | -'],
  ['tennis', 'exactResult_1Set', '7 8', '7 | - | 8'],
  ['tennis', 'doubleResultTennis', '1 2 3 4', '1 3 | - | 2 4'],
  ['tennis', 'exactResult', '1 2 3 4 5', '1 2 | - | 3 4 5'],
  ['tennis', 'matchbetAndTotals', '1 2 3 4 5 6', '1 2 3 | - | 4 5 6'],
  ['tennis', 'exactResult', '10 11 12 13', '- | - | 10 11 12 13'],
  ['volleyball', 'exactResult_TRVolley', '3 4', '3 | - | 4'],
  ['icehockey', 'winningMarginHoquei', '3 4 6 7 8', '3 | 7 | 4 6 8'],
  ['icehockey', 'matchbetAndTotals', '4 5 6 7', '4 | 5 | 6'],
  ['icehockey', 'exactResult_TRHoquei', '16 17 20 21 36 37 38', '16 | 17 20 37 | 21 36 38'],
  ['basketball', 'winningMargin_Basket', '1 2 3 4', '1 | 3 | 2'],
  ['basketball', 'matchbetAndTotals', '1 2 3', '- | - | -'],
  ['rugby', 'matchbetAndTotals', '4 5 6 7', '4 | 5 | 6'],
  ['rugby', 'exactResult', '1 2 3', '- | - | -'],
  ['handball', 'exactResult', '1 2 3', '- | - | -'],
  ['Football', 'exactResult', '1 2 3', '- | - | -'],
]

const codesOf = (column: MarketOutcomeData_Str[]) => column.map(({ Code }) => Code).join(' ') || '-'

// "Football" with a capital has no rules, since the sport is looked up exactly, and its outcomes
// stand nowhere.
test.each(cases)('%s, %s: %s stand as %s', (sport, type, codes, columns) => {
  // Neither the market's own sport nor an outcome's state has a say.
  const Market = MarketData_Str({
    ModalityId: Modality.volleyball,
    MarketTypeId: MarketType[type],
    MarketOutcomeList: codes
      .split(' ')
      .map((Code) => MarketOutcomeData_Str({ Code, IsHidden: true, IsSuspended: true })),
  })

  // The sport is given separately from the market, whose own ModalityId is volleyball throughout;
  // reading that one instead would break the rows of other sports.
  const lists = ExactResultGet_MaketOutComeLists({ Market, ModalityId: sport })

  const shown = [lists.MarketOutcomeList_Left, lists.MarketOutcomeList_Center, lists.MarketOutcomeList_Right]
  expect(shown.map(codesOf).join(' | ')).toBe(columns)
})
