/*
 * Defines the records for the catalogues of ticket types and multiple bet types, and for the QR
 * code made from a bet. A QR code request is split in two: one record for the amount and the kind
 * of ticket, another for a single selection.
 */
import { TicketEvents_Str } from '@/betting/model/ticket-lines'
import { Bool, DateTime, Decimal, Integer, List, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/**
 * Plain field kinds and not a record, so that spreading it makes these four top-level fields of
 * both catalogue records.
 */
const catalogueRow = { Id: Text, Label: Text, Order: Integer, Is_Active: Bool }

export const TicketTypeExtended = record({
  ...catalogueRow,
  AllowOneBetPerEvent: Bool,
  IsToShowTotalOdds: Bool,
  LastUpdatedOn: DateTime,
})
export type TicketTypeExtended = RecordOf<typeof TicketTypeExtended>

export const MultipleBetTypeExtended = record({
  ...catalogueRow,
  CountSelections: Integer,
  CountCombinations: Integer,
  LastUpdatedOn: DateTime,
})
export type MultipleBetTypeExtended = RecordOf<typeof MultipleBetTypeExtended>

export const QRCodeRequestOrigin = { webPortal: 1, mobileApp: 2 } as const

export const QRCodeGeneration_Str = record({
  QRCodeExpirationDateTime: DateTime,
  BaseAmount: Decimal,
  QRCodeRequestOriginId: Integer,
  TicketTypeId: Text,
  MultipleBetTypeId: Text,
})
export type QRCodeGeneration_Str = RecordOf<typeof QRCodeGeneration_Str>

/**
 * The codes are Integer here, while an event and its outcomes carry theirs as strings in the
 * model, so they need converting on the way.
 */
export const QRCodeGenerationSelection_Str = record({
  EventCode: Integer,
  OutcomeCode: Integer,
  ModalityId: Text,
  MarketTypeId: Integer,
  MarketType_CountOutcomes: Integer,
})
export type QRCodeGenerationSelection_Str = RecordOf<typeof QRCodeGenerationSelection_Str>

export const Ticket_Str = record({ TicketEvents_Str_List: List(TicketEvents_Str) })

export const SuggestedBetStatus = record({ Id: Text, Label: Text })
