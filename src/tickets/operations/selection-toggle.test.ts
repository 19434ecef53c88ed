/*
 * Tests tapping, switching and settings against a test database, with a simulator that answers the
 * dialogs. The helpers act as the customer: `tap` and `flip` go through the real operations, and
 * `choose` stores settings from a copy of the ticket. Checks look at the returned value, the
 * stored rows, the marks in `chosenOutcomes`, the dialogs and the usage events, since a refused or
 * failed change must leave them consistent.
 */
import { afterEach, beforeEach, describe, expect, test } from 'vitest'
import { db, transaction } from '@/platform/database/database'
import { DatabaseException } from '@/platform/exceptions'
import { useDatabase } from '@/testing/database'
import { chosenOutcomes, Ticket_UpdatePrognostic_OnUI } from '@/tickets/store/outcome-marks'
import { storeSystems } from '@/tickets/store/testing/fixtures'
import { GetLocalTicketById } from '@/tickets/store/ticket-queries'
import { Ticket_ChangeActiveTicket } from './active-ticket'
import { Ticket_UpdatePrognostic_OnUI_Bulk } from './bulk-marks'
import { Ticket_AddNew } from './new-ticket'
import { Ticket_AddSuggestedBet } from './suggested-bet'
import {
  agreeToDialogs,
  choose,
  duringNextDialog,
  flip,
  odd,
  selectedTicket,
  suggestion,
  tap,
  tapAll,
  usageEvents,
} from './testing/customer'
import { expectSoundStore, wholeStore } from './testing/sound-store'
import { Ticket_Delete } from './ticket-deletion'

const database = useDatabase()
/**
 * Filled as dialogs appear. `duringNextDialog` starts a list of its own, so tests that use it
 * can't rely on this one.
 */
let dialogs: string[]

beforeEach(async () => {
  dialogs = agreeToDialogs()
  await storeSystems()
})
// Runs after the refused and failed changes too, not just after the successful ones.
afterEach(expectSoundStore)

const odds = (ids: string) => ids.split(' ').map(odd)

describe('a tap on an odd', () => {
  test('makes the first ticket', async () => {
    expect(await tap(odd('A1'))).toEqual({ Success: true, NewSelectedOutcomesList: '' })
    expect(await wholeStore()).toMatchObject({
      tickets: [{ ProgramId: 7, TicketTypeId: 'simple', BaseAmountId: 1, TotalAmount: 1, OutcomesGlobalId_List: 'A1' }],
      selections: [{ IsActive: true, Event_GlobalId: 'A', EventCode: '101', SelectedOutcome_Code: '1' }],
    })
    expect([dialogs, usageEvents()]).toEqual([[], ['Prognostic_added']])
  })

  test('takes off what the ticket holds, switched on or off, and leaves the ticket', async () => {
    await tapAll(odds('A1 B1 C1'))
    await flip(odd('B1'))
    expect(await tap(odd('B1'))).toEqual({ Success: true, NewSelectedOutcomesList: 'A1,C1' })
    // B1 was already switched off, so its removal leaves the same two active selections and the
    // ticket stays combined.
    expect(await selectedTicket()).toMatchObject({ TicketTypeId: 'combined', CountActivePrognostics: 2 })
    expect(chosenOutcomes.has('B1')).toBe(false)

    await tapAll(odds('A1 C1'))
    expect(await selectedTicket()).toMatchObject({ TicketTypeId: 'simple', OutcomesGlobalId_List: '', TotalAmount: 0 })
    // Only two steps change the type: adding B1 (simple to combined) and removing A1 (back to
    // simple). Taking off the last selection, C1, brings no message.
    expect(dialogs).toEqual([
      expect.stringMatching('^Informação: A modalidade da aposta é alterada para combinada'),
      'Informação: Como só tem um prognóstico, a sua aposta foi alterada para aposta Simples.',
    ])
    expect(usageEvents().filter((name) => name === 'Prognostic_removed')).toHaveLength(3)
  })

  test('moves a multiple ticket from system to system, and out of them', async () => {
    await tapAll(odds('A1 B1 C1'))
    await choose(await selectedTicket(), { TicketTypeId: 'multiple', MultipleBetTypeId: 'twoOfThree', BaseAmountId: 2 })
    await tap(odd('D1'))
    // Four selections taken two at a time give 6 bets, and 6 times the stake of 2 is 12.
    expect(await selectedTicket()).toMatchObject({ MultipleBetTypeId: 'twoOfFour', TotalAmount: 12 })
    await tap(odd('D2'))
    // D2 belongs to the same event as D1. The ticket becomes simple, and five selections at a
    // stake of 2 make 10.
    expect(await selectedTicket()).toMatchObject({ TicketTypeId: 'simple', MultipleBetTypeId: '', TotalAmount: 10 })
  })

  test('is refused for a ninth selection, as is switching one on', async () => {
    await tapAll(odds('A1 B1 C1 D1 E1 F1 G1 H1'))
    await flip(odd('H1'))
    // With H1 off there are seven active selections, so I1 is accepted as the eighth although the
    // ticket then holds nine. The limit is on active selections, which is why both J1 and
    // switching H1 back on are refused below.
    await tap(odd('I1'))
    const before = await wholeStore()

    expect((await tap(odd('J1'))).Success).toBe(false)
    expect(await flip(odd('H1'))).toEqual({ Success: false, OutGlobalId_List_Inactive: '' })
    expect(dialogs.filter((text) => text.startsWith('Atenção: Atingiu o número máximo'))).toHaveLength(2)
    expect(await wholeStore()).toEqual(before)
    expect(chosenOutcomes.has('J1')).toBe(false)
  })

  test('keeps a second tap out', async () => {
    // Neither tap is awaited before the other starts, so the second arrives while the first is
    // still busy and is turned away rather than queued.
    const taps = await Promise.all([tap(odd('A1')), tap(odd('B1'))])
    expect(taps.map(({ Success }) => Success)).toEqual([true, false])
    expect((await selectedTicket()).OutcomesGlobalId_List).toBe('A1')
  })

  test('is marked before anything is written, and unmarked when the writing fails', async () => {
    const markedAtWrite: boolean[] = []
    database.failWrites((statement) => {
      markedAtWrite.push(chosenOutcomes.has('A1'))
      // Lets other writes pass and fails the one for the selection, so that a ticket created
      // earlier in the same transaction has to be rolled back too.
      return statement.includes('LocalTicketPrognostic')
    })
    await expect(tap(odd('A1'))).rejects.toThrow(DatabaseException)
    expect(markedAtWrite[0]).toBe(true)
    // No event is logged because logging comes after the transaction.
    expect([chosenOutcomes.has('A1'), (await wholeStore()).tickets, usageEvents()]).toEqual([false, [], []])

    database.failWrites()
    // Succeeds only if the failed tap has also released the busy flag.
    expect((await tap(odd('A1'))).Success).toBe(true)
  })
})

