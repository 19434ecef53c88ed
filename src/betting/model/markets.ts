/*
 * Describes a market with its outcomes as a nested list of any length, unlike the three fixed
 * slots of a featured event.
 */
import { Bool, DateTime, Decimal, Integer, List, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const MarketOutcomeData_Str = record({
  Outcome_GlobalId: Text,
  Code: Text,
  Description: Text,
  EventMarketId: Text,
  IsHidden: Bool,
  IsSuspended: Bool,
  Price: Decimal,
  MarketOutcomeEvolutionId: Text,
  IsActive: Bool,
})
export type MarketOutcomeData_Str = RecordOf<typeof MarketOutcomeData_Str>

/**
 * Carries the event's ids and the program, which an outcome lacks; selectionOfOutcome therefore
 * needs both records.
 */
export const MarketData_Str = record({
  Code: Text,
  MarketTypeId: Integer,
  MarketTypeLabel: Text,
  EventMarketStatusId: Text,
  RetailSalesCloseDateTime: DateTime,
  ModalityId: Text,
  Event_GlobalId: Text,
  EventCode: Text,
  ActiveProgramId: LongInteger,
  MarketOutcomeList: List(MarketOutcomeData_Str),
})
export type MarketData_Str = RecordOf<typeof MarketData_Str>
