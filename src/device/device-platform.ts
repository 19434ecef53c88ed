export const DevicePlatform = { Android: 1, iOS: 2 } as const

const IDS = new Map<string, number>([
  ['android', DevicePlatform.Android],
  ['ios', DevicePlatform.iOS],
])

/** In any letter case; 0 for any other platform. */
export function platformIdOf(name: string): number {
  return IDS.get(name.toLowerCase()) ?? 0
}
