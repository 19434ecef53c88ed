/*
 * Tests how a QR code is made and lost, on a real database in memory and a development server.
 * Each test starts from one ticket with three selections and ends with a check that the store is
 * sound. Changes in the middle of an operation are brought about by callbacks that run while a
 * reply or a dialog is pending. The failure tests compare the whole store before and after, so
 * that a half-finished write shows up.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { transaction } from '@/platform/database/database'
import { setNow } from '@/platform/time/clock'
import { NO_INSTANT, type Instant } from '@/platform/time/instant'
import { useDatabase } from '@/testing/database'
import { simulator } from '@/testing/simulator'
import { openLine, storeSystems } from '@/tickets/store/testing/fixtures'
import { Ticket_AddNew } from './new-ticket'
import { GenerateQRCode } from './qr-code-generation'
import { InvalidateQRCode } from './qr-code-removal'
import {
  agreeToDialogs,
  choose,
  duringNextDialog,
  flip,
  selectedTicket,
  tap,
  tapAll,
  type Odd,
} from './testing/customer'
import { duringNextReply, MORNING, paths, useService } from './testing/service'
import { expectSoundStore, wholeStore } from './testing/sound-store'
import { Ticket_Delete } from './ticket-deletion'

const database = useDatabase()
const service = useService()
let a: Odd, b: Odd, c: Odd, spare: Odd

beforeEach(async () => {
  agreeToDialogs()
  await storeSystems()
  ;[a, b, c, spare] = await service.oddsAt(1.7, 2.45, 3, 2)
  // `spare` is left untapped, so that tests can add it as a fourth selection.
  await tapAll([a, b, c])
})
afterEach(expectSoundStore)

const hasQRCode = async () => (await selectedTicket()).IsQRCodeGenerated
const change = async (settings: Parameters<typeof choose>[1]) => choose(await selectedTicket(), settings)

describe('making a QR code', () => {
  test('stores picture, lines and winnings of the switched-on selections, and changes no other column', async () => {
    await flip(c)
    await change({ BaseAmountId: 2 })
    const before = await selectedTicket()
    // The clock moves on while the server answers; the times expected below are still those from
    // before the call.
    duringNextReply(async () => setNow('2026-12-26T08:00:09Z' as Instant))

    expect(await GenerateQRCode()).toEqual({
      LocalTicketId: before.Id,
      Success: true,
      TicketErrorList: [],
      ErrorKind: '',
      ErrorMessage: '',
    })
    const { tickets, pictures, qrLines } = await wholeStore()
    expect(tickets).toEqual([
      {
        ...before,
        IsQRCodeGenerated: true,
        PotencialEarnings: 8.34,
        QRCodeGenerationDateTime: MORNING,
        LastSyncedDatetime: MORNING,
        ExpirationDateTime: expect.stringMatching('^2026-12'),
        AllowPhysicalTicket: true,
      },
    ])
    // A PNG file has the letters of its name in bytes 1 to 3, after a first byte that is not text.
    expect(new TextDecoder().decode(pictures[0]?.QRCodeBinary.slice(1, 4))).toBe('PNG')
    // The key of a line joins the ticket's id, here 1, and the outcome's id. There is no line for
    // c.
    expect(qrLines.map((line) => [line.QRcodePrognosticId, line.SelectedOutcome_Price])).toEqual([
      [`1_${a.id}`, 1.7],
      [`1_${b.id}`, 2.45],
    ])
  })

  test('of a multiple ticket goes by its system, and lasts until the first sale closes; an empty reason is none', async () => {
    await change({ TicketTypeId: 'multiple', MultipleBetTypeId: 'twoOfThree', BaseAmountId: 2 })
    const line = ({ id }: Odd, SelectedOutcome_Price: number, time: string) =>
      openLine({
        SelectedOutcome_GlobalId: id,
        SelectedOutcome_Price,
        Event_RetailSaleCloseDateTime: `2026-12-26T${time}:00Z` as Instant,
      })
    // The earliest close is that of the middle line, so taking the first or the last one would
    // fail.
    const TicketEvents_Str_List = [line(a, 1.5, '21:00'), line(b, 2, '19:30'), line(c, 3, '20:00')]
    await service.endpoint({
      path: paths.qrCode,
      mode: 'answer',
      outputs: { TicketEvents_Str_List, TicketErrorList: [''] },
    })
    await GenerateQRCode()
    // The pairs give 1.5 × 2 = 3, 1.5 × 3 = 4.5 and 2 × 3 = 6, together 13.5; at a stake of 2 for
    // each pair that makes 27.
    expect(await selectedTicket()).toMatchObject({ PotencialEarnings: 27, ExpirationDateTime: '2026-12-26T19:30:00Z' })
  })

  const answer = (outputs: Record<string, unknown>) => service.endpoint({ path: paths.qrCode, mode: 'answer', outputs })
  const communication = { ErrorKind: 'ComunicationException' }

  test.each([
    [
      'the server refuses',
      () => service.outcome({ id: a.id, state: 'suspended' }),
      { ErrorKind: '', TicketErrorList: [expect.stringContaining('encontra-se suspenso')] },
    ],
    ['the server fails', () => service.endpoint({ path: paths.qrCode, mode: 'fail' }), communication],
    ['the reply has no picture', () => answer({ QRCode_Binary: '' }), communication],
    ['the reply has the lines of another bet', () => answer({ TicketEvents_Str_List: [openLine()] }), communication],
    [
      'the last write fails',
      () => database.failWrites(/INTO "LocalTicketQRCode" /),
      { ErrorKind: 'DatabaseException' },
    ],
  ])('again leaves the older one when %s', async (_, spoil, reason) => {
    await GenerateQRCode()
    const before = await wholeStore()
    // The price moves between the two attempts, so lines written by the second one would differ
    // from the stored ones.
    await service.outcome({ id: b.id, price: 5 })
    await spoil()
    const traces = vi.spyOn(console, 'debug').mockReturnValue()
    expect(await GenerateQRCode()).toMatchObject({ Success: false, ...reason })
    const trace = expect.stringMatching(/^\[GenerateQRCode.GenerateQRCode] .+ \(\w+Exception\)$/)
    // A refusal by the server is an ordinary answer and leaves no trace; every other failure
    // leaves exactly one.
    expect(traces.mock.calls).toEqual(reason.ErrorKind ? [[trace]] : [])
    expect(await wholeStore()).toEqual(before)
  })

  test.each([
    ['a selection is added', () => tap(spare)],
    ['a selection is switched off', () => flip(c)],
    ['the stake changes', () => change({ BaseAmountId: 5 })],
    ['the type changes', () => change({ TicketTypeId: 'simple' })],
    ['the ticket is deleted', () => Ticket_Delete(1)],
  ])('stores nothing when %s while the server answers', async (_, meanwhile) => {
    duringNextReply(meanwhile)
    // A changed ticket and a deleted one both end in a plain `Error` in `storeQRCode`, hence the
    // general kind.
    expect(await GenerateQRCode()).toMatchObject({ Success: false, ErrorKind: 'GeneralException' })
    expect((await wholeStore()).pictures).toEqual([])
  })

  test('does not take the selection back from a ticket that was added meanwhile', async () => {
    // The added ticket gets id 2 and the selection, while the code still goes to ticket 1, whose
    // id was read before the call.
    duringNextReply(() => Ticket_AddNew(7))
    expect(await GenerateQRCode()).toMatchObject({ Success: true, LocalTicketId: 1 })
    expect(await wholeStore()).toMatchObject({ pictures: [{ Id: 1 }], selectedId: 2 })
  })

  test('is not undone unasked by a tap whose warning is still open', async () => {
    await tap(c)
    // No code exists when the tap begins, so agreeing to its dialog is no consent to losing one.
    // The tap has to fail although the user says yes.
    duringNextDialog(GenerateQRCode)
    expect((await tap(b)).Success).toBe(false)
    expect(await hasQRCode()).toBe(true)
  })
})

describe('a QR code', () => {
  // The outer hook runs first, so the code is made for the ticket with all three selections.
  beforeEach(GenerateQRCode)

  test('is asked about before a tap, and stays if the user says no', async () => {
    const before = await wholeStore()
    simulator.answerDialogs(() => false)
    expect((await tap(spare)).Success).toBe(false)
    expect(await wholeStore()).toEqual(before)

    // Replaces the refusal set above and collects the text of each dialog from here on.
    const dialogs = agreeToDialogs()
    await tap(c, 'Ao remover um prognóstico')
    expect(dialogs).toEqual([
      'Confirmar Operação: Ao remover um prognóstico, invalida o QRCode existente. Pretende prosseguir?',
    ])
  })

  test.each([
    ['a selection that is added', () => tap(spare)],
    ['a selection that is removed', () => tap(c)],
    ['a selection that is switched off', () => flip(c)],
    ['another stake', () => change({ BaseAmountId: 5 })],
    ['its invalidation', () => transaction((tx) => InvalidateQRCode(1, tx))],
  ])('goes with %s, or neither happens', async (_, act) => {
    const before = await wholeStore()
    // Lets the removal of the picture fail. The store must then equal its earlier state, which
    // holds only if the action and the loss of the code share a transaction.
    database.failWrites(/DELETE FROM "LocalTicketQRCode" /)
    await expect(act()).rejects.toThrow()
    expect(await wholeStore()).toEqual(before)

    // The same action runs again once writes succeed, so the failed attempt must not have left
    // anything that blocks it.
    database.failWrites()
    await act()
    expect(await selectedTicket()).toMatchObject({
      IsQRCodeGenerated: false,
      QRCodeGenerationDateTime: NO_INSTANT,
      LastSyncedDatetime: NO_INSTANT,
      AllowPhysicalTicket: true,
    })
  })

  test('stays when the same settings are stored again', async () => {
    // The first value is the result of the change: storing nothing new still counts as done.
    expect([await change({}), await hasQRCode()]).toEqual([true, true])
  })
})
