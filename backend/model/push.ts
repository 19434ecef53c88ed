/*
 * Defines the records used for push messages. A Deeplink nests its parameters as a list of names
 * and values, both Text, so a number has to travel as a string.
 */
import { Integer, List, Text } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'

/** Where a push message goes. */
export const FirebaseDevice = record({ DeviceRegistrationId: Text, DevicePlatformId: Integer })

export const DeeplinkParam = record({ Name: Text, Value: Text })

export const Deeplink = record({ ScreenName: Text, DeeplinkParams: List(DeeplinkParam) })

export const ExtraData = record({ Key: Text, Value: Text })

export const PostSendJSON = record({ Request: Text, Response: Text })
