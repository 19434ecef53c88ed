/*
 * Defines what the phone tells the server about its tickets and the verdict that comes back.
 * `LocalTicketId` links the two, since the verdict lists just the invalid tickets and not in the
 * places of the request.
 */
import { Bool, Integer, List, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/** A ticket of the phone, for the server to judge. */
export const SyncTicket_In = record({
  LocalTicketId: LongInteger,
  OutcomesGlobalId_List: Text,
  IsQRCodeGenerated: Bool,
  IsSelected: Bool.withDefault(true),
  CountTotalPrognostics: Integer,
})
export type SyncTicket_In = RecordOf<typeof SyncTicket_In>

export const SyncTicket_InvalidRec = record({
  LocalTicketId: LongInteger,
  IsQRCodeGenerated: Bool,
  IsSelected: Bool.withDefault(true),
})
export type SyncTicket_InvalidRec = RecordOf<typeof SyncTicket_InvalidRec>

/**
 * `Success` is true by default while `AtLeastOneInvalidTicket` has no such default, so a verdict
 * has to say expressly that something is invalid before tickets are deleted.
 */
export const SyncTicket_Out = record({
  Success: Bool.withDefault(true),
  ErrorMSG: Text,
  /** The invalid tickets only. */
  SyncTicket_Record_List: List(SyncTicket_InvalidRec),
  AtLeastOneInvalidTicket: Bool,
})
export type SyncTicket_Out = RecordOf<typeof SyncTicket_Out>
