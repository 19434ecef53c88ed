import { Modality } from '@/betting/model/modality'
import type { OutcomeState } from '../test-switches-client'

export interface OutcomePlan {
  code: number
  /** "{H}" and "{A}" stand for the names of the home and the away side. */
  text: string
  /** Without one it is worked out from the outcome's id. */
  price?: number
  state?: OutcomeState
  withdrawnAfterMinutes?: number
}

export interface MarketPlan {
  type: number
  outcomes: OutcomePlan[]
  suspended?: boolean
}

export const DRAW = 'Empate'

const coded = (...texts: string[]): OutcomePlan[] => texts.map((text, index) => ({ code: index + 1, text }))

/** Code 2 is the draw's, also where there is none. */
const twoWay = (first: string, second: string): OutcomePlan[] => [
  { code: 1, text: first },
  { code: 3, text: second },
]

export const withNames = (text: string, home: string, away: string) =>
  text.replaceAll('{H}', home).replaceAll('{A}', away)

const RESULTS = ['{H}', DRAW, '{A}']
const DOUBLE_CHANCES = [`{H} ou ${DRAW}`, '{H} ou {A}', `${DRAW} ou {A}`]
const YES_NO = ['Sim', 'Não']
const overUnder = (line: number) => [`Mais de ${line}`.replace('.', ','), `Menos de ${line}`.replace('.', ',')] as const
const both = (firsts: string[], seconds: readonly string[]) =>
  coded(...seconds.flatMap((second) => firsts.map((first) => `${first} e ${second}`)))

const upTo = (count: number) => Array.from({ length: count }, (_, number) => number)
export const goalsUpTo = (most: number) => coded(...upTo(most).map(String), `${most} ou mais`)
const winsUpTo = (most: number) => upTo(most + 1).flatMap((won) => upTo(won).map((lost) => `${won}-${lost}`))
const drawsUpTo = (most: number) => upTo(most + 1).map((goals) => `${goals}-${goals}`)
const turned = (scores: string[]) => scores.map((score) => score.split('-').reverse().join('-'))
const scores = (wins: string[]) => coded(...wins, ...turned(wins))
const scoresAndRest = (wins: string[], draws: string[]) => coded(...wins, ...draws, ...turned(wins), 'Outro resultado')
const margins = (side: string) => [`${side} por 1`, `${side} por 2`, `${side} por 3 ou mais`]

const winner = twoWay('{H}', '{A}')

const outcomesOfTypes: [types: number[], outcomes: OutcomePlan[]][] = [
  [[1, 2, 4, 28, 29, 30, 42, 43, 44, 45, 81], coded(...RESULTS)],
  [[3], coded(...RESULTS.flatMap((halfTime) => RESULTS.map((fullTime) => `${halfTime}-${fullTime}`)))],
  [[5, 6, 7], coded('{H} (-1)', `${DRAW} (-1)`, '{A} (+1)')],
  [[8, 9, 10, 31, 32, 33], coded(...DOUBLE_CHANCES)],
  [[11, 12, 13, 34, 35, 36, 66, 67, 85], coded(...YES_NO)],
  [[17], scoresAndRest(winsUpTo(4), drawsUpTo(4))],
  [[18, 19], scoresAndRest(winsUpTo(2), drawsUpTo(2))],
  [[20], goalsUpTo(5)],
  [[21, 22, 23], goalsUpTo(3)],
  [[24], both(DOUBLE_CHANCES, YES_NO)],
  [[25], both(DOUBLE_CHANCES, overUnder(2.5))],
  [[26], both(RESULTS, YES_NO)],
  [[27], coded('{H}', 'Nenhuma', '{A}')],
  [[40], scoresAndRest([...winsUpTo(5), '6-0'], drawsUpTo(3))],
  [[41, 63, 64, 80], winner],
  [[48], coded('{H} por 11 ou mais', '{A} por 11 ou mais', 'Diferença até 10 pontos')],
  [[58, 59, 60, 61, 70, 71, 72, 78, 79], twoWay('{H} (-1,5)', '{A} (+1,5)')],
  [[62], coded('1ª parte', 'Igual', '2ª parte')],
  [[65], scores(['6-0', '6-1', '6-2', '6-3', '6-4', '7-5', '7-6'])],
  [[68], coded('{H}-{H}', '{A}-{A}', '{H}-{A}', '{A}-{H}')],
  [[69], coded('2 sets', '3 sets')],
  [[73], scores(['3-0', '3-1', '3-2'])],
  [[75], coded('3 sets', '4 sets', '5 sets')],
  [[76], both(RESULTS, overUnder(2.5))],
  [[77], coded(...margins('{H}'), ...margins('{A}'), DRAW)],
]

