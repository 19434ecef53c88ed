import { table } from '@/platform/database/table'
import { Binary, Bool, DateTime, Decimal, Integer, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/** The picture of a QR code, under its ticket's id. */
export const LocalTicketQRCode = record({ Id: LongInteger, QRCodeBinary: Binary })
export type LocalTicketQRCode = RecordOf<typeof LocalTicketQRCode>

/** A line of the bet that a QR code holds, kept to be shown without a network. */
export const LocalTicketQRCodePrognostic = record({
  QRcodePrognosticId: Text,
  LocalTicketId: LongInteger,
  ModalityId: Text,
  Event_GlobalId: Text,
  EventCode: Text,
  Event_StartDateTime: DateTime,
  HomeOpp: Text,
  AwayOpp: Text,
  MarketTypeId: Integer,
  MarketType_Label: Text,
  SelectedOutcome_GlobalId: Text,
  SelectedOutcome_Code: Text,
  SelectedOutcome_Description: Text,
  SelectedOutcome_Price: Decimal,
  SelectedOutcome_Evolution: Text,
  SelectedOutcome_IsHidden: Bool,
  SelectedOutcome_IsSuspended: Bool,
  Description: Text,
})
export type LocalTicketQRCodePrognostic = RecordOf<typeof LocalTicketQRCodePrognostic>

export const qrCodeTable = table('LocalTicketQRCode', LocalTicketQRCode, { key: 'Id' })
export const qrLineTable = table('LocalTicketQRCodePrognostic', LocalTicketQRCodePrognostic, {
  key: 'QRcodePrognosticId',
})
