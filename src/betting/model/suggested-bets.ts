/*
 * Describes a suggested bet as an amount, its total earnings and a list of events, each with one
 * outcome already chosen.
 */
import { Decimal, Integer, List, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/**
 * EventCode is an integer here but text in markets and ticket lines, so convert it before
 * comparing the two.
 */
export const STR_SuggestedBetEvent = record({
  SuggestedBetId: LongInteger,
  ModalityId: Text,
  ModalityLabel: Text,
  EventGlobalId: Text,
  EventCode: Integer,
  HomeOpponentDescription: Text,
  AwayOpponentDescription: Text,
  MarketTypeId: Integer,
  MarketDescription: Text,
  OutcomeGlobalId: Text,
  OutcomeCode: Text,
  OutcomeDescription: Text,
  OutcomePrice: Decimal,
  MarketOutcomeEvolutionId: Text,
  Description: Text,
})
export type STR_SuggestedBetEvent = RecordOf<typeof STR_SuggestedBetEvent>

/**
 * The program stands here once for the whole bet; its events don't repeat it.
 */
export const STR_SuggestedBet = record({
  ActiveProgramId: LongInteger,
  BaseAmount: LongInteger,
  TotalEarnings: Decimal,
  EventList: List(STR_SuggestedBetEvent),
})
export type STR_SuggestedBet = RecordOf<typeof STR_SuggestedBet>
