/*
 * Sends the newsletter form's two requests through the shared call function and reduces the
 * consent answer to its rich text.
 */
import * as newsletter from '@/communications/communication-endpoints'
import { call } from '@/platform/backend/call'

export async function GetConsentInfoItem(): Promise<string> {
  return (await call(newsletter.GetConsentInfoItem, {})).ConsentRichText
}

export function Newsletter_Subscribe(Email: string): Promise<{ Success: boolean; ErrorMessage: string }> {
  return call(newsletter.Newsletter_Subscribe, { Email })
}
