let newest = 0

/**
 * The user goes on to something else: another page, in the app or outside it, or another ticket. Where that has to wait
 * for an answer, call this at the tap: the function given says whether a later step has overtaken it.
 */
export function takeStep(): () => boolean {
  const own = ++newest
  return () => own !== newest
}
