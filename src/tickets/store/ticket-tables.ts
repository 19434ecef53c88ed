import { table } from '@/platform/database/table'
import { Bool, DateTime, Decimal, Integer, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const LocalTicket = record({
  Id: LongInteger,
  Order: Integer,
  IsSelected: Bool.withDefault(true),
  ProgramId: LongInteger,
  TicketTypeId: Text,
  /** The stake of one bet, in whole euros. */
  BaseAmountId: LongInteger,
  TotalAmount: Decimal,
  /** Fixed when the QR code is made; 0 without one. */
  PotencialEarnings: Decimal,
  CountActivePrognostics: Integer,
  CountTotalPrognostics: Integer,
  /** All outcomes, switched on or off, in the order of adding. */
  OutcomesGlobalId_List: Text,
  OutGlobalId_List_Inactive: Text,
  MultipleBetTypeId: Text,
  ExpirationDateTime: DateTime,
  IsQRCodeGenerated: Bool,
  QRCodeGenerationDateTime: DateTime,
  /** Set and cleared with the QR code, not by a refresh. */
  LastSyncedDatetime: DateTime,
  AllowPhysicalTicket: Bool,
})
export type LocalTicket = RecordOf<typeof LocalTicket>

/** One selection on a ticket. */
export const LocalTicketPrognostic = record({
  Id: LongInteger,
  IsActive: Bool,
  LocalTicketId: LongInteger,
  Event_GlobalId: Text,
  EventCode: Text,
  SelectedOutcome_GlobalId: Text,
  SelectedOutcome_Code: Text,
})
export type LocalTicketPrognostic = RecordOf<typeof LocalTicketPrognostic>

export const ticketTable = table('LocalTicket', LocalTicket, { key: 'Id', autoNumber: true })
export const selectionTable = table('LocalTicketPrognostic', LocalTicketPrognostic, { key: 'Id', autoNumber: true })

export interface LocalTicketPrognosticLocalTicketRecord {
  LocalTicketPrognostic: LocalTicketPrognostic
  LocalTicket: LocalTicket
}
