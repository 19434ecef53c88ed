/*
 * Checks how outcome ids become ticket lines, when a bet gets a QR code and why it is refused, and
 * how stakes are paged. The helpers at the top build outcome ids from a day, a place, a market and
 * a code, and pack them into the inputs that both groups send. Many cases rely on certain places
 * of the sample having a fixed condition, such as 99 being open and 82 having a suspended market.
 * Where time decides the result, the test sets the clock itself, and stops it when a second or
 * minute matters.
 */
import jsQR from 'jsqr'
import sharp from 'sharp'
import { describe, expect, it } from 'vitest'
import { BetAmountText } from '@/betting/model/bet-amount'
import { LocalTicket_WithPrognostics, TicketEvents_Str } from '@/betting/model/ticket-lines'
import { Binary, Bool, List, Text } from '@/platform/records/kinds'
import { useClient } from '../testing/client'

const backend = useClient()

/** An outcome of a day in December 2026. Places from 80 on are the special events. */
const outcome = (place: number, { day = 26, market = '01', code = '01' } = {}) => `O2612${day}${place}${market}${code}`
/**
 * With the defaults this is O261226990101: 26 December 2026, place 99, market 01, code 01.
 */
const STEADY = outcome(99)
/**
 * Gives the same place on several days, hence different events: onDays(99, 26, 27) is
 * O261226990101 and O261227990101.
 */
const onDays = (place: number, ...days: number[]) => days.map((day) => outcome(place, { day }))

const lineOutputs = { TicketEvents_Str_List: List(TicketEvents_Str), AllowPhysicalTicket: Bool }
/**
 * The second list only marks ids of the first as switched off. An id has to be in the first list
 * to get a line at all.
 */
const lists = (ids: string[], off: string[] = []) => ({
  OutcomesGlobalId_List: ids.join(),
  OutGlobalId_List_Inactive: off.join(),
})
const ticket = (ids: string[], off?: string[]) =>
  backend.call('GetSingleTicketEvents_byPrognostics', lists(ids, off), lineOutputs)
const lines = async (...ids: string[]) => (await ticket(ids)).TicketEvents_Str_List

