/*
 * Describes an information item and its links, which are separate records tied to the item by
 * InformationItemId.
 */
import { Bool, Integer, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const InformationItem_CoreRec = record({
  InformationItemId: LongInteger,
  InformationItemTypeId: Text,
  Title: Text,
  FormatTypeId: Text,
  URL: Text,
  Richtext: Text,
  Label: Text,
  HasTitle: Bool,
  HasTags: Bool,
  HasLinks: Bool,
})
export type InformationItem_CoreRec = RecordOf<typeof InformationItem_CoreRec>

/**
 * LinkTypeId is a number, matching the values of LinkType, whereas the item's own FormatTypeId is
 * text.
 */
export const InformationItemLink = record({
  Id: LongInteger,
  LinkTitle: Text,
  URL: Text,
  LinkTypeId: Integer,
  InformationItemId: LongInteger,
})
export type InformationItemLink = RecordOf<typeof InformationItemLink>
