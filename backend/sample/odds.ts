import { MarketOutcomeEvolution } from '@/betting/model/market-outcome-evolution'
import { MarketType } from '@/betting/model/market-type'
import { millisecondsOf, type Instant } from '@/platform/time/instant'
import type { EventMarketOutCome } from '../model/events'
import { doubleChanceTypes, DRAW, type MarketPlan } from './markets'

type Odd = Pick<EventMarketOutCome, 'price' | 'trend'>

const LOWEST_CENTS = 110
const HIGHEST_CENTS = 15_000
const MARGIN = 1.08
const STEP_MS = 30_000
/** An outcome moves at every tenth step. */
const STEPS_IN_ROUND = 10

/** Two of their outcomes win. */
const doubleChances: number[] = [
  ...doubleChanceTypes,
  MarketType.doubleChanceAndBothScore,
  MarketType.doubleChanceAndTotals,
]

/** From 0 up to 1, always the same for a text. FNV-1a, stirred so that neighbouring ids fall far apart. */
function luck(text: string): number {
  let hash = 0x811c9dc5
  for (let index = 0; index < text.length; index++) hash = Math.imul(hash ^ text.charCodeAt(index), 0x01000193)
  hash = Math.imul(hash ^ (hash >>> 16), 0x85ebca6b)
  hash = Math.imul(hash ^ (hash >>> 13), 0xc2b2ae35)
  return ((hash ^ (hash >>> 16)) >>> 0) / 2 ** 32
}

const priceOf = (cents: number) => Math.min(Math.max(cents, LOWEST_CENTS), HIGHEST_CENTS) / 100

/** Gives each outcome of a market its first odd, so that their chances add up to the margin. */
export function withFirstPrices<Outcome extends { id: string; text: string; price?: number }>(
  type: MarketPlan['type'],
  outcomes: Outcome[],
): (Outcome & { price: number })[] {
  const winners = type === MarketType.podium ? 3 : doubleChances.includes(type) ? 2 : 1
  const allChances = MARGIN * winners
  // The favourite may outweigh the others only so far that its odd stays above the lowest.
  const largestShare = 100 / LOWEST_CENTS / allChances
  const spread = Math.min(3, (largestShare * (outcomes.length - 1)) / (1 - largestShare) - 1)
  const weightOf = ({ id, text }: Outcome) => 1 + luck(id) * (text === DRAW ? spread / 4 : spread)
  const total = outcomes.reduce((sum, outcome) => sum + weightOf(outcome), 0)

  return outcomes.map((outcome) => ({
    ...outcome,
    price: outcome.price ?? priceOf(Math.round((100 * total) / (allChances * weightOf(outcome)))),
  }))
}

export const standingOdd = (price: number): Odd => ({ price, trend: MarketOutcomeEvolution.equal })

/** Swings above and below the first odd in turn, by 5 % at most, so that every move is a real one. */
export function movingOdd(id: string, firstPrice: number, now: Instant): Odd {
  const step = Math.floor(millisecondsOf(now) / STEP_MS) + Math.floor(luck(`${id} turn`) * STEPS_IN_ROUND)
  const round = Math.floor(step / STEPS_IN_ROUND)
  const rises = round % 2 === 0
  const cents = Math.round(firstPrice * 100)
  const swing = 1 + Math.floor(luck(`${id} ${round}`) * Math.floor(cents / 20))
  const price = priceOf(rises ? cents + swing : cents - swing)
  if (step % STEPS_IN_ROUND !== 0) return standingOdd(price)
  return { price, trend: rises ? MarketOutcomeEvolution.up : MarketOutcomeEvolution.down }
}
