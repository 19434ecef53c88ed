/*
 * Checks what becomes of invalid tickets when the app resumes or starts. Each test begins with
 * three tickets, the second of which the server will reject. Several tests then let the user act
 * while the reply is on its way, because the verdict is about the tickets as they were sent and
 * may be out of date when it arrives. The result is read through `expectSoundStore`, so the
 * consistency of the tables is checked along with the remaining tickets.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { transaction } from '@/platform/database/database'
import { CommunicationException } from '@/platform/exceptions'
import { Ticket_ChangeActiveTicket } from '@/tickets/operations/active-ticket'
import { Ticket_AddNew } from '@/tickets/operations/new-ticket'
import { GenerateQRCode } from '@/tickets/operations/qr-code-generation'
import { agreeToDialogs, tap, type Odd } from '@/tickets/operations/testing/customer'
import { duringNextReply } from '@/tickets/operations/testing/service'
import { expectSoundStore, wholeStore } from '@/tickets/operations/testing/sound-store'
import { LocalTicket_SyncSingle } from '@/tickets/operations/ticket-refresh'
import { SelectedTicketId_Set } from '@/tickets/store/ticket-variables'
import { paths, sync, useSynchronisedPhone } from './testing/synchronised-phone'

const { database, backend, answerNext } = useSynchronisedPhone()

const select = (id: number) => transaction((tx) => Ticket_ChangeActiveTicket(id, tx))

async function remaining() {
  const { tickets, selectedId } = await expectSoundStore()
  return { ids: tickets.map((ticket) => ticket.Id), selectedId }
}

let withdrawn: Odd

// Three tickets. The second is selected, has a QR code and holds an outcome that has been withdrawn.
beforeEach(async () => {
  agreeToDialogs()
  const [first, second, third] = await backend.oddsAt(2, 2, 2)
  // Each round makes a ticket and taps one outcome into it, so the ids 1, 2 and 3 follow the order
  // of the odds.
  for (const odd of [first, second, third]) {
    await Ticket_AddNew(1001)
    await tap(odd)
  }
  // The QR code is made for the selected ticket, so the second must be selected first. The outcome
  // is withdrawn after that, when the code already exists.
  await select(2)
  expect(await GenerateQRCode()).toMatchObject({ Success: true })
  withdrawn = second
  await backend.outcome({ id: withdrawn.id, state: 'withdrawn' })
})

describe.each(['OnAppResume', 'Splash'] as const)('%s', (unit) => {
  it('deletes an invalid ticket with its QR data, selects the last and closes the gap', async () => {
    await sync(unit)
    expect(await remaining()).toEqual({ ids: [1, 3], selectedId: 3 })
  })

  it('keeps the ticket that the user has selected meanwhile', async () => {
    // The ticket selected at the call was 2, which is deleted. The selection must be read again
    // when the verdict is stored, or it would jump to the last ticket, 3.
    duringNextReply(() => select(1))
    await sync(unit)
    expect(await remaining()).toEqual({ ids: [1, 3], selectedId: 1 })
  })

  it('spares a ticket that the user has mended meanwhile', async () => {
    // Tapping the outcome again takes it off the ticket, so the ticket is no longer the one that
    // the verdict is about.
    duringNextReply(() => tap(withdrawn))
    await sync(unit)
    expect(await remaining()).toEqual({ ids: [1, 2, 3], selectedId: 2 })
  })

  it('spares a ticket that a later refresh has found well', async () => {
    // This refresh begins after the unit's request but is stored before it. The older verdict
    // comes in last and still mustn't win.
    duringNextReply(async () => {
      await backend.outcome({ id: withdrawn.id, state: 'open' })
      await LocalTicket_SyncSingle(2)
    })
    await sync(unit)
    expect(await remaining()).toEqual({ ids: [1, 2, 3], selectedId: 2 })
  })

  it('deletes nothing when the call or the renumbering fails', async () => {
    const before = await wholeStore()

    await backend.endpoint({ path: paths[unit], mode: 'fail', times: 1 })
    await expect(sync(unit)).rejects.toThrow(CommunicationException)
    // Tickets are renumbered after a deletion. When that fails, the deletion has to be undone too,
    // so the store must equal the one before. The failure of the endpoint above was for one
    // request, so this run does get its verdict.
    database.failWrites(/UPDATE "LocalTicket" SET "Order"/)
    await expect(sync(unit)).rejects.toThrow('disk I/O error')

    expect(await expectSoundStore()).toEqual(before)
  })
})

it.each([{ Success: false }, { AtLeastOneInvalidTicket: false }])(
  'only sets the selected ticket from the table on a verdict with %o',
  async (verdict) => {
    // No ticket has the id 77. Finding 2 afterwards shows that the selection was taken from the
    // table, even though this verdict deletes nothing.
    await transaction((tx) => SelectedTicketId_Set(77, tx))
    await answerNext('OnAppResume', { SyncTicket_Out: verdict })
    await sync('OnAppResume')
    expect(await remaining()).toEqual({ ids: [1, 2, 3], selectedId: 2 })
  },
)

it('keeps a ticket whose sale has only closed', async () => {
  // Reopening the outcome leaves the passing of time as the one thing that could count against the
  // ticket: 40 hours later the sale is over, which alone is no reason to delete it.
  await backend.outcome({ id: withdrawn.id, state: 'open' })
  await backend.clock({ forwardMinutes: 40 * 60 })
  await sync('OnAppResume')
  expect(await remaining()).toEqual({ ids: [1, 2, 3], selectedId: 2 })
})
