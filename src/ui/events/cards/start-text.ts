import type { Instant } from '@/platform/time/instant'
import { GetDateFormattedForCards, GetTimeFormatted } from '@/util/formats'

export const SEPARATOR = '  •  '

/** "07/03  •  20:45" */
export function startText(start: Instant): string {
  return GetDateFormattedForCards(start) + SEPARATOR + GetTimeFormatted(start)
}
