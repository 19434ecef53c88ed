import type { Instant } from '@/platform/time/instant'

/** Of every sample row but the alerts. */
export const LastUpdatedOn = '2026-01-01T00:00:00Z' as Instant
