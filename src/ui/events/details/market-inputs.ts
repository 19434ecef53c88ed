import type { MarketData_Str, MarketOutcomeData_Str } from '@/betting/model/markets'
import { selectionOfOutcome } from '@/betting/model/selection-sources'
import { MarketOutcome_GetTranslation } from '@/tickets/store/outcome-label'
import type { CardEvents } from '@/ui/events/cards/card-events'
import { keyedRows } from '@/ui/patterns/keyed-rows'

/** What travels from the list of markets down to each odds button. */
export interface EventInputs extends Pick<CardEvents, 'OnBetOnMarketOutcome'> {
  ModalityId: string
  HomeOpponent: string
  AwayOpponent: string
}

export interface MarketEvents {
  /** A market has been opened to show all its outcomes. */
  TriggerPrognosticUpdateUI?: () => unknown
}

export interface MarketInputs extends EventInputs {
  Market: MarketData_Str
}

/** For a market's outcomes, in rows or in a grid. */
export interface OutcomesInputs extends MarketInputs {
  IsToShowMore?: boolean
}

/** The inputs of an outcome's odds button. */
export function buttonInputs(outcome: MarketOutcomeData_Str, inputs: MarketInputs) {
  return {
    OutcomeText: MarketOutcome_GetTranslation({
      inputDescription: outcome.Description,
      HomeOpponentDescription: inputs.HomeOpponent,
      AwayOpponentDescription: inputs.AwayOpponent,
      MarketTypeId: inputs.Market.MarketTypeId,
    }),
    Odd: outcome.Price,
    EvolutionId: outcome.MarketOutcomeEvolutionId,
    Ticket_PrognosticData: selectionOfOutcome(inputs.Market, outcome),
    OnBetOnMarketOutcome: inputs.OnBetOnMarketOutcome,
  }
}

export const keyedOutcomes = (outcomes: readonly MarketOutcomeData_Str[]) =>
  keyedRows(outcomes, (outcome) => outcome.Outcome_GlobalId)
