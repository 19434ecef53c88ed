/*
 * Gives a selection one flat shape, whichever source it was built from: event, market type,
 * outcome with price and flags, and program.
 */
import { Bool, Decimal, Integer, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/** The selection that an odds button carries. It never leaves the phone. */
export const LocalTicket_PrognosticData_Str = record({
  ModalityId: Text,
  Event_GlobalId: Text,
  EventCode: Text,
  MarketTypeId: Integer,
  SelectedOutcome_GlobalId: Text,
  SelectedOutCome_Code: Text,
  SelectedOutCome_Description: Text,
  SelectedOutCome_Price: Decimal,
  ActiveProgramId: LongInteger,
  IsHidden: Bool,
  IsSuspended: Bool,
})
/**
 * Shares the record's name, so one import serves both as value and as type.
 */
export type LocalTicket_PrognosticData_Str = RecordOf<typeof LocalTicket_PrognosticData_Str>
