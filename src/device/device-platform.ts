/** A device of any other platform is registered with 0. */
export const DevicePlatform = { Android: 1, iOS: 2 } as const
