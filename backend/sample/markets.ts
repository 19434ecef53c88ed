/*
 * Decides which markets a sport offers and which outcomes each market has. EventModalityOrder
 * gives the markets and their order; the outcomes come from a list kept for that entry or, failing
 * that, from a table by market type. Plans for sports with two sides are made once, at load, and
 * shared, while those of a race are made at each call for its number of participants. Texts hold
 * marks for the two sides until withNames puts the names in.
 */
import { MarketType } from '@/betting/model/market-type'
import { hasSides, Modality } from '@/betting/model/modality'
import { EventModalityOrder } from '../model/market-order'
import type { OutcomeState } from '../switches/settings'

export interface OutcomePlan {
  /**
   * Unique within its market only. The codes need not be consecutive: a two-way market has 1 and
   * 3.
   */
  code: number
  /** "{H}" and "{A}" stand for the names of the home and the away side. */
  text: string
  /** Without one it is worked out from the outcome's id. */
  price?: number
  state?: OutcomeState
  withdrawnAfterMinutes?: number
}

/**
 * The type does not identify a plan within its sport, since one sport can have two plans of the
 * same type, such as totals with different lines.
 */
export interface MarketPlan {
  type: number
  /**
   * Plans of the same usual type share one array, so changing an outcome in place would change it
   * for other events and sports too.
   */
  outcomes: OutcomePlan[]
  suspended?: boolean
}

/**
 * Also built into the double chances and the markets derived from them, so a new wording reaches
 * those texts as well.
 */
export const DRAW = 'Empate'

/**
 * Codes follow the order of the texts, from 1, so moving a text within a list gives it another
 * code.
 */
const coded = (...texts: string[]): OutcomePlan[] => texts.map((text, index) => ({ code: index + 1, text }))

/** Code 2 is the draw's, also where there is none. */
const twoWay = (first: string, second: string): OutcomePlan[] => [
  { code: 1, text: first },
  { code: 3, text: second },
]

/**
 * Replaces every occurrence, as a text can name a side twice: '{H}-{H}' becomes 'Lagoa-Lagoa'.
 */
export const withNames = (text: string, home: string, away: string) =>
  text.replaceAll('{H}', home).replaceAll('{A}', away)

const RESULTS = ['{H}', DRAW, '{A}']
const DOUBLE_CHANCES = [`{H} ou ${DRAW}`, '{H} ou {A}', `${DRAW} ou {A}`]
const YES_NO = ['Sim', 'Não']
/**
 * The line gets a decimal comma: 2.5 gives 'Mais de 2,5' and 'Menos de 2,5'. The const assertion
 * keeps the result a pair, without which it could not be spread into the two parameters of twoWay.
 */
const overUnder = (line: number) => [`Mais de ${line}`.replace('.', ','), `Menos de ${line}`.replace('.', ',')] as const
/**
 * The second list is the outer loop. RESULTS with YES_NO gives home, draw and away with 'Sim' as
 * codes 1 to 3, then the same three with 'Não' as 4 to 6.
 */
const both = (firsts: string[], seconds: readonly string[]) =>
  coded(...seconds.flatMap((second) => firsts.map((first) => `${first} e ${second}`)))

/**
 * Counts from 0 and leaves out count itself: upTo(3) is 0, 1, 2.
 */
const upTo = (count: number) => Array.from({ length: count }, (_, number) => number)
/**
 * goalsUpTo(3) gives '0', '1', '2' and '3 ou mais', so an outcome's code is its number of goals
 * plus one.
 */
export const goalsUpTo = (most: number) => coded(...upTo(most).map(String), `${most} ou mais`)
/**
 * Lists each score in which the first side wins with at most that many goals: winsUpTo(2) is 1-0,
 * 2-0, 2-1. A winner with 0 goals adds nothing, as upTo(0) is empty.
 */
const winsUpTo = (most: number) => upTo(most + 1).flatMap((won) => upTo(won).map((lost) => `${won}-${lost}`))
const drawsUpTo = (most: number) => upTo(most + 1).map((goals) => `${goals}-${goals}`)
/**
 * Makes the away wins from the home wins, in the same order: 2-1 becomes 1-2.
 */
