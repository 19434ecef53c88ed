/*
 * Tests how tickets are added, taken over from a suggestion and deleted, and what happens at the
 * limit of ten, on failing writes and for unknown ids. The tests run the real operations on a test
 * database and back end, then compare results, stored rows and logged usage events. After each
 * test the store must also pass the soundness check, so a test that asserts little still covers
 * numbering, selection and totals.
 */
import { afterEach, beforeEach, describe, expect, test } from 'vitest'
import { transaction } from '@/platform/database/database'
import { CommunicationException } from '@/platform/exceptions'
import { takeStep } from '@/platform/steps'
import { useDatabase } from '@/testing/database'
import { Ticket_ChangeActiveTicket } from './active-ticket'
import { Ticket_AddNew } from './new-ticket'
import { InvalidateQRCode } from './qr-code-removal'
import { Ticket_AddSuggestedBet } from './suggested-bet'
import { agreeToDialogs, choose, flip, odd, selectedTicket, suggestion, tap, usageEvents } from './testing/customer'
import { duringNextReply, paths, useService } from './testing/service'
import { expectSoundStore, wholeStore } from './testing/sound-store'
import { deleteTickets, Ticket_Delete } from './ticket-deletion'
import { LocalTicket_SyncSingle } from './ticket-refresh'

const database = useDatabase()
const service = useService()
beforeEach(() => void agreeToDialogs())
afterEach(expectSoundStore)

/**
 * Relies on ids counting up from 1 in a fresh store: after three additions the ids are 1, 2, 3,
 * and the default selects the last. With an argument Ticket_AddNew sends no request, which the
 * test that counts requests depends on.
 */
async function addTickets(count: number, selectedId = count) {
  for (let added = 0; added < count; added++) await Ticket_AddNew(7)
  await transaction((tx) => Ticket_ChangeActiveTicket(selectedId, tx))
}

describe('a new ticket', () => {
  test("is empty, selected and of the server's current programme", async () => {
    await service.endpoint({ path: paths.programme, mode: 'answer', outputs: { ActiveProgramId: 4711 } })
    // The tap creates the first ticket, hence Order 2 for the new one below.
    await tap(odd('A1'))
    const { IsError, LocalTicketOut } = await Ticket_AddNew()
    expect(IsError).toBe(false)
    expect(LocalTicketOut).toMatchObject({ Order: 2, ProgramId: 4711, TicketTypeId: 'simple', BaseAmountId: 1 })
    expect(await selectedTicket()).toEqual(LocalTicketOut)
    expect(usageEvents()).toContain('Ticket_added')
  })

  test('is not made when the server fails, which nobody hears of who has gone on', async () => {
    await addTickets(1)
    await service.endpoint({ path: paths.programme, mode: 'fail' })
    await expect(Ticket_AddNew()).rejects.toThrow(CommunicationException)
    // The step is taken between the server's answer and its delivery. The same failing endpoint
    // that made the call above throw now ends it quietly, with id 0 and no error.
    duringNextReply(async () => void takeStep())
    expect(await Ticket_AddNew()).toMatchObject({ LocalTicketOut: { Id: 0 }, IsError: false })
    // toMatchObject wants arrays of equal length, so this also says that no second ticket exists.
    expect(await wholeStore()).toMatchObject({ tickets: [{ Id: 1 }], selectedId: 1 })
  })

  test('is refused as the eleventh, also when the tenth came while the server answered', async () => {
    await addTickets(9)
    // With nine tickets stored the call may still begin; the suggestion then takes the tenth place
    // before the reply arrives. The limit therefore has to hold after the answer as well as before
    // the request.
    duringNextReply(() => Ticket_AddSuggestedBet(suggestion([odd('A1')])))
    expect((await Ticket_AddNew()).IsError).toBe(true)

    // Ten tickets are there from the start this time, so the refusal comes without a request: the
    // single one counted below belongs to the first attempt.
    expect((await Ticket_AddNew()).IsError).toBe(true)
    expect(await service.requests()).toHaveLength(1)
    expect(await Ticket_AddSuggestedBet(suggestion([odd('B1')]))).toEqual({ IsError: true, Success: false })
    expect((await selectedTicket()).OutcomesGlobalId_List).toBe('A1')
  })
})

