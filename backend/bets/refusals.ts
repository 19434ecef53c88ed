import { BetAmount } from '@/betting/model/bet-amount'
import { EventMarketStatus } from '@/betting/model/event-market-status'
import { marketTypeLabel } from '@/betting/model/market-type-labels'
import { multipleBetSystem } from '@/betting/model/multiple-bet-type'
import { TicketType } from '@/betting/model/ticket-type'
import { exactProduct, exactSum } from '@/util/exact-amounts'
import type { Catalogue, Selection } from '../catalogue'

export interface Bet {
  /** The switched-on ones. */
  outcomeIds: string[]
  type: string
  stake: number
  multipleType: string
}

const LOWEST_ODD = 1.1
const HIGHEST_TOTAL_ODD = 10_000
const HIGHEST_WINNINGS = 99_999.99
const REMOVE_IT = 'Por favor, elimine-o do seu bilhete.'

type Check = (selection: Selection, catalogue: Catalogue) => string | false

const selectionChecks: Check[] = [
  ({ event }, catalogue) =>
    catalogue.hasSaleClosed(event) && `O evento ${event.code} já não está disponível para apostar.`,
  ({ event }, catalogue) =>
    catalogue.isSuspended(event) &&
    `O evento ${event.code} não está disponível. O seu prognóstico não está disponível para aposta. ${REMOVE_IT}`,
  ({ event, market }) =>
    market.state === EventMarketStatus.suspended &&
    `O tipo de aposta ${marketTypeLabel(market.type)} do evento ${event.code} encontra-se suspenso. ${REMOVE_IT}`,
  ({ event, market, outcome }) =>
    outcome.state !== 'open' &&
    `O prognóstico ${marketTypeLabel(market.type)} - ${outcome.label} do evento ${event.code} encontra-se suspenso. ` +
      `Este prognóstico não está disponível para aposta. ${REMOVE_IT}`,
]

/** Why the bet is not accepted, in the customer's words. Empty when it is. */
export function refusalsOf(bet: Bet, catalogue: Catalogue): string[] {
  const { outcomeIds, type } = bet
  const selections = outcomeIds.flatMap((id) => catalogue.selection(id) ?? [])
  const reasons = new Set<string>()
  const refuseIf = (holds: boolean, text: string) => holds && reasons.add(text)

  refuseIf(outcomeIds.length === 0, 'O bilhete não tem prognósticos ativos.')
  refuseIf(selections.length < outcomeIds.length, `Um dos prognósticos já não existe. ${REMOVE_IT}`)

  const faultless = new Set(selections)
  for (const check of selectionChecks) {
    for (const selection of faultless) {
      const reason = check(selection, catalogue)
      if (!reason) continue
      reasons.add(reason)
      faultless.delete(selection)
    }
  }

  const system = type === TicketType.multiple ? multipleBetSystem(bet.multipleType) : undefined
  const isKnownType = type === TicketType.simple || type === TicketType.combined || system !== undefined
  const isValid = isKnownType && Object.values<number>(BetAmount).includes(bet.stake)
  const fitsSystem = !system || system.n === outcomeIds.length
  refuseIf(!isValid, 'O bilhete não é válido.')
  refuseIf(
    (type === TicketType.combined || type === TicketType.multiple) &&
      new Set(selections.map(({ event }) => event.id)).size < selections.length,
    'Só é possível um prognóstico por evento neste tipo de aposta.',
  )
  refuseIf(!fitsSystem, 'O tipo de aposta múltipla não corresponde ao número de prognósticos.')
  refuseIf(
    type === TicketType.simple && [...faultless].some(({ outcome }) => outcome.price < LOWEST_ODD),
    'Atenção! Não são aceites apostas simples cuja cota seja inferior a 1,10.',
  )

  // Totals mean something only for a whole bet.
  if (!isValid || !fitsSystem || selections.length === 0 || selections.length < outcomeIds.length) return [...reasons]

  const odds = selections.map(({ outcome }) => outcome.price)
  const total = totalOdd(odds, system?.k ?? (type === TicketType.simple ? 1 : odds.length))
  refuseIf(
    type === TicketType.combined && total.lt(LOWEST_ODD),
    'Atenção! Não são aceites apostas cujo total de cotas seja inferior a 1,10.',
  )
  refuseIf(
    type === TicketType.combined && total.gt(HIGHEST_TOTAL_ODD),
    'Não são aceites apostas com um total de cotas superior a 10.000. Reformule os seus prognósticos.',
  )
  refuseIf(
    total.times(bet.stake).gt(HIGHEST_WINNINGS),
    'Não são aceites apostas com ganhos possíveis iguais ou superiores a €100.000,00. Reformule os seus prognósticos.',
  )
  return [...reasons]
}

/** What one euro can win on all combinations of `k` odds. A simple bet is "1 of n", a combined one "n of n". */
function totalOdd(odds: number[], k: number) {
  return exactSum(combinations(odds, k).map((combination) => exactProduct(combination).round(2)))
}

function combinations(odds: number[], k: number): number[][] {
  if (k === 0) return [[]]
  return odds
    .slice(0, odds.length - k + 1)
    .flatMap((first, index) => combinations(odds.slice(index + 1), k - 1).map((others) => [first, ...others]))
}