describe('while the user reads the warning', () => {
  // With A1 on the ticket, adding B1 turns it from simple to combined, which raises the warning
  // that the tests below interrupt.
  beforeEach(() => tap(odd('A1')))

  // The first two cases change which ticket is selected, so the ids differ. In the third, A1 is
  // off, so B1 would be the only active selection and the warning about a combined bet no longer
  // fits.
  test.each([
    ['the ticket is deleted', () => Ticket_Delete(1)],
    ['another ticket like it is selected', () => Ticket_AddSuggestedBet(suggestion(odds('C1')))],
    ['the ticket changes so that the warning is wrong', () => flip(odd('A1'))],
  ])('%s: nothing is stored', async (_, meanwhile) => {
    duringNextDialog(meanwhile)
    expect((await tap(odd('B1'))).Success).toBe(false)
    expect((await wholeStore()).selections.map((row) => row.SelectedOutcome_GlobalId)).not.toContain('B1')
    expect(chosenOutcomes.has('B1')).toBe(false)
  })

  test('the stake changes: both changes are kept', async () => {
    duringNextDialog(async () => choose(await selectedTicket(), { BaseAmountId: 20 }))
    expect((await tap(odd('B1'))).Success).toBe(true)
    // The stake has no part in the comparison of rulings here, and the second ruling reads the
    // ticket anew, so the 20 isn't overwritten with the old stake.
    expect(await selectedTicket()).toMatchObject({ OutcomesGlobalId_List: 'A1,B1', BaseAmountId: 20, TotalAmount: 20 })
  })

  test('a line that is being switched off is removed: it stays removed', async () => {
    await tap(odd('B1'))
    duringNextDialog(() => tap(odd('B1')))
    // The second ruling finds no row for B1. Storing the switch anyway would have put an outcome
    // that is gone on the inactive list.
    expect((await flip(odd('B1'))).Success).toBe(false)
    expect(await selectedTicket()).toMatchObject({ OutcomesGlobalId_List: 'A1', OutGlobalId_List_Inactive: '' })
  })
})

test('selections are switched off and on, and stay on the ticket and marked', async () => {
  await tapAll(odds('A1 B1 C1'))
  await flip(odd('C1'))
  // The inactive list keeps the order of switching, not that of the ticket.
  expect(await flip(odd('A1'))).toEqual({ Success: true, OutGlobalId_List_Inactive: 'C1,A1' })
  expect(await selectedTicket()).toMatchObject({ TicketTypeId: 'simple', CountActivePrognostics: 1 })
  expect(chosenOutcomes.has('A1')).toBe(true)

  expect(await flip(odd('C1'))).toEqual({ Success: true, OutGlobalId_List_Inactive: 'A1' })
  expect(await selectedTicket()).toMatchObject({ TicketTypeId: 'combined', CountTotalPrognostics: 3 })
})

test('settings worked out for outcomes that the ticket no longer has are not stored', async () => {
  await tapAll(odds('A1 B1'))
  const shown = await selectedTicket()
  await tap(odd('B1'))
  // `shown` still lists A1 and B1 while the stored ticket has only A1, so its total was worked out
  // for the wrong bet.
  expect(await choose(shown, { BaseAmountId: 50 })).toBe(false)
  expect(await GetLocalTicketById(shown.Id, db)).toMatchObject({ OutcomesGlobalId_List: 'A1', BaseAmountId: 1 })
})

test('the marks follow the selected ticket, and can be filled anew', async () => {
  await tap(odd('A1'))
  await Ticket_AddNew(7)
  expect(chosenOutcomes.has('A1')).toBe(false)

  // Marks an outcome that is on no ticket, to show that the refill drops stray marks instead of
  // merely adding missing ones.
  Ticket_UpdatePrognostic_OnUI({ IsAdd: true, SelectedOutcome_GlobalId: 'B1' })
  await Ticket_UpdatePrognostic_OnUI_Bulk()
  expect(chosenOutcomes.has('B1')).toBe(false)

  // The refill starts while the selection of ticket 1 is still under way; the marks must end up as
  // those of ticket 1 all the same.
  await Promise.all([transaction((tx) => Ticket_ChangeActiveTicket(1, tx)), Ticket_UpdatePrognostic_OnUI_Bulk()])
  expect(chosenOutcomes.has('A1')).toBe(true)
})
