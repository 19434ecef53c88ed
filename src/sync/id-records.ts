/*
 * Wraps a single text or number in a record, since the id lists of the requests hold entries such
 * as `{ Text: 'T1001' }`, not bare values.
 */
import { LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const TextRecord = record({ Text })
export type TextRecord = RecordOf<typeof TextRecord>

export const LongIntegerRecord = record({ LongInteger })
export type LongIntegerRecord = RecordOf<typeof LongIntegerRecord>
