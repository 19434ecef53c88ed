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
  const sent = Sample({ IsOn: false, Id: 2 ** 53 - 1, Image: Uint8Array.from({ length: 200_000 }, (_, i) => i) })
  expect(Sample.read(JSON.parse(toWire(sent)))).toEqual(sent)
})

test.each([
  [{ IsOn: 1 }, 'IsOn'],
  [{ Order: 2 ** 31 }, 'Order'],
  [{ Order: 1.5 }, 'Order'],
  [{ Id: 2 ** 53 }, 'Id'],
  [{ At: '2026-12-26T20:45:00+01:00' }, 'At'],
  [{ At: '2026-02-30T20:45:00Z' }, 'At'],
  [{ On: '2026-12-26T00:00:00Z' }, 'On'],
  [{ From: '25:00:00' }, 'From'],
  [{ Image: '%%' }, 'Image'],
  [{ First: null }, 'First'],
  [{ Lines: {} }, 'Lines'],
  [{ Lines: [{}, { Price: '1.85' }] }, 'Lines[1].Price'],
])('%j is refused, naming the place', (value, place) => {
  expect(() => Sample.read(value)).toThrow(`${place} is not`)
})
