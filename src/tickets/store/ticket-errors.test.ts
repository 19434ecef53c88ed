/*
 * Checks the messages that keep a ticket from being bet, and the flag for events whose sale has
 * closed. Small helpers build lines with one fault each, openLine fills in the rest so that no
 * other error arises, and validate runs them as a simple ticket with modest winnings unless told
 * otherwise. The cases cover wording in singular and plural, the limits on odds and winnings, the
 * order of the messages and the moment of closing.
 */
import { expect, test } from 'vitest'
import type { TicketEvents_Str } from '@/betting/model/ticket-lines'
import { setNow } from '@/platform/time/clock'
import { NO_INSTANT, type Instant } from '@/platform/time/instant'
import { useZone } from '@/testing/zone'
import { openLine } from './testing/fixtures'
import { Ticket_ValidateErrors } from './ticket-errors'

type Line = Partial<TicketEvents_Str>

const validate = (lines: Line[], TicketTypeId = 'simple', TotalWins = 10) =>
  Ticket_ValidateErrors({ TicketEvents_Str_List: lines.map(openLine), TicketTypeId, TotalWins })

/**
 * NO_INSTANT counts as earlier than the present, so the sale of such a line is over.
 */
const closed = (EventCode: string): Line => ({ EventCode, Event_RetailSaleCloseDateTime: NO_INSTANT })
const event = (EventCode: string): Line => ({ EventCode, IsAllMarketSuspended: true })
const market = (EventCode: string, MarketType_Label: string): Line => ({
  EventCode,
  MarketType_Label,
  EventMarketStatusId: 'suspended',
})
const outcome = (EventCode: string, SelectedOutcome_Description: string): Line => ({
  EventCode,
  MarketType_Label: 'Golos',
  SelectedOutcome_Description,
  SelectedOutcome_IsSuspended: true,
})

// Repeated codes and labels are named once. The line with all three suspensions yields only the
// event's message, and a hidden outcome in a suspended market only the market's. The word
// "respectivamente" is expected where several market types are spread over several events.
test.each<[Line[], string]>([
  [[closed('1'), closed('1')], 'O evento 1 já não está disponível para apostar.'],
  [[closed('3'), closed('1'), closed('2')], 'Os eventos 3, 1 e 2 já não estão disponíveis para apostar.'],
  [
    [{ ...outcome('1', 'Sim'), ...market('1', 'Golos'), ...event('1') }],
    'O evento 1 não está disponível. O seu prognóstico não está disponível para aposta. Por favor, elimine-o do seu bilhete.',
  ],
  [
    [event('1'), event('2')],
    'Os eventos 1 e 2 não estão disponíveis. Os seus prognósticos não estão disponíveis para aposta. Por favor, elimine-os do seu bilhete.',
  ],
  [
    [{ ...market('1', 'Golos'), SelectedOutcome_IsHidden: true }],
    'O tipo de aposta Golos do evento 1 encontra-se suspenso. Por favor, elimine-o do seu bilhete.',
  ],
  [
    [market('1', 'Golos'), market('1', 'Cantos')],
    'Os tipos de aposta Golos e Cantos do evento 1 encontram-se suspensos. Por favor, elimine-os do seu bilhete.',
  ],
  [
    [market('1', 'Golos'), market('2', 'Golos')],
    'O tipo de aposta Golos dos eventos 1 e 2 encontra-se suspenso. Por favor, elimine-o do seu bilhete.',
  ],
  [
    [market('1', 'Golos'), market('2', 'Golos'), market('3', 'Cantos')],
    'Os tipos de aposta Golos e Cantos dos eventos 1, 2 e 3 respectivamente encontram-se suspensos. Por favor, elimine-os do seu bilhete.',
  ],
  [
    [{ ...outcome('1', 'Sim'), SelectedOutcome_IsSuspended: false, SelectedOutcome_IsHidden: true }],
    'O prognóstico Golos - Sim do evento 1 encontra-se suspenso. Este prognóstico não está disponível para aposta. Por favor, elimine-o do seu bilhete.',
  ],
  [
    [outcome('1', 'Sim'), outcome('2', 'Não')],
    'Os prognósticos Golos - Sim e Golos - Não dos eventos 1 e 2 encontram-se suspensos. Estes prognósticos não estão disponíveis para aposta. Por favor, elimine-os do seu bilhete.',
  ],
])('lines that are not on sale are named, each for its widest reason (%#)', (lines, text) => {
  expect(validate(lines).TicketErrorList).toEqual([text])
})

test.each([
  ['simple', [1.1], 99_999.99, undefined],
  ['simple', [1.099, 1.02, 3], 10, 'apostas simples cuja cota seja inferior a 1,10'],
  ['combined', [1.095], 10, undefined],
  ['combined', [1.0949], 10, 'total de cotas seja inferior a 1,10'],
  ['combined', [], 0, 'total de cotas seja inferior a 1,10'],
  ['combined', [100, 100.00004], 10, undefined],
  ['combined', [100, 100.00005], 10, 'total de cotas superior a 10.000'],
  ['multiple', [1.01, 1.01, 1.01], 10, undefined],
  ['multiple', [2, 2, 2], 99_999.991, 'iguais ou superiores a €100.000,00'],
])('limits: %s on %j paying %d', (type, odds, winnings, text) => {
  const lines = odds.map((SelectedOutcome_Price) => ({ SelectedOutcome_Price }))
  expect(validate(lines, type, winnings).TicketErrorList).toEqual(text ? [expect.stringContaining(text)] : [])
})

test('errors come in a fixed order, and lines that are switched off give none', () => {
  // The lines stand in the reverse of the order expected for their messages, so the result can't
  // simply follow the input. Event 2 is both closed and suspended and gives two messages.
  const lines = [
    { SelectedOutcome_Price: 1 },
    outcome('4', 'Sim'),
    market('3', 'Golos'),
    { ...event('2'), ...closed('2') },
  ]
  const starts = ['O evento 2 já', 'O evento 2 não', 'O tipo de aposta', 'O prognóstico', 'Atenção!', 'Não são aceites']
  expect(validate(lines, 'simple', 100_000)).toEqual({
    TicketErrorList: starts.map((start) => expect.stringMatching(`^${start}`)),
    AtLeastOneEventHasStarted: true,
  })
  // The same lines switched off, now with the default winnings, as the check on winnings doesn't
  // look at lines.
  expect(validate(lines.map((line) => ({ ...line, IsSelected: false })))).toEqual({
    TicketErrorList: [],
    AtLeastOneEventHasStarted: false,
  })
})

test.each(['Europe/Lisbon', 'Atlantic/Azores', 'America/Sao_Paulo'])(
  'in %s the sale closes at its instant',
  async (zone) => {
    await useZone(zone)
    const lines = [{ Event_RetailSaleCloseDateTime: '2026-07-04T19:45:00Z' as Instant }]
    // At the closing instant itself the sale is still open; one second later it is over. The
    // result must be the same in each zone.
    setNow('2026-07-04T19:45:00Z' as Instant)
    expect(validate(lines).AtLeastOneEventHasStarted).toBe(false)
    setNow('2026-07-04T19:45:01Z' as Instant)
    expect(validate(lines).AtLeastOneEventHasStarted).toBe(true)
  },
)
