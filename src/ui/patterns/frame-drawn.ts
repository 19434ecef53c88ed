/** Resolves once what has just changed is on the screen: work that would hold it up comes after. */
export function frameDrawn(): Promise<void> {
  return new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
}
