/*
 * Puts together the suggested bets from the events of the catalogue. Each suggestion lists the
 * sports it wants, and for each sport the first suitable event gives its outcome with the lowest
 * price. All suggestions draw from one set of unused events, so an event appears in at most one of
 * them.
 */
import { BetAmount } from '@/betting/model/bet-amount'
import { Modality, modalityLabel } from '@/betting/model/modality'
import { STR_SuggestedBet, type STR_SuggestedBetEvent } from '@/betting/model/suggested-bets'
import { addDays } from '@/platform/time/instant'
import { canBeBetOn, type Catalogue, type Selection } from '../catalogue'
import { marketTypeLabel } from '../model/market-type-labels'
import { PROGRAMME } from '../sample/schedule'

const { football, basketball, tennis, handball, cycling } = Modality

/**
 * The order counts: earlier suggestions take their events first, and the place plus one becomes
 * `SuggestedBetId`.
 */
const suggestions = [
  { stake: BetAmount.five, sports: [football, football] },
  { stake: BetAmount.ten, sports: [football, basketball, tennis] },
  { stake: BetAmount.two, sports: [football, cycling, handball, tennis] },
  { stake: BetAmount.one, sports: Array<string>(9).fill(football) },
]

/** Nine such odds stay below the highest total odd. */
const HIGHEST_FOOTBALL_ODD = 2.5

export function suggestedBets(catalogue: Catalogue): STR_SuggestedBet[] {
  // From the day after tomorrow, so that they stay open for a day at any hour.
  const firstDay = addDays(catalogue.today, 2)
  // A set keeps the order of `coming`, so the search meets the earliest events first.
  const unused = new Set(catalogue.coming.filter((event) => event.day >= firstDay && !event.special))

  function takeFavourite(sport: string): Selection[] {
    for (const event of unused) {
      const market = event.sport === sport && catalogue.featuredMarket(event)
      if (!market) continue
      // Sorts a copy, so the market's own outcomes keep their order. Only the lowest price is
      // considered: if that outcome cannot be bet on, the event is skipped.
      const outcome = market.outcomes.toSorted((a, b) => a.price - b.price)[0]
      if (!outcome || !canBeBetOn(market, outcome)) continue
      // Nine odds of 2.5 multiply to about 3815. The cap holds for football in the smaller
      // suggestions too.
      if (sport === football && outcome.price > HIGHEST_FOOTBALL_ODD) continue
      // Later calls must not find this event again.
      unused.delete(event)
      return [{ event, market, outcome }]
    }
    // Without a suitable event the suggestion just gets one row fewer.
    return []
  }

  return suggestions.map(({ stake, sports }, index) =>
    STR_SuggestedBet({
      ActiveProgramId: PROGRAMME,
      BaseAmount: stake,
      EventList: sports.flatMap(takeFavourite).map((selection) => rowOf(selection, index + 1)),
    }),
  )
}

function rowOf({ event, market, outcome }: Selection, SuggestedBetId: number): STR_SuggestedBetEvent {
  return {
    SuggestedBetId,
    ModalityId: event.sport,
    ModalityLabel: modalityLabel(event.sport),
    EventGlobalId: event.id,
    EventCode: Number(event.code),
    HomeOpponentDescription: event.home.label,
    AwayOpponentDescription: event.away.label,
    MarketTypeId: market.type,
    MarketDescription: marketTypeLabel(market.type),
    OutcomeGlobalId: outcome.id,
    OutcomeCode: outcome.code,
    OutcomeDescription: outcome.label,
    OutcomePrice: outcome.price,
    MarketOutcomeEvolutionId: outcome.trend,
    Description: event.name,
  }
}
