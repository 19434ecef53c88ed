/*
 * Declares the calls that fetch information items and their links, each as a path, its inputs and
 * its outputs. An item can be asked for by number or by type, and both answers have the same
 * record, while links come from a call of their own.
 */
import { endpoint } from '@/platform/backend/endpoint'
import { Bool, List, LongInteger, Text } from '@/platform/records/kinds'
import { InformationItem_CoreRec, InformationItemLink } from './information-items'

/** The address of a page outside the app, when the item has one. */
export const GetInformationItemURL = endpoint(
  'Kestrin/PlusFlow/AditionalOptions/ActionGetInformationItemURL',
  { InformationItemTypeId: Text, AvailabilityTypeId: Text },
  { IsURL: Bool, URL: Text },
)

export const InformationItemDetailsById_GetInformationItem = endpoint(
  'Kestrin/InformationItemFlow/InformationItemDetailsById/DataActionGetInformationItem',
  { InformationItemId: LongInteger },
  { InformationItem: InformationItem_CoreRec },
)

export const InformationItemDetailsByType_GetInformationItem = endpoint(
  'Kestrin/InformationItemFlow/InformationItemDetailsByType/DataActionGetInformationItem',
  { InformationItemTypeId: Text },
  { InformationItem: InformationItem_CoreRec },
)

/**
 * Takes the number alone; when only the type is known, the number is the InformationItemId of the
 * loaded item.
 */
export const GetLinks = endpoint(
  'Kstrin_Communications_MCW/InformationItem/InformationItemLinks_WB/DataActionGetLinks',
  { InformationItemId: LongInteger },
  { InformationItemLinkList: List(InformationItemLink) },
)