describe('a suggested bet', () => {
  test('becomes a combined ticket of any length, and goes whole', async () => {
    await tap(odd('Z1'))
    // 25 is well above the 8 that Ticket_GetMaxPrognosticsPerTicket allows; a suggestion isn't
    // held to that number.
    const odds = Array.from({ length: 25 }, (_, index) => odd(`A${index}`))
    expect(await Ticket_AddSuggestedBet(suggestion(odds, 10))).toEqual({ IsError: false, Success: true })
    const { tickets, selections } = await expectSoundStore()
    expect(tickets[1]).toMatchObject({ IsSelected: true, TicketTypeId: 'combined', ProgramId: 8, TotalAmount: 10 })
    // One selection from the tap on Z1 and 25 from the suggestion.
    expect(selections).toHaveLength(26)
    expect(selections[1]).toMatchObject({ EventCode: '802', SelectedOutcome_Code: '2', Event_GlobalId: 'A' })
    expect(usageEvents()).toEqual(['Prognostic_added'])

    await Ticket_Delete(2)
    expect((await wholeStore()).selections).toHaveLength(1)
  })

  test('with one outcome twice has it switched and removed as one', async () => {
    await Ticket_AddSuggestedBet(suggestion(['A1', 'B1', 'A1'].map(odd)))
    await flip(odd('A1'))
    // Both rows of A1 went off with one flip, which leaves B1 as the one active row of three. The
    // tap after it removes both rows too, so the list is just B1.
    expect((await expectSoundStore()).tickets).toMatchObject([{ CountActivePrognostics: 1, CountTotalPrognostics: 3 }])
    expect((await tap(odd('A1'))).NewSelectedOutcomesList).toBe('B1')
  })

  // The first case breaks a write within the transaction. The second breaks none: the empty
  // outcome id alone must make the call fail.
  test.each([
    ['a write fails', ['A1', 'B1'], /UPDATE "LocalTicket" SET "Order"/],
    ['it lacks an outcome', ['A1', ''], undefined],
  ])('leaves nothing behind when %s', async (_, ids, failing) => {
    await tap(odd('Z1'))
    const before = await wholeStore()
    database.failWrites(failing)
    // IsError stays false here; it is true when the limit of tickets refuses the suggestion.
    expect(await Ticket_AddSuggestedBet(suggestion(ids.map(odd)))).toEqual({ IsError: false, Success: false })
    expect(await wholeStore()).toEqual(before)
  })
})

describe('deleting', () => {
  // The neighbour is what Ticket_Delete returns: the ticket before the deleted one, or the one
  // after it if there is none before. It is 0 when the deleted ticket wasn't selected or was the
  // last one left, so in the third case 2 stays selected although 0 is returned.
  test.each([
    { count: 3, selected: 2, deleted: 2, neighbour: 1, then: 1 },
    { count: 3, selected: 1, deleted: 1, neighbour: 2, then: 2 },
    { count: 3, selected: 2, deleted: 1, neighbour: 0, then: 2 },
    { count: 1, selected: 1, deleted: 1, neighbour: 0, then: 0 },
  ])(
    '$deleted of $count with $selected selected leaves $then selected',
    async ({ count, selected, deleted, ...after }) => {
      await addTickets(count, selected)
      expect(await Ticket_Delete(deleted)).toBe(after.neighbour)
      const { tickets, selectedId } = await wholeStore()
      expect([tickets.length, selectedId]).toEqual([count - 1, after.then])
      expect(usageEvents().at(-1)).toBe('Ticket_removed')
    },
  )

  // No neighbour is chosen on this path; repairSelection decides. Without 2 and 4 the selection
  // goes to 3, the last one left, while a selected ticket that survives keeps it.
  test.each([
    { deleted: [2, 4], then: 3 },
    { deleted: [1, 3], then: 2 },
  ])('$deleted of four for the server, with 2 selected, leaves $then selected', async ({ deleted, then }) => {
    await addTickets(4, 2)
    await transaction((tx) => deleteTickets(deleted, tx))
    expect((await wholeStore()).selectedId).toBe(then)
  })

  test('is undone whole when its last write fails', async () => {
    await addTickets(3, 1)
    await tap(odd('A1'))
    const before = await wholeStore()
    // Renumbering comes after the deletion, and tickets 2 and 3 must move up to 1 and 2, so this
    // write is certain to be tried once rows are already gone.
    database.failWrites(/SET "Order"/)
    await expect(Ticket_Delete(1)).rejects.toThrow()
    expect(await wholeStore()).toEqual(before)
  })
})

test('for an id without a row nothing is asked, written or selected', async () => {
  await tap(odd('A1'))
  const before = await wholeStore()
  await transaction((tx) => Ticket_ChangeActiveTicket(9, tx))
  await transaction((tx) => InvalidateQRCode(9, tx))
  expect(await choose(await selectedTicket(), { Id: 9 })).toBe(false)
  expect((await flip(odd('A1'), 9)).Success).toBe(false)
  expect((await LocalTicket_SyncSingle(9)).Success).toBe(false)
  // One comparison covers both promises: the store is as before, and the list of requests is
  // empty.
  expect([await wholeStore(), await service.requests()]).toEqual([before, []])
})
