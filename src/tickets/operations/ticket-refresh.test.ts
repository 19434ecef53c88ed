/*
 * Tests what a refresh does to a ticket and its QR code when odds, outcome states or the clock
 * change, when replies are damaged, and when the user acts while a reply is under way. Each test
 * starts with one ticket of three selections and a generated QR code, then alters the back end and
 * refreshes. The store must be sound after each test, whatever the refresh reported.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { setNow } from '@/platform/time/clock'
import { addMinutes } from '@/platform/time/instant'
import { useDatabase } from '@/testing/database'
import { GenerateQRCode } from './qr-code-generation'
import { Ticket_AddSuggestedBet } from './suggested-bet'
import { agreeToDialogs, flip, selectedTicket, suggestion, tap, tapAll, type Odd } from './testing/customer'
import { duringNextReply, paths, useService } from './testing/service'
import { expectSoundStore, wholeStore } from './testing/sound-store'
import { Ticket_Delete } from './ticket-deletion'
import { LocalTicket_SyncMultiple, LocalTicket_SyncSingle } from './ticket-refresh'

const database = useDatabase()
const service = useService()
let a: Odd, b: Odd, c: Odd, spare: Odd

beforeEach(async () => {
  agreeToDialogs()
  ;[a, b, c, spare] = await service.oddsAt(1.7, 2.45, 3, 2)
  await tapAll([a, b, c])
  // The QR code made next covers a and b alone, with a total odd of 1.7 × 2.45 = 4.165, while c
  // stays on the ticket switched off.
  await flip(c)
  await GenerateQRCode()
})
afterEach(expectSoundStore)

const withdraw = ({ id }: Odd) => service.outcome({ id, state: 'withdrawn' })
/**
 * The usual result for ticket 1, which is the only one in most setups and therefore selected.
 */
const kept = { Success: true, WasTicketDeleted: false, IsSelected: true }

test("a QR code gets the fresh odds; the ticket's row and a switched-off suspension don't matter", async () => {
  const before = await selectedTicket()
  await service.outcome({ id: a.id, price: 1.95 })
  await service.outcome({ id: c.id, state: 'suspended' })
  expect(await LocalTicket_SyncSingle(1)).toEqual(kept)
  const { tickets, qrLines } = await wholeStore()
  expect(tickets).toEqual([before])
  // Two lines, for a and b: c has none because it is switched off, which is also why its
  // suspension changes nothing.
  expect(qrLines.map((line) => line.SelectedOutcome_Price)).toEqual([1.95, 2.45])
})

// The price of 5000 is below the limit of 10,000 by itself, but with b it makes 5000 × 2.45 =
// 12,250. For the closed sale just the phone's clock moves, to one minute after the stored
// expiration.
test.each([
  ['an outcome is suspended', () => service.outcome({ id: a.id, state: 'suspended' })],
  ['the total odd has grown too high', () => service.outcome({ id: a.id, price: 5000 })],
  ['the sale has closed', async () => setNow(addMinutes((await selectedTicket()).ExpirationDateTime, 1))],
])('the QR code goes and the ticket stays when %s', async (_, spoil) => {
  await spoil()
  expect(await LocalTicket_SyncSingle(1)).toEqual(kept)
  // The suspended or too dear selections are kept: all three rows are still there.
  expect(await selectedTicket()).toMatchObject({ IsQRCodeGenerated: false, CountTotalPrognostics: 3 })
})

test('a ticket goes with a withdrawn outcome, even a switched-off one', async () => {
  await withdraw(c)
  // IsSelected tells how the ticket stood before it was deleted.
  expect(await LocalTicket_SyncSingle(1)).toEqual({ ...kept, WasTicketDeleted: true })
  expect((await wholeStore()).tickets).toEqual([])
})

test('of several tickets those with a withdrawn outcome go, and the last one left is selected', async () => {
  // Ticket 1 holds a, b and c; the new tickets 2, 3 and 4 hold b, spare and a. Each new one is
  // selected as it comes, so 4 is selected when a is withdrawn. Tickets 1 and 4 then go, and the
  // selection falls to 3.
  for (const odds of [[b], [spare], [a]]) await Ticket_AddSuggestedBet(suggestion(odds))
  await withdraw(a)
  expect(await LocalTicket_SyncMultiple()).toEqual({
    Success: true,
    LocalTickets_SyncList: [
      { LocalTicketId: 1, WasTicketDeleted: true, IsSelected: false },
      { LocalTicketId: 2, WasTicketDeleted: false, IsSelected: false },
      { LocalTicketId: 3, WasTicketDeleted: false, IsSelected: false },
      { LocalTicketId: 4, WasTicketDeleted: true, IsSelected: true },
    ],
  })
  expect(await wholeStore()).toMatchObject({ tickets: [{ Id: 2 }, { Id: 3 }], selectedId: 3 })
})

