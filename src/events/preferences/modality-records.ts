/*
 * Defines the modality row, as a value and a type sharing one name.
 */
import { Integer, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const LocalModality = record({ Id: Text, Label: Text, Order: Integer })
export type LocalModality = RecordOf<typeof LocalModality>
