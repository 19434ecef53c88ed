// The catalogues' whole records. In the app the same names hold only the ids, which are all that travels.
import { Bool, Integer, Text } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'

export const DevicePlatform = record({ Id: Integer, Label: Text })

/**
 * DaysToAdd counts from today, so 0 is today itself; Order is the place in the strip.
 */
export const EventCalendarNavigation = record({ Id: Text, Order: Integer, DaysToAdd: Integer })

export const EventMarketStatus = record({ Id: Text, Label: Text, Order: Integer })

/**
 * Has no Id: the Outcome itself is the key.
 */
export const MarketOutComeTranslation = record({ Outcome: Text, Description: Text })

/**
 * The rows in catalogue-rows.ts fill MarketDescription with the same text as Label, and derive
 * PeriodDescription from it.
 */
export const MarketType = record({
  GlobalId: Integer,
  Label: Text,
  Is_Active: Bool,
  AllowPhysicalTicket: Bool,
  MarketDescription: Text,
  PeriodDescription: Text,
})

/**
 * SubtypeId holds the size of one combination. In a system of 2 out of 3, that is 2, with 3
 * selections and 3 combinations.
 */
export const MultipleBetType = record({
  Id: Text,
  Label: Text,
  Order: Integer,
  Is_Active: Bool,
  CountSelections: Integer,
  CountCombinations: Integer,
  SubtypeId: Integer,
})

export const LinkType = record({ Id: Integer, Label: Text, Order: Integer, Is_Active: Bool })

export const InformationItemFormatType = record({ Id: Text, Label: Text, Order: Integer, Is_Active: Bool })

/**
 * Has the same fields as ItemType in catalogue-rows.ts, which adds defaults. A field added to one
 * is needed in the other too, or the rows and this record drift apart.
 */
export const InformationItemType = record({
  Id: Text,
  Label: Text,
  Order: Integer,
  IsSingleEntry: Bool,
  HasGlossary: Bool,
  HasTitle: Bool,
  HasTags: Bool,
  HasLinks: Bool,
  HasOrder: Bool,
  HasSingleURL: Bool,
  DisplayOnMobile: Bool,
  ShowAvailiabilityOption: Bool,
  HasFormatType: Bool,
  DefaultAvaliabilityTypeId: Text,
  CanSelectAllAvaliability: Bool,
})
