import { Bool, Decimal, Integer, Text } from '@/platform/records/kinds'

const outcome = {
  GlobalId: Text,
  Code: Text,
  Description: Text,
  Price: Decimal,
  EvolutionId: Text,
  IsHidden: Bool,
  IsSuspended: Bool,
}

type Slot<N extends number> = { [Name in keyof typeof outcome as `MarketOutcome${N}_${Name}`]: (typeof outcome)[Name] }

function slot<N extends number>(place: N) {
  const fields = Object.entries(outcome).map(([name, kind]) => [`MarketOutcome${place}_${name}`, kind])
  return Object.fromEntries(fields) as Slot<N>
}

/** The first three outcomes of a market, as the fields `MarketOutcome1_GlobalId` … `MarketOutcome3_IsSuspended`. */
export const outcomeSlots = {
  /** Of the whole market. With 3 the slots are home, draw, away; with 2 home, away. */
  CountOutcomes: Integer,
  ...slot(1),
  ...slot(2),
  ...slot(3),
}
