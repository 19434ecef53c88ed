/*
 * Defines the records of the information pages: items, their keywords, their rich text and the
 * glossary's letters. Rich text and the time of the last tag change have records of their own,
 * tied to the item by InformationItemId.
 */
import { Binary, Bool, DateTime, Integer, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/**
 * An item built without IsActive counts as active, which the sample articles rely on.
 */
export const InformationItem = record({
  Id: LongInteger,
  InformationItemTypeId: Text,
  Title: Text,
  FormatTypeId: Text,
  URL: Text,
  IsActive: Bool.withDefault(true),
  OrderForWeb: Integer,
  OrderForMobile: Integer,
  CreatedOn: DateTime,
  CreatedBy: Integer,
  LastUpdatedOn: DateTime,
  LastUpdatedBy: Integer,
  AvaliabilityTypeId: Text,
})
export type InformationItem = RecordOf<typeof InformationItem>

/** One search keyword of an item. */
export const InformationItemTag = record({ Id: LongInteger, InformationItemId: LongInteger, Keyword: Text })
export type InformationItemTag = RecordOf<typeof InformationItemTag>

export const InformationItemExtended = record({ InformationItemId: LongInteger, TagsLastUpdatedOn: DateTime })

/**
 * A joined row. Each key bears the name of the record it holds, and the records themselves serve
 * as field kinds.
 */
export const InformationItemTagInformationItemInformationItemExtendedRecord = record({
  InformationItemTag,
  InformationItem,
  InformationItemExtended,
})

export const InformationItemRichText = record({ InformationItemId: LongInteger, RichtextBinary: Binary })

export const GlossaryAlpha = record({ AlphaLetter: Text, GlossaryLetter: Text })
