import { call } from '@/platform/backend/call'
import { Bool, Text } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'

const BLOCK = 'Kstrin_Communications_MCW/Newsletter/NewsletterSubscribe_MB'

export async function GetConsentInfoItem(): Promise<string> {
  const reply = await call(`${BLOCK}/DataActionGetConsentInfoItem`, {}, record({ ConsentRichText: Text }))
  return reply.ConsentRichText
}

export function Newsletter_Subscribe(Email: string): Promise<{ Success: boolean; ErrorMessage: string }> {
  return call(`${BLOCK}/ActionNewsletter_Subscribe`, { Email }, record({ Success: Bool, ErrorMessage: Text }))
}
