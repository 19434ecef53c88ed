/*
 * Runs the ticket store against a test database: what is written comes back unchanged, the
 * selection is repaired to one ticket, and a faulty catalogue leaves nothing behind. Writes go
 * through `transaction` and reads through `db`, so the checks see committed rows.
 */
import { expect, test } from 'vitest'
import { LocalMultipleBetType } from '@/betting/model/multiple-bet-type'
import { db, transaction } from '@/platform/database/database'
import { NO_INSTANT, type Instant } from '@/platform/time/instant'
import { useDatabase } from '@/testing/database'
import { useZone } from '@/testing/zone'
import { GetLocalMultipleBetTypes, LocalMultipleBetType_CreateOrUpdateAll } from './bet-types'
import { qrLinesOf, replaceQRLines } from './qr-code-rows'
import { repairSelection } from './selected-ticket'
import { openLine, systems } from './testing/fixtures'
import { GetLocalTicketById, GetLocalTickets } from './ticket-queries'
import { LocalTicket } from './ticket-tables'
import { SelectedTicketId_Get, SelectedTicketId_Set } from './ticket-variables'
import { LocalTicket_CreateOrUpdate, LocalTicket_CreateOrUpdateAll } from './ticket-writes'

const database = useDatabase()

test.each(['Europe/Lisbon', 'Atlantic/Azores', 'America/Sao_Paulo'])(
  'in %s long ids, odd names and the empty date come back as they were stored',
  async (zone) => {
    await useZone(zone)
    // Twelve ids of 50 characters and eleven commas make a list of 611 characters on the ticket.
    const outcomes = Array.from({ length: 12 }, (_, index) => `O${index}`.padEnd(50, 'x'))
    const ticket = LocalTicket({ ProgramId: 7, OutcomesGlobalId_List: outcomes.join(','), TotalAmount: 99_999.99 })
    const lines = outcomes.map((SelectedOutcome_GlobalId, index) =>
      openLine({
        SelectedOutcome_GlobalId,
        EventCode: String(900 - index),
        Event_StartDateTime: index < 6 ? ('2026-03-29T01:30:00Z' as Instant) : NO_INSTANT,
        Event_RetailSaleCloseDateTime: NO_INSTANT,
        ActiveProgramId: 7,
        HomeOpp: `D'Ouro, "B"; --`,
        SelectedOutcome_Price: 1.005,
        description: 'Ação '.repeat(200),
      }),
    )
    const Id = await transaction((tx) => LocalTicket_CreateOrUpdate(ticket, tx))
    await transaction((tx) => replaceQRLines(Id, lines, tx))
    // Reopening between the write and the reads makes the test cover what was really stored.
    await database.reopen()

    expect(await GetLocalTicketById(Id, db)).toEqual({ ...ticket, Id, ExpirationDateTime: NO_INSTANT })
    // Lines come back in the reverse of storing: code 889 first, 900 last. The undated ones,
    // indexes 6 to 11, thus precede the dated ones.
    expect(await qrLinesOf({ ...ticket, Id }, db)).toEqual([...lines].reverse())
  },
)

// The tickets are stored last first: their ids are 1, 2, 3 and their orders 3, 2, 1.
test.each([
  { flagged: [], variable: 9, selected: 1 },
  { flagged: [3], variable: 2, selected: 3 },
  { flagged: [1, 2, 3], variable: 2, selected: 2 },
  { flagged: [2, 3], variable: 0, selected: 2 },
])(
  'flags on $flagged and the variable at $variable are repaired to $selected',
  async ({ flagged, variable, selected }) => {
    // `IsSelected` defaults to true, so it is given for every ticket; left out, all three would be
    // flagged.
    const tickets = [1, 2, 3].map((id) => LocalTicket({ Order: 4 - id, IsSelected: flagged.includes(id) }))
    await transaction(async (tx) => {
      await LocalTicket_CreateOrUpdateAll(tickets, tx)
      await SelectedTicketId_Set(variable, tx)
      // A flag outweighs the variable, which only chooses among flagged tickets. With 2 and 3
      // flagged and the variable at 0, ticket 2 stays, although ticket 3 has the lower `Order`.
      await repairSelection(tx)
    })
    // The array must match in length too, so this also proves that no second ticket is flagged.
    expect((await GetLocalTickets(db)).filter((ticket) => ticket.IsSelected)).toMatchObject([{ Id: selected }])
    expect(SelectedTicketId_Get()).toBe(selected)
  },
)

test('a catalogue with a row without an id is refused whole', async () => {
  // The row without an id comes after the valid systems, so an empty table afterwards shows that
  // those were not kept either.
  const storing = transaction((tx) => LocalMultipleBetType_CreateOrUpdateAll([...systems, LocalMultipleBetType()], tx))
  await expect(storing).rejects.toThrow('no id')
  expect(await GetLocalMultipleBetTypes(db)).toEqual([])
})
