/*
 * Describes a team, and a selectable team that nests the whole team under `Str_TeamData` instead
 * of copying its fields.
 */
import { Bool, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const Str_TeamData = record({ GlobalId: Text, Label: Text, ModalityId: Text })
export type Str_TeamData = RecordOf<typeof Str_TeamData>

export const Str_TeamDataBoolean = record({ Str_TeamData, Selected: Bool })
export type Str_TeamDataBoolean = RecordOf<typeof Str_TeamDataBoolean>
