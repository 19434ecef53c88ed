/*
 * Turns the stored lines of a ticket into the slides of the paper-ticket guide. `guideSteps`
 * frames one slide per line with the fixed ones, and `eventStep` splits the event code into the
 * squares to cross. Text that is no whole number becomes 0 on the way.
 */
import { Integer, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'
import type { LocalTicketQRCodePrognostic } from '@/tickets/store/qr-code-tables'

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

/**
 * Slides follow the order of `lines`, which is not sorted here. Two lines give six slides, with
 * places `1/2` and `2/2`; no lines leave the four fixed ones.
 */
export function guideSteps(lines: readonly LocalTicketQRCodePrognostic[]): PT_EventData[] {
  return [
    PT_EventData({ PhysicalTicektStep: PhysicalTicket.start }),
    PT_EventData({ PhysicalTicektStep: PhysicalTicket.ticketType, Title: 'Modalidade da Aposta' }),
    PT_EventData({ PhysicalTicektStep: PhysicalTicket.betAmount, Title: 'Montante Base' }),
    ...lines.map((line, index) => eventStep(line, `${index + 1}/${lines.length}`)),
    PT_EventData({ PhysicalTicektStep: PhysicalTicket.end }),
  ]
}

/**
 * Digits count from the left, whatever the length: "12" gives 100, 20 and 0, and "1234" gives 100,
 * 20 and 3, without its last digit. The title keeps the whole code.
 */
function eventStep({ EventCode, MarketTypeId, SelectedOutcome_Code }: LocalTicketQRCodePrognostic, place: string) {
  return PT_EventData({
    PhysicalTicektStep: PhysicalTicket.event,
    Title: `Evento ${place} - Código do Evento : ${EventCode}`,
    EventCode,
    EventCode_Hundreds: wholeNumber(EventCode.charAt(0)) * 100,
    EventCode_Dozens: wholeNumber(EventCode.charAt(1)) * 10,
    EventCode_Units: wholeNumber(EventCode.charAt(2)),
    SelectedMarketType: MarketTypeId,
    SelectedOutcome: wholeNumber(SelectedOutcome_Code),
  })
}

/**
 * `charAt` past the end gives an empty text, which becomes 0 like a letter or "1X". `Number` alone
 * would turn those last two into NaN.
 */
const wholeNumber = (text: string) => (/^\d+$/.test(text) ? Number(text) : 0)
