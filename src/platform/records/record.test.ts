/*
 * Pins down what a record makes of values from outside: which forms it accepts, what it puts in
 * place of missing ones and how it names the place of a wrong one. The tests share `Sample`, which
 * has scalar fields, an inner record and a list of records, so that defaults and paths are tried
 * at depth too.
 */
import { expect, test } from 'vitest'
import { Binary, Bool, DateOnly, DateTime, Decimal, Integer, List, LongInteger, Text, Time } from './kinds'
import { record } from './record'
import { toWire } from './wire'

const Line = record({ Name: Text, Price: Decimal })
const Sample = record({
  IsOn: Bool.withDefault(true),
  Order: Integer,
  Id: LongInteger,
  At: DateTime,
  On: DateOnly,
  From: Time,
  Image: Binary,
  First: Line,
  Lines: List(Line),
})

test('new records share no list and no inner record', () => {
  const changed = Sample()
  changed.Lines.push(Line())
  changed.First.Name = 'Porto'
  expect(Sample()).toMatchObject({ Lines: [], First: { Name: '' } })
})

test('a missing name takes its default and an unknown one is ignored', () => {
  expect(Sample.read({ Order: 3, Lines: [{ Price: 1.85, Other: 1 }], Unknown: true })).toEqual(
    Sample({ IsOn: true, Order: 3, Lines: [{ Name: '', Price: 1.85 }] }),
  )
})

test('a record comes back from the wire as it went', () => {
  // The largest safe integer must survive JSON as a number, and the image is long enough to be
  // encoded in several pieces.
  const sent = Sample({ IsOn: false, Id: 2 ** 53 - 1, Image: Uint8Array.from({ length: 200_000 }, (_, i) => i) })
  expect(Sample.read(JSON.parse(toWire(sent)))).toEqual(sent)
})

// Text without a zone is read as the service's time, an hour ahead of UTC in June: 10:00 becomes
// 09:00Z, and 23:00Z on the 13th belongs to the 14th. With a date of year 1 or 1900 the time of
// day is taken as written, despite its "Z".
test.each([
  [{ IsOn: null, Order: null, First: null, Lines: null, At: null }, {}],
  [
    { Order: '3', Id: '9007199254740991', First: { Price: '1.85' } },
    { Order: 3, Id: 2 ** 53 - 1, First: { Price: 1.85 } },
  ],
  [
    { At: '2026-12-26T20:45:00.123Z', On: '2026-12-26T00:00:00' },
    { At: '2026-12-26T20:45:00Z', On: '2026-12-26' },
  ],
  [{ At: '2026-12-26T20:45:00+01:00' }, { At: '2026-12-26T19:45:00Z' }],
  [
    { At: '2026-06-14 10:00:00', On: '2026-06-13T23:00:00Z' },
    { At: '2026-06-14T09:00:00Z', On: '2026-06-14' },
  ],
  [{ At: '1900-01-01T00:00:00', On: '1900-01-01 00:00:00', From: '1900-01-01T00:00:00Z' }, {}],
  [
    { At: '2026-06-14 10:00', From: '08:00' },
    { At: '2026-06-14T09:00:00Z', From: '08:00:00' },
  ],
  [{ From: '08:00:00.000' }, { From: '08:00:00' }],
  [{ From: '1900-01-01T08:00:00' }, { From: '08:00:00' }],
  [{ From: '1900-01-01T08:00:00.000Z' }, { From: '08:00:00' }],
  [{ From: '0001-01-01T08:00:00Z' }, { From: '08:00:00' }],
  [{ From: '2026-06-14T07:00:00Z' }, { From: '08:00:00' }],
])('%j can mean only one thing', (value, meaning) => {
  // Laid over a new record, so the fields that a row doesn't mention must have kept their
  // defaults.
  expect(Sample.read(value)).toMatchObject({ ...Sample(), ...meaning })
})

// The numbers lie just past the limits: 2 ** 31 turns negative in 32 bits, and 2 ** 53 is no
// longer a safe integer.
test.each([
  [{ IsOn: 1 }, 'IsOn'],
  [{ Order: 2 ** 31 }, 'Order'],
  [{ Order: 1.5 }, 'Order'],
  [{ Id: 2 ** 53 }, 'Id'],
  [{ At: 'amanhã' }, 'At'],
  [{ At: '2026-02-30T20:45:00Z' }, 'At'],
  [{ On: '26/12/2026' }, 'On'],
  [{ From: '25:00:00' }, 'From'],
  [{ From: '8' }, 'From'],
  [{ Image: '%%' }, 'Image'],
  [{ First: [] }, 'First'],
  [{ Lines: {} }, 'Lines'],
  [{ Lines: [{}, { Price: '1,85' }] }, 'Lines[1].Price'],
])('%j is refused, naming the place', (value, place) => {
  expect(() => Sample.read(value)).toThrow(`${place} is not`)
})