describe('the lines of a ticket', () => {
  it('tells all about a selection', async () => {
    expect(await lines(outcome(99, { code: '03' }))).toEqual([
      TicketEvents_Str.read({
        IsSelected: true,
        ModalityId: 'football',
        ModalityLabel: 'Futebol',
        Event_GlobalId: 'E26122699',
        EventCode: '699',
        MarketTypeId: 1,
        MarketType_Label: 'Resultado final (TR)',
        SelectedOutcome_GlobalId: 'O261226990103',
        SelectedOutcome_Code: '3',
        SelectedOutcome_Description: 'Dunas de Mira',
        SelectedOutcome_Price: 3.4,
        SelectedOutcome_Evolution: 'Equal',
        ActiveProgramId: 1001,
        HomeOpp: 'Marés de Aveiro',
        AwayOpp: 'Dunas de Mira',
        Event_StartDateTime: '2026-12-26T20:00:00Z',
        Event_RetailSaleCloseDateTime: '2026-12-26T20:00:00Z',
        EventMarketStatusId: 'open',
        TotalOutcomes: 3,
        AllowPhysicalTicket: true,
      }),
    ])
  })

  it('keeps order and repetitions, and judges paper by the switched-on lines', async () => {
    // Market 03 cannot go on a paper ticket. Switched off, it does no harm; switched on, it rules
    // paper out for the whole ticket. With every line off the answer is also false, so having no
    // objection is not enough.
    const notOnPaper = outcome(99, { market: '03' })
    const ids = [STEADY, notOnPaper, STEADY]
    const answer = await ticket(ids, [notOnPaper])

    expect(answer.TicketEvents_Str_List.map((line) => [line.SelectedOutcome_GlobalId, line.IsSelected])).toEqual([
      [STEADY, true],
      [notOnPaper, false],
      [STEADY, true],
    ])
    expect(answer.AllowPhysicalTicket).toBe(true)
    expect((await ticket(ids)).AllowPhysicalTicket).toBe(false)
    expect((await ticket(ids, ids)).AllowPhysicalTicket).toBe(false)
  })

  // The last four columns are the market status and the flags for a suspended event, a suspended
  // outcome and a hidden outcome. A suspended event also turns the market status to suspended,
  // while a suspended or hidden outcome leaves its market open. In each case the line itself must
  // stay.
  it.each([
    ['closed sale', outcome(81), 'closed', false, false, false],
    ["yesterday's event", outcome(99, { day: 25 }), 'settled', false, false, false],
    ['a suspended market', outcome(82), 'suspended', false, false, false],
    ['a suspended event', outcome(83), 'suspended', true, false, false],
    ['a suspended outcome', outcome(84), 'open', false, true, false],
    ['a hidden outcome', outcome(84, { code: '02' }), 'open', false, false, true],
  ])('keeps the line of %s', async (_, id, EventMarketStatusId, IsAllMarketSuspended, suspended, hidden) => {
    expect(await lines(id)).toMatchObject([
      {
        EventMarketStatusId,
        IsAllMarketSuspended,
        SelectedOutcome_IsSuspended: suspended,
        SelectedOutcome_IsHidden: hidden,
      },
    ])
  })

  it('loses a line at the second midnight in Lisbon after its event', async () => {
    // Lisbon is an hour ahead of UTC in July, so 23:00 UTC on 2 July is midnight there, the second
    // after the event of 1 July. The clock is stopped so that the one minute forward lands exactly
    // on it.
    await backend.clock({ now: '2027-07-02T22:59:00Z', stopped: true })
    expect(await lines('O270701990101')).toHaveLength(1)

    await backend.clock({ forwardMinutes: 1 })
    expect(await lines('O270701990101')).toEqual([])
  })

  it('loses the withdrawn draw ten minutes after the clock was set', async () => {
    const draw = outcome(85, { code: '02' })
    await backend.clock({ forwardMinutes: 9 })
    expect(await lines(draw)).toHaveLength(1)

    await backend.clock({ forwardMinutes: 1 })
    // The draw no longer gives a line, and the remaining line counts 2 outcomes.
    expect(await lines(draw, outcome(85))).toMatchObject([{ SelectedOutcome_Price: 2.1, TotalOutcomes: 2 }])
  })

  it('follows what a test does to an outcome and to its event', async () => {
    await backend.outcome({ id: STEADY, state: 'hidden' })
    // A change of price alone must keep the state set before: the outcome is still hidden below.
    await backend.outcome({ id: STEADY, price: 1.55 })
    await backend.event({ code: '699', state: 'suspended' })
    expect(await lines(STEADY)).toMatchObject([
      { SelectedOutcome_IsHidden: true, SelectedOutcome_Price: 1.55, IsAllMarketSuspended: true },
    ])

    await backend.event({ code: '699', state: 'closed' })
    // Closing an event by hand moves its close of sale back to the start of the day, so that
    // status and time agree.
    expect(await lines(STEADY)).toMatchObject([
      { EventMarketStatusId: 'closed', Event_RetailSaleCloseDateTime: '2026-12-26T00:00:00Z' },
    ])

    await backend.event({ code: '699', state: 'withdrawn' })
    expect(await lines(STEADY)).toEqual([])

    // The outcome was hidden on its own, so it has to be opened separately from its event.
    await backend.outcome({ id: STEADY, state: 'open' })
    await backend.event({ code: '699', state: 'open' })
    expect(await lines(STEADY)).toMatchObject([{ EventMarketStatusId: 'open', SelectedOutcome_IsHidden: false }])
  })

  it.each(['Kstrin_Bet_MCS', 'TicketSimulator_MB'])('answers every ticket of several (%s)', async (module) => {
    const { TicketsEventsList } = await backend.call(
      `${module}/ActionGetMultipleTicketEvents_byPrognostics`,
      {
        LocalTicket_PrognosticsList: [
          { LocalTicketId: 9, ...lists(['gone']) },
          { LocalTicketId: 4, ...lists([STEADY], [STEADY]) },
        ],
      },
      { TicketsEventsList: List(LocalTicket_WithPrognostics) },
    )

    // Answers keep the order sent, 9 before 4, and a ticket whose only outcome is unknown still
    // has its entry, with no lines.
    expect(TicketsEventsList).toMatchObject([
      { LocalTicketId: 9, TicketEvents_Str_List: [] },
      { LocalTicketId: 4, TicketEvents_Str_List: [{ IsSelected: false }] },
    ])
  })
})

