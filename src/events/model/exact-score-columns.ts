import { MarketType } from '@/betting/model/market-type'
import type { MarketData_Str, MarketOutcomeData_Str } from '@/betting/model/markets'
import { Modality } from '@/betting/model/modality'

type Column = 'left' | 'center' | 'right'
type Rule = (code: number, outcomeCount: number) => Column | undefined

/** Codes run through the home wins, the draws and the away wins. The catch-all code joins the draws. */
function homeDrawAway(lastHome: number, lastDraw: number, catchAll: number): Rule {
  return (code) => {
    if (code <= lastHome) return 'left'
    return code <= lastDraw || code === catchAll ? 'center' : 'right'
  }
}

/** The columns of the codes 1, 2, 3 … Any other code has none. */
function byCode(...columns: Column[]): Rule {
  return (code) => columns[code - 1]
}

function leftUpTo(lastLeft: number): Rule {
  return (code) => (code <= lastLeft ? 'left' : 'right')
}

const halves: Rule = (code, outcomeCount) => (code <= outcomeCount / 2 ? 'left' : 'right')
const twoRowsOfTwo = byCode('left', 'right', 'left', 'right')
const twoRowsOfThree = byCode('left', 'center', 'right', 'left', 'center', 'right')
const scoreOfOneHalf = homeDrawAway(3, 6, 10)

const rules: Partial<Record<string, Partial<Record<number | 'otherwise', Rule>>>> = {
  [Modality.football]: {
    [MarketType.exactResult]: homeDrawAway(10, 15, 26),
    [MarketType.exactResult_Int]: scoreOfOneHalf,
    [MarketType.exactResult_2Half]: scoreOfOneHalf,
    [MarketType.matchbetAndTotals]: twoRowsOfThree,
    [MarketType.matchbetAndBothToScore]: twoRowsOfThree,
    [MarketType.doubleChanceAndTotals]: twoRowsOfThree,
    [MarketType.doubleChanceAndBothScore]: twoRowsOfThree,
    [MarketType.exactScore_Team1]: twoRowsOfTwo,
    [MarketType.exactScore_Team2]: twoRowsOfTwo,
  },
  [Modality.tennis]: {
    [MarketType.exactResult_1Set]: leftUpTo(7),
    [MarketType.doubleResultTennis]: twoRowsOfTwo,
    otherwise: halves,
  },
  [Modality.volleyball]: { otherwise: leftUpTo(3) },
  [Modality.icehockey]: {
    // A margin has one draw, and it comes last.
    [MarketType.winningMarginHoquei]: homeDrawAway(3, 3, 7),
    [MarketType.matchbetAndTotals]: twoRowsOfThree,
    otherwise: homeDrawAway(16, 20, 37),
  },
  [Modality.basketball]: { [MarketType.winningMargin_Basket]: byCode('left', 'right', 'center') },
  [Modality.rugby]: { [MarketType.matchbetAndTotals]: twoRowsOfThree },
}

const codeOf = ({ Code }: MarketOutcomeData_Str) => (/^\d+$/.test(Code) ? Number(Code) : 0)

/** The columns of a score grid, each in the market's order. An outcome that no rule places is in none of them. */
export function ExactResultGet_MaketOutComeLists({
  Market,
  ModalityId,
}: {
  Market: MarketData_Str
  ModalityId: string
}) {
  const outcomes = Market.MarketOutcomeList
  const rule = rules[ModalityId]?.[Market.MarketTypeId] ?? rules[ModalityId]?.otherwise
  const outcomesIn = (column: Column) =>
    outcomes.filter((outcome) => rule?.(codeOf(outcome), outcomes.length) === column)

  return {
    MarketOutcomeList_Left: outcomesIn('left'),
    MarketOutcomeList_Center: outcomesIn('center'),
    MarketOutcomeList_Right: outcomesIn('right'),
  }
}
