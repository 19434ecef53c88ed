/*
 * Declares the calls for alert texts, the newsletter and onboarding. Large content is fetched
 * apart: an alert's body by AlertId, as LocalAlert has no field for it, and an onboarding picture
 * by item id.
 */
import { endpoint } from '@/platform/backend/endpoint'
import { Binary, Bool, List, LongInteger, Text } from '@/platform/records/kinds'
import { OnboardingItem_Data } from './onboarding-records'

/** The body of an alert, as HTML. */
export const GetRichtext = endpoint(
  'Kstrin_Communications_MCW/Alerts/AlertDetail_MB/DataActionGetRichtext',
  { AlertId: LongInteger },
  { Richtext: Text },
)

export const GetConsentInfoItem = endpoint(
  'Kstrin_Communications_MCW/Newsletter/NewsletterSubscribe_MB/DataActionGetConsentInfoItem',
  {},
  { ConsentRichText: Text },
)

/**
 * The answer has its own Success and ErrorMessage, so a call that completes can still mean that
 * the subscription was refused.
 */
export const Newsletter_Subscribe = endpoint(
  'Kstrin_Communications_MCW/Newsletter/NewsletterSubscribe_MB/ActionNewsletter_Subscribe',
  { Email: Text },
  { Success: Bool, ErrorMessage: Text },
)

/**
 * The key names the list in the answer; the record of the same name describes one item of it.
 */
export const FetchOnboardingItems = endpoint(
  'Kstrin_Communications_MCW/Onboarding/Onboarding_MB/DataActionFetchOnboardingItems',
  {},
  { OnboardingItem_Data: List(OnboardingItem_Data) },
)

/** A PNG or JPEG. */
export const GetImage = endpoint(
  'Kstrin_Communications_MCW/Onboarding/Onboarding_ImageLoader/DataActionGetImage',
  { OnboardingItemid: LongInteger },
  { Image: Binary },
)