describe('the QR code', () => {
  const generate = (ids: string[], TicketTypeId: string, { stake = 2, system = '', off = [] as string[] } = {}) =>
    backend.call(
      'GenerateQRCode_Mobile',
      { ...lists(ids, off), TicketTypeId, BaseAmount: stake, MultiBetTypeId: system },
      { ...lineOutputs, QRCode_Binary: Binary, TicketErrorList: List(Text) },
    )

  // Decodes the image as a reader would. jsQR expects four bytes a pixel, and a PNG may hold fewer
  // channels, hence the conversion to sRGB with alpha. If no code is found the result is undefined
  // and the comparison fails.
  async function scan(png: Uint8Array) {
    const { data, info } = await sharp(png)
      .toColourspace('srgb')
      .ensureAlpha()
      .raw()
      .toBuffer({ resolveWithObject: true })
    expect(await sharp(png).metadata()).toMatchObject({ format: 'png', width: 600, height: 600 })
    return jsQR(new Uint8ClampedArray(data), info.width, info.height)?.data
  }

  it('can be scanned and holds the switched-on selections alone', { timeout: 30_000 }, async () => {
    // A closed sale and an unknown outcome would each refuse the bet if switched on. Switched off,
    // they raise no error and appear neither in the lines nor in the code.
    const off = [outcome(81), 'gone']
    const answer = await generate([...onDays(99, 26, 27), ...off], 'combined', { stake: 5, system: 'twoOfThree', off })

    // The fields are a fixed prefix, the programme, the ticket type, the stake, the system and the
    // outcomes. The system is empty although one was sent, because a combined bet has none.
    expect(await scan(answer.QRCode_Binary)).toBe('KESTRIN1|1001|combined|5||O261226990101,O261227990101')
    expect(answer).toMatchObject({
      TicketErrorList: [],
      TicketEvents_Str_List: [{ IsSelected: true }, { IsSelected: true }],
      AllowPhysicalTicket: true,
    })
  })

  it('holds the system of a multiple bet, and more selections than a user can add', { timeout: 30_000 }, async () => {
    const three = onDays(99, 26, 27, 28)
    // Six days at two places give twelve different events, so the rule of one selection per event
    // is not what is tested here.
    const twelve = [...onDays(99, 26, 27, 28, 29, 30, 31), ...onDays(98, 26, 27, 28, 29, 30, 31)]

    expect(await scan((await generate(three, 'multiple', { system: 'twoOfThree' })).QRCode_Binary)).toBe(
      `KESTRIN1|1001|multiple|2|twoOfThree|${three.join()}`,
    )
    expect(await scan((await generate(twelve, 'combined')).QRCode_Binary)).toBe(
      `KESTRIN1|1001|combined|2||${twelve.join()}`,
    )
  })

  const INVALID = 'O bilhete não é válido.'
  // The seventh selection is a second outcome of the event on the 26th. That is allowed here
  // because a simple bet may hold one event twice, unlike a combined one.
  const sevenHigh = [...onDays(91, 26, 27, 28, 29, 30, 31), outcome(91, { code: '02' })]

  // Each case breaks one rule, except the unavailable selections. There, seven ids give five
  // messages: the two unknown ids share one, and so do the two outcomes of event 681. The messages
  // follow the kind of reason and not the ticket, so event 684 is named last though it was sent
  // first. The stake of 3 is not among those offered, and 'Simple' fails because the type is
  // compared with its case.
  it.each<[string, Parameters<typeof generate>, string[]]>([
    ['nothing switched on', [[STEADY], 'combined', { off: [STEADY] }], ['O bilhete não tem prognósticos ativos.']],
    [
      'unavailable selections, each once and by the order of the reasons',
      [[outcome(84), outcome(82), outcome(83), outcome(81), outcome(81, { code: '02' }), 'gone', 'lost'], 'simple'],
      [
        'Um dos prognósticos já não existe. Por favor, elimine-o do seu bilhete.',
        'O evento 681 já não está disponível para apostar.',
        'O evento 683 não está disponível.',
        'O tipo de aposta Resultado final (TR) do evento 682 encontra-se suspenso.',
        'O prognóstico Resultado final (TR) - Marés de Aveiro do evento 684 encontra-se suspenso.',
      ],
    ],
    ['an unknown stake', [[STEADY], 'simple', { stake: 3 }], [INVALID]],
    ['an unknown type', [[STEADY], 'Simple'], [INVALID]],
    ['a multiple bet without a system', [onDays(99, 26, 27, 28), 'multiple'], [INVALID]],
    [
      'one event twice',
      [[STEADY, outcome(99, { market: '02' })], 'combined'],
      ['Só é possível um prognóstico por evento'],
    ],
    ['the wrong system', [onDays(99, 26, 27, 28), 'multiple', { system: 'twoOfFour' }], ['não corresponde ao número']],
    ['a low odd', [[STEADY, outcome(90)], 'simple'], ['apostas simples cuja cota seja inferior a 1,10']],
    ['a low total odd', [onDays(90, 26, 27), 'combined'], ['total de cotas seja inferior a 1,10']],
    ['a high total odd', [onDays(91, 26, 27), 'combined'], ['total de cotas superior a 10.000']],
    ['high winnings', [sevenHigh, 'simple', { stake: 100 }], ['ganhos possíveis']],
    ['high winnings of a system', [onDays(91, 26, 27, 28), 'multiple', { system: 'twoOfThree' }], ['ganhos possíveis']],
  ])('is refused for %s', async (_, bet, reasons) => {
    // A refusal is a normal answer: reasons are listed, and lines, image and paper flag are all
    // emptied.
    expect(await generate(...bet)).toEqual({
      TicketErrorList: reasons.map((reason) => expect.stringContaining(reason)),
      TicketEvents_Str_List: [],
      QRCode_Binary: new Uint8Array(),
      AllowPhysicalTicket: false,
    })
  })

  it('is refused from the very second at which sale closes', async () => {
    // The sale closes at 20:00:00. One second earlier the bet is accepted, and at that very second
    // it is refused. A running clock could slip past the boundary between the two calls.
    await backend.clock({ now: '2026-12-26T19:59:59Z', stopped: true })
    expect((await generate([STEADY], 'simple')).TicketErrorList).toEqual([])

    await backend.clock({ now: '2026-12-26T20:00:00Z', stopped: true })
    expect((await generate([STEADY], 'simple')).TicketErrorList).toEqual([
      'O evento 699 já não está disponível para apostar.',
    ])
  })

  it('says so when no code can hold the bet', async () => {
    // Ten thousand ids of 13 characters with their commas make 139,999 characters, far beyond the
    // few thousand a QR code can hold. This fails the call with a 400 instead of adding to
    // TicketErrorList.
    await expect(generate(Array<string>(10_000).fill(STEADY), 'combined')).rejects.toThrow(/^400 .*too long/)
  })
})

it('pages the stakes', async () => {
  const page = async (StartIndex: number, MaxRecords: number) =>
    (await backend.call('GetBetAmounts', { StartIndex, MaxRecords }, { List: List(BetAmountText) })).List

  // Asking for more rows than there are gives all eight stakes.
  expect((await page(0, 50)).map((stake) => stake.BetAmount.Amount)).toEqual([1, 2, 5, 10, 20, 50, 75, 100])
  // StartIndex counts from 0, so index 5 is the sixth stake, 50, and two records end at 75.
  expect((await page(5, 2)).map((stake) => stake.AmountFormatted)).toEqual(['50 €', '75 €'])
})
