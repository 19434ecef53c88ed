import { Bool, DateTime, Decimal, Integer, List, LongInteger, Optional, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/** One selection of a ticket, as the server sees it now. */
export const TicketEvents_Str = record({
  /** Switched on: it counts in the bet. */
  IsSelected: Bool,
  ModalityId: Text,
  ModalityLabel: Text,
  Event_GlobalId: Text,
  EventCode: Text,
  MarketTypeId: Integer,
  MarketType_Label: Text,
  SelectedOutcome_GlobalId: Text,
  SelectedOutcome_Code: Text,
  SelectedOutcome_Description: Text,
  SelectedOutcome_Price: Decimal,
  SelectedOutcome_Evolution: Text,
  SelectedOutcome_IsHidden: Bool,
  SelectedOutcome_IsSuspended: Bool,
  ActiveProgramId: LongInteger,
  HomeOpp: Text,
  AwayOpp: Text,
  Event_StartDateTime: DateTime,
  Event_RetailSaleCloseDateTime: DateTime,
  EventMarketStatusId: Text,
  TotalOutcomes: Integer,
  AllowPhysicalTicket: Bool,
  IsAllMarketSuspended: Bool,
  /** Name of the event, shown for sports without sides. */
  description: Text,
})
export type TicketEvents_Str = RecordOf<typeof TicketEvents_Str>

/** A ticket as the server is asked about it: outcome ids joined by commas. */
export const LocalTicket_PrognosticsList_Str = record({
  LocalTicketId: LongInteger,
  OutcomesGlobalId_List: Text,
  /** Those of them that are switched off. */
  OutGlobalId_List_Inactive: Text,
})
export type LocalTicket_PrognosticsList_Str = RecordOf<typeof LocalTicket_PrognosticsList_Str>

/** Only a list that came can say that a line is gone. */
export const LocalTicket_WithPrognostics = record({
  LocalTicketId: LongInteger,
  TicketEvents_Str_List: Optional(List(TicketEvents_Str)),
  AllowPhysicalTicket: Bool,
})
export type LocalTicket_WithPrognostics = RecordOf<typeof LocalTicket_WithPrognostics>