const turned = (scores: string[]) => scores.map((score) => score.split('-').reverse().join('-'))
const scores = (wins: string[]) => coded(...wins, ...turned(wins))
/**
 * The last code is the one for any other score. With at most 4 goals there are 10 home wins, 5
 * draws and 10 away wins, so 'Outro resultado' has code 26.
 */
const scoresAndRest = (wins: string[], draws: string[]) => coded(...wins, ...draws, ...turned(wins), 'Outro resultado')
const margins = (side: string) => [`${side} por 1`, `${side} por 2`, `${side} por 3 ou mais`]

const winner = twoWay('{H}', '{A}')

export const doubleChanceTypes = [
  MarketType.doubleChoise,
  MarketType.doubleChoice_Int,
  MarketType.doubleChoice_2Half,
  MarketType.doubleChoice1Period,
  MarketType.doubleChoice2Period,
  MarketType.doubleChoice3Period,
]

/**
 * List a type in one row only: the search stops at the first row that has it, so a second would
 * have no effect. All types of a row share the same outcomes.
 */
const outcomesOfTypes: [types: number[], outcomes: OutcomePlan[]][] = [
  [
    [
      MarketType.oneXTwo_TR,
      MarketType.oneXTwo_INT,
      MarketType.oneXTwo_2Half,
      MarketType.oneXTwo_1Period,
      MarketType.oneXTwo_2Period,
      MarketType.oneXTwo_3Period,
      MarketType.oneXTwo_1Quarter,
      MarketType.oneXTwo_2Quarter,
      MarketType.oneXTwo_3Quarter,
      MarketType.oneXTwo_4Quarter,
      MarketType.wDWTriesRugby,
    ],
    coded(...RESULTS),
  ],
  [[MarketType.iNT_TR], coded(...RESULTS.flatMap((halfTime) => RESULTS.map((fullTime) => `${halfTime}-${fullTime}`)))],
  [
    [MarketType.oneXTwo_DV, MarketType.oneXTwo_DV_Int, MarketType.oneXTwo_DV_2Half],
    coded('{H} (-1)', `${DRAW} (-1)`, '{A} (+1)'),
  ],
  [doubleChanceTypes, coded(...DOUBLE_CHANCES)],
  [
    [
      MarketType.bothScore,
      MarketType.bothScore_Int,
      MarketType.bothScore_2Half,
      MarketType.bothScore1Period,
      MarketType.bothScore2Period,
      MarketType.bothScore3Period,
      MarketType.player1Wins,
      MarketType.player2Wins,
      MarketType.hasOvertime,
    ],
    coded(...YES_NO),
  ],
  [[MarketType.exactResult], scoresAndRest(winsUpTo(4), drawsUpTo(4))],
  [[MarketType.exactResult_Int, MarketType.exactResult_2Half], scoresAndRest(winsUpTo(2), drawsUpTo(2))],
  [[MarketType.exactScore_Game], goalsUpTo(5)],
  [[MarketType.exactScore_Int, MarketType.exactScore_Team1, MarketType.exactScore_Team2], goalsUpTo(3)],
  [[MarketType.doubleChanceAndBothScore], both(DOUBLE_CHANCES, YES_NO)],
  [[MarketType.doubleChanceAndTotals], both(DOUBLE_CHANCES, overUnder(2.5))],
  [[MarketType.matchbetAndBothToScore], both(RESULTS, YES_NO)],
  [[MarketType.firstToScore], coded('{H}', 'Nenhuma', '{A}')],
  [[MarketType.exactResult_TRHoquei], scoresAndRest([...winsUpTo(5), '6-0'], drawsUpTo(3))],
  [
    [
      MarketType.oneXTwo_TR_FaceToFace,
      MarketType.oneXTwo_TR_FaceToFace1Set,
      MarketType.oneXTwo_TR_FaceToFace2Set,
      MarketType.drawNoBet,
    ],
    winner,
  ],
  [[MarketType.winningMargin_Basket], coded('{H} por 11 ou mais', '{A} por 11 ou mais', 'Diferença até 10 pontos')],
  [
    [
      MarketType.handicap2WayGame,
      MarketType.handicap2WayInt,
      MarketType.handicap2Way2HalfBasket,
      MarketType.handicap2WayGameHandball,
      MarketType.setHandicap2WayTennis,
      MarketType.gameHandicap2WayGameTennis,
      MarketType.gameHandicap2WaySetTennis,
      MarketType.handicap2WayGameVolley,
      MarketType.handicap2WaySetVolley,
    ],
    twoWay('{H} (-1,5)', '{A} (+1,5)'),
  ],
  [[MarketType.highestScoringHalf], coded('1ª parte', 'Igual', '2ª parte')],
  [[MarketType.exactResult_1Set], scores(['6-0', '6-1', '6-2', '6-3', '6-4', '7-5', '7-6'])],
  [[MarketType.doubleResultTennis], coded('{H}-{H}', '{A}-{A}', '{H}-{A}', '{A}-{H}')],
  [[MarketType.exactSetsBestOf35Tennis], coded('2 sets', '3 sets')],
  [[MarketType.exactResult_TRVolley], scores(['3-0', '3-1', '3-2'])],
  [[MarketType.exactSetsBestOf35Volley], coded('3 sets', '4 sets', '5 sets')],
  [[MarketType.matchbetAndTotals], both(RESULTS, overUnder(2.5))],
  [[MarketType.winningMarginHoquei], coded(...margins('{H}'), ...margins('{A}'), DRAW)],
]