/**
 * An answer for ticket 1 with the given lines; without arguments its list is empty.
 */
const lines = (...TicketEvents_Str_List: unknown[]) => ({ LocalTicketId: 1, TicketEvents_Str_List })

test.each([
  ['fails', { mode: 'fail' }],
  ['is no JSON', { mode: 'broken' }],
  ['holds no ticket', { mode: 'empty' }],
  ['holds only a ticket that was not asked for', { ...lines(), LocalTicketId: 9 }],
  ['lacks its lines', { LocalTicketId: 1 }],
  ['holds a line that is null', lines(null)],
  ['holds a line without its outcome', lines({ EventCode: '101' })],
] as const)('nothing is judged when the reply %s', async (_, reply) => {
  const before = await wholeStore()
  // Replies with a mode replace the endpoint's whole behaviour. The others are wrapped as the one
  // entry of an otherwise proper answer.
  const fault = 'mode' in reply ? reply : ({ mode: 'answer', outputs: { TicketsEventsList: [reply] } } as const)
  await service.endpoint({ path: paths.allTickets, ...fault })
  // A call that throws and an answer that is passed over end alike: no success and no ticket in
  // the list.
  expect(await LocalTicket_SyncMultiple()).toEqual({ Success: false, LocalTickets_SyncList: [] })
  expect(await wholeStore()).toEqual(before)
})

// A missing line would otherwise pass for a withdrawn outcome and cost the user the ticket.
test.each([
  ['that came', { mode: 'empty' }],
  ['that are whole', { mode: 'answer', outputs: { TicketEvents_Str_List: [null] } }],
] as const)('only lines %s can say that one is gone', async (_, fault) => {
  const before = await wholeStore()
  await service.endpoint({ path: paths.oneTicket, ...fault })
  expect(await LocalTicket_SyncSingle(1)).toMatchObject({ Success: false, WasTicketDeleted: false })
  expect(await wholeStore()).toEqual(before)
})

test('a deletion that cannot be written is reported as a failure, not as a deletion', async () => {
  await withdraw(a)
  // The deletion has begun when this write fails. That the ticket still has its QR code below
  // shows that the rest was undone.
  database.failWrites(/DELETE FROM "LocalTicketQRCode" /)
  expect(await LocalTicket_SyncMultiple()).toMatchObject({
    Success: false,
    LocalTickets_SyncList: [{ WasTicketDeleted: false }],
  })
  expect((await selectedTicket()).IsQRCodeGenerated).toBe(true)
})

test('a selection that was added while the server answered is not taken for a withdrawn one', async () => {
  // The request named three selections, so the reply has no line for the fourth. Its absence must
  // be judged against the ticket as it was asked about, not as it is now.
  duringNextReply(() => tap(spare))
  expect(await LocalTicket_SyncSingle(1)).toEqual(kept)
  expect(await selectedTicket()).toMatchObject({ CountTotalPrognostics: 4, IsQRCodeGenerated: false })
})

test('a withdrawn outcome that the user removed meanwhile does not cost him the ticket', async () => {
  await withdraw(c)
  duringNextReply(() => tap(c))
  expect(await LocalTicket_SyncSingle(1)).toEqual(kept)
})

test('a ticket that was deleted meanwhile gets no lines', async () => {
  // Storing the lines of the late reply would leave QR lines without a ticket.
  duringNextReply(() => Ticket_Delete(1))
  expect(await LocalTicket_SyncSingle(1)).toMatchObject({ Success: false, WasTicketDeleted: false })
  expect((await wholeStore()).qrLines).toEqual([])
})

test.each([
  ['suspended', 'a refresh', () => LocalTicket_SyncSingle(1)],
  ['withdrawn', 'a refresh', () => LocalTicket_SyncSingle(1)],
  ['suspended', 'a new QR code', GenerateQRCode],
  ['withdrawn', 'a new QR code', GenerateQRCode],
] as const)(
  'a late reply from when an outcome was %s does not overrule %s that was asked for later',
  async (state, _, ask) => {
    await service.outcome({ id: a.id, state })
    // The first reply is fixed while the outcome is still suspended or withdrawn. The outcome then
    // reopens, and the second request is asked and answered before the first reply is delivered.
    // duringNextReply has restored fetch by then, so the inner call goes straight through. The
    // older reply must not remove the ticket or its QR code.
    duringNextReply(async () => {
      await service.outcome({ id: a.id, state: 'open' })
      await ask()
    })
    expect(await LocalTicket_SyncMultiple()).toMatchObject({ LocalTickets_SyncList: [{ WasTicketDeleted: false }] })
    expect((await selectedTicket()).IsQRCodeGenerated).toBe(true)
  },
)
