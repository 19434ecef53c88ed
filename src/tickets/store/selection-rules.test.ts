/*
 * Runs Ticket_Validate against a real table of lines for many small tickets. Each case names the
 * outcomes that are on and off and one change, and validate turns these words into stored lines
 * and a ticket record. The verdict is then compared in full, with warnings recognised by a
 * fragment of their text.
 */
import { beforeEach, expect, test } from 'vitest'
import { db, transaction } from '@/platform/database/database'
import { useDatabase } from '@/testing/database'
import { Ticket_Validate } from './selection-rules'
import { storeSystems } from './testing/fixtures'
import { LocalTicket, LocalTicketPrognostic } from './ticket-tables'
import { LocalTicketPrognostic_CreateOrUpdateAll } from './ticket-writes'

useDatabase()
beforeEach(storeSystems)

/**
 * Splitting an empty string gives one empty word, which the filter removes.
 */
const ids = (words: string) => words.split(' ').filter(Boolean)

/** An outcome's first letter is its event; "+" adds or switches on, "-" removes or switches off. */
async function validate(TicketTypeId: string, on: string, off: string, change: string) {
  const row = (id: string, LocalTicketId: number) =>
    LocalTicketPrognostic({
      LocalTicketId,
      Event_GlobalId: id[0],
      SelectedOutcome_GlobalId: id,
      IsActive: !ids(off).includes(id),
    })
  // Z1 lies on another ticket, so adding Z2 to ticket 1 must not count as a second outcome of the
  // same event.
  const rows = [...ids(`${on} ${off}`).map((id) => row(id, 1)), row('Z1', 2)]
  await transaction((tx) => LocalTicketPrognostic_CreateOrUpdateAll(rows, tx))
  // Without a type the record has id 0, which stands for a ticket that is still to be made. The
  // count and the list of inactive ids are set by hand to agree with the rows above.
  const ticket = LocalTicket({
    Id: TicketTypeId ? 1 : 0,
    TicketTypeId,
    CountActivePrognostics: ids(on).length,
    OutGlobalId_List_Inactive: ids(off).join(','),
  })
  const SelectedOutcome_GlobalId = change.slice(1)
  const IsToAdd = change.startsWith('+')
  return Ticket_Validate(
    { LocalTicket_selected: ticket, IsToAdd, Event_GlobalId: change.charAt(1), SelectedOutcome_GlobalId },
    db,
  )
}

const second = 'ao acrescentar um segundo prognóstico'
const sameEvent = '2 prognósticos no mesmo eventos'
const noSystem = 'de aposta múltipla para aposta combinada'
const oneLeft = 'Como só tem um prognóstico'

// "B12" is off while "B1" is removed, which shows that ids in the list are compared whole. In the
// case with A1 and A2 both off, switching A1 on is no conflict, as A2 stays off. Going from five
// lines to six must end in a combined bet, although storeSystems also stores a system for six.
test.each([
  ['', '', '', '+A1', 'simple', '', ''],
  ['simple', 'A1', '', '+A2', 'simple', '', ''],
  ['simple', 'A1', '', '+B1', 'combined', '', second],
  ['simple', 'A1', '', '+Z2', 'combined', '', second],
  ['simple', 'A1', 'B1', '+B1', 'combined', '', second],
  ['simple', 'A1 B1', '', '+C1', 'simple', '', ''],
  ['simple', 'A1 B1', '', '-A1', 'simple', '', ''],
  ['simple', 'A1 B1 C1 D1 E1 F1 G1', 'H1 I1', '+J1', 'simple', '', ''],
  ['combined', 'A1 B1', '', '+C1', 'combined', '', ''],
  ['combined', 'A1 B1', 'C1', '+C2', 'simple', '', sameEvent],
  ['combined', 'B1 C1', 'A1 A2', '+A1', 'combined', '', ''],
  ['combined', 'A2 B1', 'A1', '+A1', 'simple', '', sameEvent],
  ['simple', 'B1', 'A1 A2', '+A1', 'combined', '', second],
  ['combined', 'A1 B1', '', '-B1', 'simple', '', oneLeft],
  ['combined', 'A1 B1', 'C1', '-C1', 'combined', '', ''],
  ['combined', 'A1 B1', 'B12', '-B1', 'simple', '', oneLeft],
  ['combined', 'A1 B1 C1 D1 E1 F1 G1 H1', '', '-A1', 'combined', '', ''],
  ['multiple', 'A1 B1 C1', '', '+D1', 'multiple', 'twoOfFour', ''],
  ['multiple', 'A1 B1 C1', '', '+A2', 'simple', '', sameEvent],
  ['multiple', 'A1 B1 C1 D1', '', '-D1', 'multiple', 'twoOfThree', ''],
  ['multiple', 'A1 B1 C1', '', '-C1', 'combined', '', noSystem],
  ['multiple', 'A1 B1 C1 D1 E1', '', '+F1', 'combined', '', noSystem],
  ['multiple', 'A1 B1 C1', 'D1', '-D1', 'multiple', '', ''],
])('%s with "%s" on and "%s" off, %s: %s %s', async (type, on, off, change, newType, system, warning) => {
  // With no warning the expression yields the empty string itself, so the text must then be
  // exactly empty.
  expect(await validate(type, on, off, change)).toEqual({
    Success: true,
    ErrrorMSG: '',
    HasWarnings: warning !== '',
    WarningMSG: warning && expect.stringContaining(warning),
    TicketTypeId_New: newType,
    MultipleBetTypeId_New: system,
    IsInactivePrognostic: ids(off).includes(change.slice(1)),
  })
})

// Eight lines are on, which is the limit. The earlier case with seven on and two off still accepts
// a new one, so lines that are off don't fill the ticket.
test('a ninth selection is refused, also one that is only switched on again', async () => {
  expect(await validate('combined', 'A1 B1 C1 D1 E1 F1 G1 H1', 'I1', '+I1')).toMatchObject({
    Success: false,
    ErrrorMSG: expect.stringContaining('Atingiu o número máximo de prognósticos'),
    TicketTypeId_New: '',
    IsInactivePrognostic: true,
  })
})
