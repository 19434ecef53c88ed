let newest = 0

/**
 * The user heads for another page, in the app or outside it. Where something must be waited for first, call this at
 * the tap: the function given says whether he has headed elsewhere since.
 */
export function setOut(): () => boolean {
  const own = ++newest
  return () => own !== newest
}
