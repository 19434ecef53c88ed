import { Integer, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/** The kinds of slide in the paper-ticket guide. */
export const PhysicalTicket = {
  start: 'start',
  ticketType: 'ticketType',
  betAmount: 'betAmount',
  event: 'event',
  end: 'end',
} as const

/** One slide of the guide. Only those of events have more than a kind and a title. */
export const PT_EventData = record({
  PhysicalTicektStep: Text,
  EventCode: Text,
  Title: Text,
  /** The squares to cross: 100, 20 and 3 for the code "123". */
  EventCode_Hundreds: Integer,
  EventCode_Dozens: Integer,
  EventCode_Units: Integer,
  SelectedMarketType: Integer,
  SelectedOutcome: Integer,
})
export type PT_EventData = RecordOf<typeof PT_EventData>