/**
 * Each line becomes a market of its own: totals(0.5, 1.5) gives two lists, each with the over side
 * as code 1 and the under side as code 3.
 */
const totals = (...lines: number[]) => lines.map((line) => twoWay(...overUnder(line)))

/** Where a sport has outcomes of its own. Two lists make two markets of one type. */
const ownOutcomes: Partial<Record<string, OutcomePlan[][]>> = {
  oneXTwo_TR_Tennis: [winner],
  oneXTwo_TR_Volley: [winner],
  oneXTwo_TR_Baseball: [winner],
  oneXTwo_ExactResult_Tennis: [scores(['2-0', '2-1'])],
  oneXTwo_GoalsTR_Football: totals(2.5),
  oneXTwo__GoalsInt_Football: totals(0.5, 1.5),
  oneXTwo_Goals2Half_Football: totals(1.5),
  oneXTwo_GoalsTeam1_Football: totals(1.5),
  oneXTwo_GoalsTeam2_Football: totals(1.5),
  oneXTwo_PlusOrLess_Basket: totals(160.5),
  oneXTwo_PlusOrLessInt_Basket: totals(80.5),
  oneXTwo_PlusOrLess2Half_Basket: totals(79.5),
  oneXTwo_PlusOrLess1Quarter_Basket: totals(40.5),
  oneXTwo_PlusOrLess2Quarter_Basket: totals(39.5),
  oneXTwo_PlusOrLess3Quarter_Basket: totals(40.5),
  oneXTwo_PlusOrLess4Quarter_Basket: totals(38.5),
  oneXTwo_PlusOrLessTeam1_Basket: totals(82.5),
  oneXTwo_PlusOrLessTeam2_Basket: totals(78.5),
  oneXTwo_PlusOrLess_Futsal: totals(5.5),
  oneXTwo_PlusOrLess_Andebol: totals(55.5),
  oneXTwo_PlusOrLessInt_Andebol: totals(27.5),
  oneXTwo_PlusOrLessTeam1_Andebol: totals(28.5),
  oneXTwo_PlusOrLessTeam2_Andebol: totals(26.5),
  oneXTwo_PlusOrLess_Volley: totals(180.5),
  oneXTwo_PlusOrLess1Set_Volley: totals(45.5),
  oneXTwo_PlusOrLess_Hockey: totals(5.5),
  oneXTwo_PlusOrLess1Period_Hockey: totals(1.5),
  oneXTwo_PlusOrLess2Period_Hockey: totals(1.5),
  oneXTwo_PlusOrLess3Period_Hockey: totals(1.5),
  oneXTwo_PlusOrLessEquipa1_Hockey: totals(2.5),
  oneXTwo_PlusOrLessEquipa2_Hockey: totals(2.5),
  oneXTwo_PlusOrLess_RollerHockey: totals(6.5),
  oneXTwo_PlusOrLessINT_RollerHockey: totals(3.5),
  oneXTwo_PlusOrLess_Rugby: totals(45.5),
  oneXTwo_PlusOrLess_46Equipa1_Rugby: totals(24.5),
  oneXTwo_PlusOrLess_47Equipa1_Rugby: totals(20.5),
  oneXTwo_PlusOrLess_Int1_50_Rugby: totals(12.5),
  oneXTwo_PlusOrLess_Int2_51_Rugby: totals(9.5),
  oneXTwo_PlusOrLessEnsaios_Rugby: totals(5.5),
  oneXTwo_PlusOrLessEnsaios_Equipa1_52_Rugby: totals(2.5),
  oneXTwo_PlusOrLessEnsaios_Equipa2_53_Rugby: totals(2.5),
  oneXTwo_PlusOrLessGame_AmericanFootball: totals(44.5),
  oneXTwo_PlusOrLessInt_AmericanFootball: totals(21.5),
  oneXTwo_PlusOrLessTeam1_AmericanFootball2: totals(23.5),
  oneXTwo_PlusOrLessTeam2_AmericanFootball3: totals(20.5),
  oneXTwo_PlusOrLessGame_Baseball: totals(8.5),
  oneXTwo_PlusOrLess_BeachFootball: totals(8.5),
} satisfies Partial<Record<keyof typeof EventModalityOrder, unknown>>

