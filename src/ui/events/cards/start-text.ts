/*
 * Builds the one-line start of an event from its formatted date and time, joined by a separator
 * that is exported too.
 */
import { NO_INSTANT, type Instant } from '@/platform/time/instant'
import { GetDateFormattedForCards, GetTimeFormatted } from '@/util/formats'

export const SEPARATOR = '  •  '

/** "07/03  •  20:45"; nothing for a start that isn't known. */
export function startText(start: Instant): string {
  if (start === NO_INSTANT) return ''
  return GetDateFormattedForCards(start) + SEPARATOR + GetTimeFormatted(start)
}
