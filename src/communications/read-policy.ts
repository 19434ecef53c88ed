import { transaction } from '@/platform/database/database'
import { variable } from '@/platform/database/variables'
import { Bool } from '@/platform/records/kinds'

/** The user went from the newsletter's form to the page on personal data, and may tick the consent on coming back. */
const hasReadPolicy = variable('HasReadPolicy', Bool)

export const GetHasReadPolicy = hasReadPolicy.get
export const SetHasReadPolicy = hasReadPolicy.set

export async function clearReadPolicy(): Promise<void> {
  if (GetHasReadPolicy()) await transaction((tx) => SetHasReadPolicy(false, tx))
}