/**
 * Throws when no row has the type. Since the plans of sports with two sides are made at load, a
 * type added to their order without outcomes here keeps this module from loading at all.
 */
function usualOutcomes(type: number): OutcomePlan[] {
  const outcomes = outcomesOfTypes.find(([types]) => types.includes(type))?.[1]
  if (!outcomes) throw new Error(`The sample data have no outcomes for market type ${type}`)
  return outcomes
}

/**
 * Keeps the entries' names beside their places, because ownOutcomes is keyed by name and not by
 * market type.
 */
const orderOf = (sport: string) => Object.entries(EventModalityOrder).filter(([, place]) => place.ModalityId === sport)

/**
 * An entry's own lists win over the usual outcomes, which are wrapped in a list so that both cases
 * are mapped alike. The table is asked only when there are no own lists, so a type that has them
 * needs no row there.
 */
function plansOf(sport: string): MarketPlan[] {
  return orderOf(sport).flatMap(([name, { MarketTypeId: type }]) =>
    (ownOutcomes[name] ?? [usualOutcomes(type)]).map((outcomes) => ({ type, outcomes })),
  )
}

/**
 * Runs while the module loads, so it must stay below the tables it reads. Sports without sides are
 * left out, and marketsOfSport gives an empty list for them.
 */
const plansOfSports = new Map<string, MarketPlan[]>(
  Object.values(Modality)
    .filter(hasSides)
    .map((sport) => [sport, plansOf(sport)]),
)

/** Of a sport with two sides, in its order. The first is the featured one. */
export const marketsOfSport = (sport: string): MarketPlan[] => plansOfSports.get(sport) ?? []

// prettier-ignore
const PARTICIPANTS = [
  'A. Salgueiro', 'B. Carvalhal', 'C. Montenegro', 'D. Figueirinhas', 'E. Valadares', 'F. Sequeira', 'G. Alvarenga',
  'H. Bettencourt', 'I. Nóbrega', 'J. Quintanilha', 'K. Lindqvist', 'L. Havelka', 'M. Garnier', 'N. Oyelaran',
  'O. Castellari', 'P. Tavernier', 'Q. Arriaga', 'R. Sobreiro', 'S. Kowalczyk', 'T. Vilhena',
]

/**
 * There are 20 names to draw on, and a higher number still gives only 20 outcomes. All markets of
 * one race share the same list: with 8 participants, the first eight names with codes 1 to 8.
 */
export function marketsOfRace(sport: string, participants: number): MarketPlan[] {
  const outcomes = coded(...PARTICIPANTS.slice(0, participants))
  // A podium needs someone who can miss it.
  const isOffered = (type: number) => type !== MarketType.podium || participants > 3
  // An empty list makes flatMap drop the entry. With 3 participants the podium market disappears,
  // with 4 it stays, and the other markets keep their order.
  return orderOf(sport).flatMap(([, { MarketTypeId: type }]) => (isOffered(type) ? { type, outcomes } : []))
}
