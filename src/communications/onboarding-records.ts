/*
 * Declares the record for one onboarding item: an id with two texts.
 */
import { LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const OnboardingItem_Data = record({ OnboardingItemId: LongInteger, Title: Text, Subtitle: Text })
export type OnboardingItem_Data = RecordOf<typeof OnboardingItem_Data>