/** A market type with its usual outcomes, with the line of an over/under, or with outcomes of the sport's own. */
type Entry = number | [type: number, lineOrOutcomes: number | OutcomePlan[]]

function planOf(entry: Entry): MarketPlan {
  if (typeof entry !== 'number') {
    const [type, own] = entry
    return { type, outcomes: typeof own === 'number' ? twoWay(...overUnder(own)) : own }
  }
  const outcomes = outcomesOfTypes.find(([types]) => types.includes(entry))?.[1]
  if (!outcomes) throw new Error(`The sample data have no outcomes for market type ${entry}`)
  return { type: entry, outcomes }
}

// prettier-ignore
const entriesOfSports: Record<string, Entry[]> = {
  [Modality.football]: [
    1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, [14, 2.5], [15, 0.5], [15, 1.5], [16, 1.5], [46, 1.5], [47, 1.5],
    17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 76, 80, 27,
  ],
  [Modality.basketball]: [
    1, 2, 3, 4, 42, 43, 44, 45, 5, 41, [14, 160.5], [15, 80.5], [16, 79.5], [54, 40.5], [55, 39.5], [56, 40.5],
    [57, 38.5], [46, 82.5], [47, 78.5], 48, 58, 59, 60,
  ],
  [Modality.tennis]: [[1, winner], 63, 64, [17, scores(['2-0', '2-1'])], 65, 66, 67, 68, 69, 70, 71, 72],
  [Modality.futsal]: [1, [14, 5.5]],
  [Modality.handball]: [1, 2, 3, 4, 8, 9, 10, [14, 55.5], [15, 27.5], [46, 28.5], [47, 26.5], 62, 61],
  [Modality.volleyball]: [[1, winner], 73, 63, 64, [14, 180.5], [74, 45.5], 75, 78, 79],
  [Modality.icehockey]: [
    1, 28, 29, 30, 5, 8, 31, 32, 33, 11, 34, 35, 36, [14, 5.5], [37, 1.5], [38, 1.5], [39, 1.5], [46, 2.5], [47, 2.5],
    40, 41, 27, 76, 77,
  ],
  [Modality.rollerHockey]: [1, 2, 8, 58, [14, 6.5], [15, 3.5]],
  [Modality.rugby]: [
    1, 2, 3, 5, 6, 8, 9, [14, 45.5], [46, 24.5], [47, 20.5], [50, 12.5], [51, 9.5], [49, 5.5], [52, 2.5], [53, 2.5],
    81, 76, 80,
  ],
  [Modality.americanFootball]: [1, 2, 3, 4, 41, 58, 59, [82, 44.5], [15, 21.5], [83, 23.5], [84, 20.5]],
  [Modality.baseball]: [[1, winner], 41, 85, [82, 8.5]],
  [Modality.beachFootball]: [1, [14, 8.5]],
}

const plansOfSports = new Map(Object.entries(entriesOfSports).map(([sport, entries]) => [sport, entries.map(planOf)]))

/** Of a sport with two sides, in its order. The first is the featured one. */
export const marketsOfSport = (sport: string): MarketPlan[] => plansOfSports.get(sport) ?? []

// prettier-ignore
const PARTICIPANTS = [
  'A. Salgueiro', 'B. Carvalhal', 'C. Montenegro', 'D. Figueirinhas', 'E. Valadares', 'F. Sequeira', 'G. Alvarenga',
  'H. Bettencourt', 'I. Nóbrega', 'J. Quintanilha', 'K. Lindqvist', 'L. Havelka', 'M. Garnier', 'N. Oyelaran',
  'O. Castellari', 'P. Tavernier', 'Q. Arriaga', 'R. Sobreiro', 'S. Kowalczyk', 'T. Vilhena',
]

export function marketsOfRace(participants: number, types: number[]): MarketPlan[] {
  const outcomes = coded(...PARTICIPANTS.slice(0, participants))
  return types.map((type) => ({ type, outcomes }))
}
